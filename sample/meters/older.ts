/** The older records of the same meters, which some screens still read. Their ids name nothing in the new ones. */
import { meterApi } from '../../src/api/index.ts'
import type { OlderMeter } from '../../src/api/meterApi.ts'
import { parseDate } from '../../src/common/dates.ts'
import { found, same } from '../common.ts'
import { dayFromNow } from '../dates.ts'
import { pathOf } from '../estates.ts'
import { personOf, projectOf } from '../people.ts'
import { pageOf, serve, type Caller } from '../serve.ts'
import { amountOf, isDue, lastReading, meters, read, usageOf, type Meter } from './store.ts'

const olderId = ({ id }: Meter) => id + 50_000

export function olderRow(caller: Caller, meter: Meter): OlderMeter {
  const { room, medium, kind } = meter
  const last = lastReading(caller, meter)
  const isRead = last && !isDue(caller, meter)
  return {
    id: olderId(meter),
    pro_id: meter.projectId,
    proName: projectOf(meter.projectId)!.name,
    room_id: room?.id,
    doorCode: room ? pathOf(room) : meter.name,
    district: room?.district,
    floor: room?.tower,
    unit: room?.unit,
    house_number: room?.code,
    wp_nubmer: meter.no,
    wp_type: meter.type,
    ...(medium === 'water' ? { waterType: kind } : { power_type: kind }),
    price: meter.price,
    mea_chushi: isRead ? last.previousValue : last?.value,
    cycle_time: isRead ? last.previousTime : last?.time,
    currentDay: last && Math.floor((Date.now() - parseDate(last.time).getTime()) / 86_400_000),
    update_time: `${dayFromNow(-35)} 00:00:00`,
    next_month: `${dayFromNow(-5)} 00:00:00`,
    cbTotal: 0,
    money: 0,
    baoCun: !isRead,
    cbInfo: isRead
      ? {
          startTime: last.previousTime,
          lastTime: last.time,
          shangQiChaoBiaoLiang: last.previousValue,
          benQiChaoBiaoLiang: last.value,
          benQiYongLiang: usageOf(last),
          cbMoney: amountOf(last),
          cbName: personOf(last.reader).name,
          tuPian: last.photo,
        }
      : null,
  }
}

/** 1 asks for water, 2 for electricity. The pages don't say whether more follow. */
serve(meterApi.meterData, (query, caller) => {
  const isMeant = (meter: Meter) =>
    meter.medium === (query.cpType2 === 1 ? 'water' : 'power') &&
    same(meter.projectId, query.pro_id) &&
    (!query.wp_type || same(meter.type, query.wp_type)) &&
    (!query.district || meter.room?.district === query.district) &&
    (!query.floor || meter.room?.tower === query.floor) &&
    (!query.unit || meter.room?.unit === query.unit) &&
    (!query.roomCode || meter.room?.code === query.roomCode) &&
    `${meter.no} ${meter.name ?? ''} ${meter.room ? pathOf(meter.room) : ''}`.includes(query.sd_souSuo ?? '') &&
    isDue(caller, meter) === (query.cb_Meter !== 2)
  const rows = meters.filter(isMeant).map((meter) => olderRow(caller, meter))
  return { datalist: pageOf(rows, query.pageIndex).datalist }
})

serve(meterApi.preservData, ({ pid, cbTotal, tuPian }, caller) => {
  const meter = found(meters.find((meter) => same(olderId(meter), pid)))
  return { money: amountOf(read(caller, meter, Number(cbTotal), caller.account, tuPian ?? '', '')) }
})
