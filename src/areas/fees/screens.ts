import type { ParkingSpace, PropertyBill } from '../../api/chargeApi.ts'
import type { Id } from '../../api/types.ts'
import { screen } from '../../screens/table/screen.ts'
import type { BilledMeter, ContractCharge, HeatingCharge, MeterCharge, ParkingCharge, PropertyCharge } from './handed-over.ts'

/** Colours of the bar above most payment codes */
const bar = { background: '#6AB9FF', text: '#fff' }

/** What the search looks for, and where. An empty text finds all. */
interface Search {
  result: string
  pro_id: Id
  pro_name?: string
}

/** The type is 1 for water, 2 for electricity. The tab is 1 for outsourced units. */
interface MeterSearch extends Partial<Search> {
  type?: Id
  tab?: number
  /** Who has opened it, which makes no difference */
  router?: number
}

interface FeeRoom {
  room_id: Id
  pro_id: Id
  /** The room's company */
  org_id?: Id
}

/** With the name of its project, which need not be the one chosen last */
interface NamedFeeRoom extends FeeRoom {
  pro_name: string
}

interface RemindedOwner extends NamedFeeRoom {
  owner_name?: string
  owner_tel?: string
  room_info?: string
  room_nature?: string
}

export const fees = {
  'pages/charge/indexCharge': screen('现场收费'),
  'pages/charge/feename/feenameCharge1': screen<Search>('收物业费'),
  'pages/charge/feename/feenameCharge': screen('收物业费'),
  'pages/charge/feename/detailsFeename': screen<NamedFeeRoom>('收物业费'),
  'pages/charge/feename/payHistory': screen<RemindedOwner>('添加催费记录'),
  'pages/charge/parking/parkingCharge': screen('收车位费'),
  'pages/charge/parking/parkingCharge1': screen<Search>('收停车费'),
  'pages/charge/parking/payHistory': screen<{ stallInfo: ParkingSpace }>('添加催费记录'),
  'pages/charge/parking/detailsParking': screen<{ stallInfo: ParkingSpace }>('收车位费'),
  'pages/charge/parking/codeParking': screen<{ ment: ParkingCharge }>('扫码收费'),
  'pages/charge/fees/feesCharge': screen<MeterSearch>('收水费'),
  'pages/charge/fees/feesCharge1': screen<MeterSearch>('收电费'),
  'pages/charge/fees/detailsFees': screen<{ type: Id; table: BilledMeter }>(''),
  'pages/charge/fees/eledetailsFees': screen<{ type: Id; table: BilledMeter }>(''),
  'pages/charge/fees/codefees': screen<{ ment: MeterCharge }>({ title: '扫码收费', bar }),
  'pages/charge/fees/codefeesPower': screen<{ ment: MeterCharge }>({ title: '扫码收费', bar }),
  'pages/charge/heating/heatingCharge': screen('收冷暖费'),
  'pages/charge/heating/payHistory': screen<RemindedOwner & { service_state: '9' | '8' }>('添加催费记录'),
  'pages/charge/heating/heatingCharge1': screen<Search & { setType: Id }>('冷暖列表'),
  'pages/charge/heating/detailSheating': screen<FeeRoom & { type: Id }>('冷暖收费'),
  'pages/charge/heating/codeheating': screen<{ hclist: HeatingCharge }>({ title: '冷暖扫描收费', bar }),
  'pages/charge/outsource/outsourceCharge': screen('外包单位收费'),
  'pages/charge/outsource/detailOut': screen<{ id: Id }>('外包单位收费'),
  'pages/charge/outsource/codeoutsource': screen<{ ment: ContractCharge }>({
    title: '扫码收费',
    bar: { ...bar, text: '#000' },
  }),
  'pages/charge/feename/codeCharge': screen<{ ment: PropertyCharge; detailsDatas: PropertyBill }>('扫码收物业费'),
}
