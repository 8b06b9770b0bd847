import { chargeApi } from '@/api'
import type { FeeRoomQuery, HouseholdQuery, HouseholdSummary } from '@/api/chargeApi'
import type { ListPage } from '@/api/types'
import type { PageUrl } from '@/screens/table/page-table'
import { pageUrl } from '@/screens/url'
import { roomState, type FeeState } from './fee-states'
import { maskOwner } from './owners'

/** A room in the tree of its estate */
interface RoomLine {
  code: string
  owner: string
  since?: string | null
  money?: number | string | null
  state: FeeState | undefined
  bill: PageUrl
}

/** Where the tree of an estate reads who has paid a kind of fee */
export interface Estate {
  count: (query: HouseholdQuery) => Promise<HouseholdSummary>
  listRooms: (query: FeeRoomQuery, projectName: string) => Promise<ListPage<RoomLine>>
}

export const propertyFees: Estate = {
  count: chargeApi.getIssueNoByProId,
  async listRooms(query, pro_name) {
    const { datalist, ...page } = await chargeApi.buildingData(query)
    const lines = datalist.map(({ room_id, pro_id, org_id, ...room }) => ({
      code: room.room_code,
      owner: maskOwner(room.owner_name, { hidesFirst: true }),
      since: room.start_time,
      money: room.propertyFee,
      state: roomState(room.pay_state),
      bill: pageUrl('pages/charge/feename/detailsFeename', { room_id, pro_id, pro_name, org_id }),
    }))
    return { ...page, datalist: lines }
  },
}

/** For heating 1, for cooling 2 */
export const warmthFees = (setType: number): Estate => ({
  count: (query) => chargeApi.getCoolingHeatingIssueNoByProId({ ...query, setType }),
  async listRooms(query) {
    const { datalist, ...page } = await chargeApi.getCoolingHeatingRoomListByApp({ ...query, setType })
    const lines = datalist.map(({ roomId: room_id, projectId: pro_id, org_id, ...room }) => ({
      code: room.roomCode,
      owner: maskOwner(room.ownerName),
      since: room.startTime,
      money: room.orderAmount,
      state: roomState(room.orderType),
      bill: pageUrl('pages/charge/heating/detailSheating', { room_id, pro_id, org_id, type: setType }),
    }))
    return { ...page, datalist: lines }
  },
})
