/** What the projects have that work may be done for: rooms, parking spaces, vehicles and partners. */
import { organizationApi } from '../../src/api/index.ts'
import { found, numberFrom, same } from '../common.ts'
import { ownersOf, roomOf, rooms } from '../estates.ts'
import { spaces, type Space } from '../fees/store.ts'
import { partnersIn } from '../partners.ts'
import { serve } from '../serve.ts'

/**
 * The `id` starts as 0 and gets its number from `numberFrom`. `projectId` stays on each entry
 * because two projects may use the same name.
 */
interface Named {
  id: number
  projectId: number
  name: string
}

/** The car parks and vehicles of each project, as its parking spaces name them */
function namesIn(first: number, namesOf: (space: Space) => string[]): Named[] {
  const all = spaces.flatMap((space) => namesOf(space).map((name) => ({ id: 0, projectId: space.projectId, name })))
  // The map key joins project and name, so three spaces of project 101 in one car park leave a
  // single entry, while a car park of the same name in another project keeps its own. Both lists
  // below are built once, on loading.
  return numberFrom(first, [...new Map(all.map((thing) => [`${thing.projectId} ${thing.name}`, thing])).values()])
}
const lots = namesIn(1701, ({ lot }) => [lot])
const vehicles = namesIn(1731, ({ cars }) => cars.map(({ plate }) => plate))

export const lotOf = (id: unknown) => lots.find((lot) => same(lot.id, id))?.name
export const spaceOf = (id: unknown) => spaces.find((space) => same(space.id, id))?.no

const inProject = <Thing extends { projectId: number }>(things: Thing[], projectId: unknown) =>
  things.filter((thing) => same(thing.projectId, projectId))
/**
 * A Set keeps the order of first appearance, so choices follow the order of `rooms`. It has to get
 * plain texts, as objects with equal content would count as different.
 */
const unique = (texts: string[]) => [...new Set(texts)]

serve(organizationApi.getDistrict, ({ project_id }) => ({
  datalist: unique(inProject(rooms, project_id).map(({ district }) => district)).map((build_district_code) => ({
    build_district_code,
  })),
}))
// Returning a text keeps it and returning an empty list drops it, so `flatMap` filters and picks
// in one pass.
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

// An unknown room gives an empty list of owners.
serve(organizationApi.getRoomOwner, ({ room_id }) => {
  const room = roomOf(room_id)
  const owners = room ? ownersOf(room) : []
  return { datalist: owners.map(({ id, name, tel }) => ({ owner_id: id, owner_name: name, owner_tel: tel })) }
})

serve(organizationApi.getParking, ({ project_id }) => ({
  datalist: inProject(lots, project_id).map(({ id, name }) => ({ id, parking_lot_name: name })),
}))
// Spaces hold the name of their car park, not its id. The id therefore leads to project and name
// first, and both are compared.
serve(organizationApi.getParSpace, ({ ps_lot_id }) => {
  const { projectId, name } = found(lots.find(({ id }) => same(id, ps_lot_id)))
  return { datalist: inProject(spaces, projectId).flatMap(({ id, lot, no }) => (lot === name ? { id, ps_number: no } : [])) }
})
// Typed letters are raised to capitals before the search, so `a12` finds a plate containing `A12`.
// An empty text matches each plate of the project.
serve(organizationApi.getSelectvehicle, ({ project_id, driving_number }) => ({
  datalist: inProject(vehicles, project_id).flatMap(({ id, name }) =>
    name.includes(driving_number.toUpperCase()) ? { id, driving_number: name } : [],
  ),
}))
serve(organizationApi.getOutSourcingone, ({ project_id }) => ({
  datalist: partnersIn(project_id).map(({ id, name }) => ({ id, outsourcing_unit_company_name: name })),
}))
