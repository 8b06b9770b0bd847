import type { RenovatedPlace } from '../../api/fitmentApi.ts'
import type { Id } from '../../api/types.ts'

/** What the checklist has to know of the check for which it is filled in */
export interface DueCheck {
  /** The renovation */
  id: Id
  user_id: Id
  room_id: Id
  project_id: Id
  /** 14 asks for the checklist of a 巡检, all others for that of the 验收. */
  check_state: number
  backend_check_date: string
  /** 1 may be filled in now, 2 and 4 not yet, 3 is over. */
  type?: number
  room_name?: string
}

/** Where a renovation is: in a room, in a public area, or elsewhere */
export function placeOf(place: RenovatedPlace): string {
  const { renovate_district, renovate_floor, renovate_unit, renovate_house_number } = place
  const room = [renovate_district, renovate_floor, renovate_unit, renovate_house_number].filter(Boolean).join('-')
  return { 1: room, 2: place.pubilc_name, 3: place.roomInfo }[Number(place.house_type || 1)] ?? ''
}

export const renovatedBy = (type: unknown) => (Number(type) === 1 ? '装修公司装修' : '自己装修')

/** The two kinds of check, by check_type */
export const checkKinds: Record<number, string> = { 1: '巡检', 2: '验收' }
