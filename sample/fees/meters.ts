/** What is owed for water and electricity, by rooms and outsourced units. The meters' own answers have the bills. */
import type { ArrearsNode, ArrearsQuery, ArrearsRoom, OutsourcedMeter } from '../../src/api/chargeApi.ts'
import { chargeApi } from '../../src/api/index.ts'
import { sumOf } from '../../src/common/money.ts'
import { same } from '../common.ts'
import { addressOf, rooms, type Room } from '../estates.ts'
import { amountOf, meters, unpaidOf, type Medium, type Meter } from '../meters/store.ts'
import { projectOf } from '../people.ts'
import { serve, type Caller } from '../serve.ts'

const mediumOf = (type: unknown): Medium => (same(type, 1) ? 'water' : 'power')
const owedBy = (caller: Caller, medium: Medium, of: { roomId?: unknown; meterId?: unknown }) =>
  sumOf(unpaidOf(caller, medium, of).map(amountOf))

const levels = {
  district: ({ district }: Room) => district,
  tower: ({ tower }: Room) => tower.replace('号楼', ''),
  unit: ({ unit }: Room) => unit.replace('单元', ''),
}

function nodes(caller: Caller, medium: Medium, inside: Room[], level: keyof typeof levels): ArrearsNode[] {
  return [...new Set(inside.map(levels[level]))].map((node_name) => {
    const some = inside.filter((room) => levels[level](room) === node_name)
    return {
      node_name,
      buildDistrictCode: node_name,
      infoId: some[0].id,
      hasArrears: some.some(({ id }) => owedBy(caller, medium, { roomId: id }) > 0),
      // The units come once somebody opens their building.
      childList: level === 'district' ? nodes(caller, medium, some, 'tower') : [],
    }
  })
}

const roomsOf = (projectId: unknown) => rooms.filter((room) => same(room.projectId, projectId))

serve(chargeApi.getBuildingTreeData, ({ proId, feeType }, caller) => ({
  building: nodes(caller, mediumOf(feeType), roomsOf(proId), 'district'),
}))
serve(chargeApi.UnitListByProIdDistinctFloor, ({ pro_id, type, district, floor }, caller) => {
  const building = roomsOf(pro_id).filter((room) => same(room.district, district) && same(levels.tower(room), floor))
  return { buildList: nodes(caller, mediumOf(type), building, 'unit') }
})

function findRooms(caller: Caller, medium: Medium, { proId, unit, buildingId, result }: ArrearsQuery): ArrearsRoom[] {
  const building = rooms.find(({ id }) => same(id, buildingId))
  const isInside = (room: Room) =>
    !building || (room.district === building.district && room.tower === building.tower && same(levels.unit(room), unit))
  return roomsOf(proId)
    .filter((room) => isInside(room) && (!result || findsRoom(medium, room, result)))
    .map((room) => {
      const owed = owedBy(caller, medium, { roomId: room.id })
      const own = metersIn(medium, room)
      const meter = own.find(({ no }) => result && no.includes(result)) ?? own[0]
      return {
        roomId: room.id,
        orgId: projectOf(room.projectId)!.orgId,
        proName: projectOf(room.projectId)!.name,
        roomCode: room.code,
        doorCode: room.code,
        roomInfo: addressOf(room),
        ownerName: room.owner.name,
        ownerTel: room.owner.tel,
        hasArrears: owed > 0,
        ownerOweTheAmount: owed.toFixed(2),
        roomMeterCategory: 2,
        meterNo: meter?.no,
        meterId: meter?.id,
      }
    })
}
const metersIn = (medium: Medium, room: Room) => meters.filter((meter) => meter.medium === medium && meter.room === room)
const findsRoom = (medium: Medium, room: Room, text: string) =>
  [addressOf(room), room.owner.name, ...metersIn(medium, room).map(({ no }) => no)].some((fact) => fact.includes(text))

serve(chargeApi.projectOwner, (query, caller) => ({ all: findRooms(caller, 'water', query) }))
serve(chargeApi.powerprojectOwner, (query, caller) => ({ all: findRooms(caller, 'power', query) }))

const outsourced = (caller: Caller, medium: Medium, { projectId, searchKey }: { projectId: unknown; searchKey: string }) =>
  meters
    .filter((meter) => meter.medium === medium && meter.type === 3 && same(meter.projectId, projectId))
    .filter(({ no, payer }) => `${no} ${payer.name}`.includes(searchKey))
    .map((meter) => outsourcedRow(caller, meter))

const outsourcedRow = (caller: Caller, { medium, id, no, name, payer }: Meter): OutsourcedMeter => ({
  id,
  ...(medium === 'water' ? { meterId: id } : { powerMeterId: id }),
  meterNo: no,
  meterName: name,
  outsourcingUnitName: payer.name,
  meterCategory: 2,
  arrearsAmount: owedBy(caller, medium, { meterId: id }).toFixed(2),
  payerOrPayeeName: payer.name,
  payerOrPayeeTel: payer.tel,
})
serve(chargeApi.getOutsourcingWaterList, (query, caller) => outsourced(caller, 'water', query))
serve(chargeApi.getOutsourcingPowerList, (query, caller) => outsourced(caller, 'power', query))
