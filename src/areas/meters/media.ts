import { meterApi } from '@/api'
import type { DueMeter, MeterDetail, OtherMeter } from '@/api/meterApi'
import type { Id } from '@/api/types'
import { who } from '@/common/session'
import { useScreen } from '@/screens/hooks'

/** What somebody has read off a meter */
export interface NewReading {
  value: string
  /** The address of a picture */
  photo: string | null
  remark: string
}

const filed = ({ value, photo, remark }: NewReading) => ({
  userId: who().user_id,
  currentReadingValue: value,
  readingVouchers: photo ?? '',
  remark,
  readingSource: 1 as const,
})

/** All in which the screens for water and those for electricity differ */
export interface Medium {
  /** What is read */
  meter: string
  unit: string
  /** Names a meter where it waits to be read, and in its readings. */
  idField: 'meterId' | 'powerMeterId'
  menuId: Id
  /** For getWpRedDot */
  counterType: 1 | 2
  picture: string
  /** Behind 业主, 公区 or 外包 */
  titles: Record<'due' | 'read' | 'all', string>
  texts: Record<
    | 'noneDue'
    | 'noneRead'
    | 'none'
    | 'price'
    | 'priceUnit'
    | 'outsourcedPrice'
    | 'usage'
    | 'overdue'
    | 'next'
    | 'photoTip'
    | 'question'
    | 'room'
    | 'household'
    | 'collect',
    string
  >
  screens: {
    due: 'pages/watthour/watthourIndex' | 'pages/meter/notPowerMeter'
    read: 'pages/watthour/watth' | 'pages/meter/indexPowerMeter'
    all: 'pages/watthour/allWaterMeters' | 'pages/watthour/allPowerMeters'
    entry: 'pages/meter/ownerDetalsMeter' | 'pages/meter/powerDetalsMeter'
    reading: 'pages/meter/detalMeter' | 'pages/meter/detalPowerMeter'
    meter: 'pages/meter/allWaterMetersDetails' | 'pages/meter/allPowerMetersDetails'
    bill: 'pages/charge/fees/detailsFees' | 'pages/charge/fees/eledetailsFees'
  }
  /** Tells the screens that collect fees what is billed. */
  billType: '1' | '2'
  listDue: typeof meterApi.getWaterMeterListPage
  listRead: typeof meterApi.meterRead
  listAll: typeof meterApi.getWaterMeterList
  findReading: typeof meterApi.detailsOfMeterRead
  findMeter: typeof meterApi.getDraloWaterMeterById
  costOf: (meter: MeterDetail) => MeterDetail['draloWaterMeterCostVO']
  /** Answers the other meters that belong with it and wait to be read. */
  save: (meter: Pick<DueMeter, 'waterType' | 'powerType'>, id: Id, reading: NewReading) => Promise<OtherMeter[]>
}

export const water: Medium = {
  meter: '水表',
  unit: '吨',
  idField: 'meterId',
  menuId: '781',
  counterType: 2,
  picture: '/static/index1/csb.png',
  titles: { due: '表待抄表', read: '表已抄表', all: '表水表' },
  texts: {
    noneDue: '--暂无待抄表数据--',
    noneRead: '--暂无已抄表数据--',
    none: '--暂无水表数据--',
    price: '水费单价：',
    outsourcedPrice: '外包单价：',
    usage: '用水量：',
    photoTip: '(选填，限一张)',
    household: '户',
    collect: '立即收费',
    priceUnit: '元',
    overdue: '',
    next: '下次抄表：',
    question: '提示',
    room: '本房间',
  },
  screens: {
    due: 'pages/watthour/watthourIndex',
    read: 'pages/watthour/watth',
    all: 'pages/watthour/allWaterMeters',
    entry: 'pages/meter/ownerDetalsMeter',
    reading: 'pages/meter/detalMeter',
    meter: 'pages/meter/allWaterMetersDetails',
    bill: 'pages/charge/fees/detailsFees',
  },
  billType: '1',
  listDue: meterApi.getWaterMeterListPage,
  listRead: meterApi.meterRead,
  listAll: meterApi.getWaterMeterList,
  findReading: meterApi.detailsOfMeterRead,
  findMeter: meterApi.getDraloWaterMeterById,
  costOf: (meter) => meter.draloWaterMeterCostVO,
  async save({ waterType }, meterId, reading) {
    const answer = await meterApi.saveDraloWater({ ...filed(reading), meterId, waterType })
    return answer?.draloWaterMeterForReadingVOList ?? []
  },
}

export const power: Medium = {
  meter: '电表',
  unit: '度',
  idField: 'powerMeterId',
  menuId: '775',
  counterType: 1,
  picture: '/static/index1/watthour.png',
  titles: { due: '电表待抄表', read: '电表已抄表', all: '电表' },
  texts: {
    noneDue: '--暂无待抄电表数据--',
    noneRead: '--暂无已抄电表数据--',
    none: '--暂无电表数据--',
    price: '电价：',
    outsourcedPrice: '外包电价：',
    usage: '用电量：',
    photoTip: '上传电表数字照片，限1张，选填',
    household: '个',
    collect: '立即缴费',
    priceUnit: '元/度',
    overdue: '(已超期)',
    next: '下次抄表时间：',
    question: '抄表确认提示',
    room: '当前房间',
  },
  screens: {
    due: 'pages/meter/notPowerMeter',
    read: 'pages/meter/indexPowerMeter',
    all: 'pages/watthour/allPowerMeters',
    entry: 'pages/meter/powerDetalsMeter',
    reading: 'pages/meter/detalPowerMeter',
    meter: 'pages/meter/allPowerMetersDetails',
    bill: 'pages/charge/fees/eledetailsFees',
  },
  billType: '2',
  listDue: meterApi.getPowerMeterListPageForReading,
  listRead: meterApi.getDraloPowerMeterReadingListPage,
  listAll: meterApi.getDraloPowerMeterListPage,
  findReading: meterApi.getDraloPowerMeterReadingById,
  findMeter: meterApi.getDraloPowerMeterById,
  costOf: (meter) => meter.draloPowerMeterCostVO,
  async save({ powerType }, powerMeterId, reading) {
    const answer = await meterApi.saveDraloPowerMeterReading({ ...filed(reading), powerMeterId, powerType })
    return answer?.draloPowerMeterForReadingVOList ?? []
  },
}

const whose: Record<string, string> = { 1: '业主', 2: '公区', 3: '外包' }

/** The kind of meters that the address of a list asks for, which also names the screen */
export function useMeterType(key: 'type' | 'typeNot', title: string) {
  const screen = useScreen()
  const type = screen.query[key]
  if (whose[type!]) screen.title = whose[type!] + title
  return { meterType: type, isOwners: type === '1' }
}
