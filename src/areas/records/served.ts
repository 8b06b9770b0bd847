import type { WorkRecordForm } from '@/api/organizationApi'

/** Whom work can be done for, and what the form asks about them. All but the public area have somebody who speaks for them. */
interface ServedKind {
  code: number
  text: string
  asks?: 'room' | 'space' | 'vehicle' | 'partner'
  /** Offers to save the person in the address book: as they are, or with where they work and maybe in a category. */
  book?: 'person' | 'work' | 'category'
}

export const publicArea = 10
export const servedKinds: ServedKind[] = [
  { code: publicArea, text: '公区服务' },
  { code: 1, text: '业主', asks: 'room' },
  { code: 2, text: '车位', asks: 'space' },
  { code: 3, text: '车辆', asks: 'vehicle', book: 'person' },
  { code: 4, text: '合作外包单位', asks: 'partner' },
  { code: 9, text: '预合作外包单位', book: 'work' },
  { code: 5, text: '租户', asks: 'room', book: 'person' },
  { code: 6, text: '政府单位', book: 'work' },
  { code: 7, text: '公司内部' },
  { code: 8, text: '其他', book: 'category' },
]

/** Owners see how these behave, if somebody wants them to. */
export const showsConduct = (code: number | null | undefined) => code != null && [10, 1, 2, 3, 5, 8].includes(code)

export type ServedFields = Pick<
  WorkRecordForm,
  | 'record_owner_areacode'
  | 'record_owner_buildcode'
  | 'record_owner_unitcode'
  | 'record_owner_housecode'
  | 'record_park_lot'
  | 'record_park_park'
  | 'record_vehicle_vehiclecode'
  | 'record_vehicle_vehiclecode_id'
  | 'record_outsourcing_ubit'
  | 'record_person_name'
  | 'record_person_number'
  | 'isAddMill'
  | 'type'
  | 'company'
  | 'industry'
  | 'position'
>

/** What a form sends that nobody has touched */
export const untouched: ServedFields = {
  record_owner_areacode: null,
  record_owner_buildcode: null,
  record_owner_unitcode: null,
  record_owner_housecode: null,
  record_park_lot: null,
  record_park_park: null,
  record_vehicle_vehiclecode: '',
  record_vehicle_vehiclecode_id: null,
  record_outsourcing_ubit: null,
  record_person_name: null,
  record_person_number: null,
  isAddMill: 2,
  type: null,
  company: null,
  industry: null,
  position: null,
}

/** The name of an owner as a record keeps it: *敏, 张*兰, 欧阳*燕 */
export function maskName(name: string | null | undefined): string {
  const [first = '', second = '', ...rest] = name ?? ''
  if (!second) return first && '*'
  if (!rest.length) return `*${second}`
  return rest.length === 1 ? `${first}*${rest[0]}` : `${first}${second}*${rest.slice(1).join('')}`
}
