/** What the books say of goods, and the bookings that they may be linked to. */
import { goodsApi, staffApi } from '../../src/api/index.ts'
import type { BookingDetail, BookingRow } from '../../src/api/staffApi.ts'
import type { GoodsBooking } from '../../src/api/goodsApi.ts'
import { found, same } from '../common.ts'
import { bookingsIn, bookingWith, type Booking } from '../finance/store.ts'
import { personOf } from '../people.ts'
import { pageOf, serve } from '../serve.ts'

const handlerOf = ({ handler }: Booking) => handler && personOf(handler).name

const rowOf = (booking: Booking): BookingRow => ({
  book_id: booking.id,
  book_code: booking.code,
  book_create_times: booking.time,
  book_money: booking.money,
  book_agent: handlerOf(booking),
  book_in_org: booking.payee,
  book_pay_type: booking.way,
})

serve(staffApi.accountingIn, ({ book_org_id, book_pro_id, book_types, book_in_out, book_code }, caller) => {
  const bookings = bookingsIn(caller)
    .filter(({ direction, classes, payment }) => direction === book_in_out && classes[0]?.text === book_types && !payment)
    .filter(({ orgId, projectId }) => same(orgId, book_org_id) && (!book_pro_id || same(projectId, book_pro_id)))
  return pageOf(bookings.filter(({ code }) => code.includes(book_code)).map(rowOf), 1, 100)
})

serve([staffApi.draloProject, goodsApi.getFinance], ({ book_id }, caller): BookingDetail & GoodsBooking => {
  const booking = found(bookingWith(caller, book_id))
  return {
    ...rowOf(booking),
    book_id: booking.id,
    book_pay_type: booking.way,
    book_in_out: booking.direction,
    book_types: booking.classes.map(({ text }) => text).join('-'),
    invoice_status: 1,
    cost_source: 'app',
    book_method: booking.payment ? 1 : 2,
    book_in_time: booking.time,
    book_draw_user: handlerOf(booking),
    book_handled_user: handlerOf(booking),
    book_digest: booking.digest,
    book_invoice_pictures: booking.voucher,
  }
})
