import { sumOf } from '../../src/common/money.ts'
import { openWith, viewer } from '../examples.ts'
import { roomAt } from '../estates.ts'
import { billOf } from '../meters/answers.ts'
import { meters, unpaidOf } from '../meters/store.ts'
import { propertyBill, spaceRow, warmthBill } from './answers.ts'
import { contractFeesIn, owedFees, spaces } from './store.ts'

const caller = viewer('cashier')
const project = { pro_id: 101, pro_name: '阳光花园' }

const room = roomAt(101, '一期-1号楼-1单元-202')
const atRoom = { ...project, room_id: room.id, org_id: 12 }
const owner = { owner_name: room.owner.name, owner_tel: room.owner.tel, room_info: '一期1号楼1单元202室' }
const bill = propertyBill(caller, room)
const heating = warmthBill(caller, roomAt(101, '一期-1号楼-1单元-201'), 'heating')

const stallInfo = spaceRow(spaces.find(({ id }) => owedFees(caller, 'parking', id).length > 1)!)

const owes = (medium: 'water' | 'power') =>
  meters.find((meter) => meter.medium === medium && meter.room && unpaidOf(caller, medium, { roomId: meter.room.id }).length > 1)!
    .room!.id
function meterBill(medium: 'water' | 'power') {
  const roomId = owes(medium)
  const showInfo = billOf(medium, { meterType: 1, projectId: 101, roomId }, caller)
  const sDWpList = showInfo.draloWaterOrderDetailVO ?? showInfo.draloPowerOrderDetailVO ?? []
  const totalMon = sumOf(sDWpList.map(({ arrearsAmount }) => arrearsAmount))
  const type = medium === 'water' ? 1 : 2
  return {
    bill: { type, table: { meterType: 1, proId: 101, proName: '阳光花园', roomId } },
    code: {
      ment: {
        debt: `${medium} roomId,${roomId}`,
        type,
        meterType: 1,
        pro_id: 101,
        proName: '阳光花园',
        room_id: roomId,
        totalMon,
        sDWpList,
        showInfo,
      },
    },
  }
}
const [water, power] = [meterBill('water'), meterBill('power')]

const contract = contractFeesIn(caller).find(({ paid }) => !paid)!

openWith({
  'pages/charge/feename/feenameCharge1': { ...project, result: '1号楼' },
  'pages/charge/feename/detailsFeename': atRoom,
  'pages/charge/feename/payHistory': { ...atRoom, ...owner },
  'pages/charge/feename/codeCharge': {
    ment: {
      debt: `property ${room.id}`,
      roomId: room.id,
      projectId: 101,
      pro_name: project.pro_name,
      org_id: 12,
      ownerName: room.owner.name,
      setId: bill.setId,
      totalMoney: 2882.22,
      wuYeCost: bill.wuYeCost!,
    },
    detailsDatas: bill,
  },
  'pages/charge/heating/heatingCharge1': { ...project, result: '1号楼', setType: 1 },
  'pages/charge/heating/detailSheating': { ...atRoom, room_id: heating.roomInfo.roomId, type: 1 },
  'pages/charge/heating/payHistory': { ...atRoom, ...owner, service_state: '9' },
  'pages/charge/heating/codeheating': {
    hclist: {
      ...atRoom,
      debt: `heating ${heating.roomInfo.roomId}`,
      room_id: heating.roomInfo.roomId,
      type: 1,
      totalMon: '5453.76',
      showInfo: heating,
    },
  },
  'pages/charge/parking/parkingCharge1': { ...project, result: '' },
  'pages/charge/parking/detailsParking': { stallInfo },
  'pages/charge/parking/payHistory': { stallInfo },
  'pages/charge/parking/codeParking': {
    ment: {
      debt: `parking ${stallInfo.id}`,
      id: stallInfo.id!,
      projectId: 101,
      totalMon: 720,
      costList: [],
      showInfo: stallInfo,
    },
  },
  'pages/charge/fees/detailsFees': water.bill,
  'pages/charge/fees/eledetailsFees': power.bill,
  'pages/charge/fees/codefees': water.code,
  'pages/charge/fees/codefeesPower': power.code,
  'pages/charge/outsource/detailOut': { id: contract.id },
  'pages/charge/outsource/codeoutsource': {
    ment: {
      debt: `contract ${contract.id}`,
      id: contract.id,
      money: contract.money,
      unit: contract.unit,
      period: `${contract.begin.slice(0, 10)}-${contract.end.slice(0, 10)}`,
    },
  },
})
