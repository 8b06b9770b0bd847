import { chargeApi } from '@/api'
import type { ArrearsRoom } from '@/api/chargeApi'
import type { Id, ScopeNode } from '@/api/types'
import { pageUrl } from '@/screens/url'
import type { BilledMeter } from './handed-over'

/** What is collected, 1 for water and 2 for electricity, and where */
export interface Collection {
  type: Id
  project: ScopeNode
}

export const isWater = (type: Id) => Number(type) === 1
export const meterOf = (type: Id) => (isWater(type) ? '水表' : '电表')

/** The first that is there: the back end has several names for the same. */
export const firstFilled = <Value>(...values: (Value | null | undefined)[]) =>
  values.find((value) => value != null && value !== '')

/** The rooms that owe something: those of a unit, or all that match a text */
export async function findOwedRooms(
  { type, project }: Collection,
  { unit = null, buildingId = null, result = '' }: { unit?: string | null; buildingId?: Id | null; result?: string },
): Promise<ArrearsRoom[]> {
  const anywhere = { district: null, build: null, roomType: null, reduction: '1' } as const
  const query = { ...anywhere, proId: project.node_id, unit, result, buildingId, limit: 1000, curPage: 1 }
  const { all } = await (isWater(type) ? chargeApi.projectOwner(query) : chargeApi.powerprojectOwner({ ...query, type }))
  return all.filter((room) => Number(room.hasArrears) || Number(firstFilled(room.ownerOweTheAmount, room.oweAmount)) > 0)
}

export const ownerOf = ({ ownerName, payerOrPayeeName }: ArrearsRoom) => firstFilled(ownerName, payerOrPayeeName)
export const telOf = ({ ownerTel, phone }: ArrearsRoom) => firstFilled(ownerTel, phone)

const billPage = ({ type, project }: Collection, meter: BilledMeter) =>
  pageUrl(isWater(type) ? 'pages/charge/fees/detailsFees' : 'pages/charge/fees/eledetailsFees', {
    type,
    table: { ...meter, proId: project.node_id, proName: project.node_name },
  })

/** The room in a word, as well as the back end tells */
export const nameOf = ({ roomInfo, doorCode, roomCode, roomNo }: ArrearsRoom) => firstFilled(roomInfo, doorCode, roomCode, roomNo)

export const roomBill = (collection: Collection, room: ArrearsRoom) =>
  billPage(collection, { meterType: 1, roomId: firstFilled(room.roomId, room.id, room.buildingId), roomInfo: nameOf(room) })

/** The bill of an outsourced unit's meter */
export const meterBill = (collection: Collection, { meterId, powerMeterId, id }: chargeApi.OutsourcedMeter) =>
  billPage(collection, {
    meterType: 3,
    ...(isWater(collection.type)
      ? { meterId: firstFilled(meterId, id) }
      : { powerMeterId: firstFilled(powerMeterId, meterId, id) }),
  })
