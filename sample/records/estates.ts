/** What the projects have that work may be done for: rooms, parking spaces, vehicles and partners. */
import { organizationApi } from '../../src/api/index.ts'
import { found, numberFrom, same } from '../common.ts'
import { rooms } from '../estates.ts'
import { spaces, type Space } from '../fees/store.ts'
import { serve } from '../serve.ts'

interface Named {
  id: number
  projectId: number
  name: string
}
const named = (projectId: number, first: number, ...names: string[]): Named[] =>
  names.map((name, index) => ({ id: first + index, projectId, name }))

/** The car parks and vehicles of each project, as its parking spaces name them */
function namesIn(first: number, namesOf: (space: Space) => string[]): Named[] {
  const all = spaces.flatMap((space) => namesOf(space).map((name) => ({ id: 0, projectId: space.projectId, name })))
  return numberFrom(first, [...new Map(all.map((thing) => [`${thing.projectId} ${thing.name}`, thing])).values()])
}
const lots = namesIn(1701, ({ lot }) => [lot])
const vehicles = namesIn(1731, ({ cars }) => cars.map(({ plate }) => plate))
const partners = [
  ...named(101, 1761, '洁达保洁服务有限公司', '迅捷电梯维保有限公司内蒙古自治区呼和浩特分公司', '绿茵园艺工程队'),
  ...named(102, 1771, '洁达保洁服务有限公司'),
  ...named(301, 1781, '安盾保安服务有限公司'),
]

const nameIn = (things: Named[]) => (id: unknown) => things.find((thing) => same(thing.id, id))?.name
export const partnerOf = nameIn(partners)
export const lotOf = nameIn(lots)
export const spaceOf = (id: unknown) => spaces.find((space) => same(space.id, id))?.no

const inProject = <Thing extends { projectId: number }>(things: Thing[], projectId: unknown) =>
  things.filter((thing) => same(thing.projectId, projectId))
const unique = (texts: string[]) => [...new Set(texts)]

serve(organizationApi.getDistrict, ({ project_id }) => ({
  datalist: unique(inProject(rooms, project_id).map(({ district }) => district)).map((build_district_code) => ({
    build_district_code,
  })),
}))
serve(organizationApi.getTower, ({ project_id, build_district_code }) => ({
  datalist: unique(
    inProject(rooms, project_id).flatMap(({ district, tower }) => (district === build_district_code ? tower : [])),
  ).map((build_tower_code) => ({ build_tower_code })),
}))
serve(organizationApi.getUnit, ({ project_id, build_district_code, build_tower_code }) => ({
  datalist: unique(
    inProject(rooms, project_id).flatMap(({ district, tower, unit }) =>
      district === build_district_code && tower === build_tower_code ? unit : [],
    ),
  ).map((room_unit_number) => ({ room_unit_number })),
}))
serve(organizationApi.getRoom, ({ project_id, build_district_code, build_tower_code, room_unit_number }) => ({
  datalist: inProject(rooms, project_id).flatMap(({ id, district, tower, unit, code }) =>
    district === build_district_code && tower === build_tower_code && unit === room_unit_number
      ? { room_id: id, room_code: code }
      : [],
  ),
}))

/** On the first floor live couples, and nobody has moved into the rooms 602 yet. */
serve(organizationApi.getRoomOwner, ({ room_id }) => {
  const room = rooms.find(({ id }) => same(id, room_id))
  if (!room || room.code === '602') return { datalist: [] }
  const { id, name, tel } = room.owner
  const owners = [{ owner_id: id, owner_name: name, owner_tel: tel }]
  if (room.code.startsWith('1')) owners.push({ owner_id: id + 1, owner_name: '欧阳海燕', owner_tel: '13604713358' })
  return { datalist: owners }
})

serve(organizationApi.getParking, ({ project_id }) => ({
  datalist: inProject(lots, project_id).map(({ id, name }) => ({ id, parking_lot_name: name })),
}))
serve(organizationApi.getParSpace, ({ ps_lot_id }) => {
  const { projectId, name } = found(lots.find(({ id }) => same(id, ps_lot_id)))
  return { datalist: inProject(spaces, projectId).flatMap(({ id, lot, no }) => (lot === name ? { id, ps_number: no } : [])) }
})
serve(organizationApi.getSelectvehicle, ({ project_id, driving_number }) => ({
  datalist: inProject(vehicles, project_id).flatMap(({ id, name }) =>
    name.includes(driving_number.toUpperCase()) ? { id, driving_number: name } : [],
  ),
}))
serve(organizationApi.getOutSourcingone, ({ project_id }) => ({
  datalist: inProject(partners, project_id).map(({ id, name }) => ({ id, outsourcing_unit_company_name: name })),
}))
