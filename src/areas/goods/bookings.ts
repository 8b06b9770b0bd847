/** What the books say of goods. */
import type { GoodsBooking } from '@/api/goodsApi'
import type { BookingDetail } from '@/api/staffApi'

type Booking = Pick<GoodsBooking | BookingDetail, 'invoice_status' | 'book_method'>

export const invoiceStateOf = ({ invoice_status }: Booking) => ({ 2: '待开票', 3: '已开票' })[invoice_status ?? 0] ?? '未开票'
export const methodOf = ({ book_method }: Booking) => (Number(book_method) === 1 ? '系统自动记账' : '手动记账')

/** A booking may stand in the answer's data, or be the answer itself. */
export const bookingIn = <Booking extends object>(answer: Booking & { data?: Booking | null }): Booking => answer.data ?? answer
