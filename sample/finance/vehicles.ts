/** Owners' cars, and the parking spaces with what was paid for them. */
import type { VehicleDetail } from '../../src/api/carManagement.ts'
import { carManagement, vehicleApi } from '../../src/api/index.ts'
import { found, numberFrom, same } from '../common.ts'
import { openWith, viewer } from '../examples.ts'
import { spaces } from '../fees/store.ts'
import { paymentsForSpace } from '../payments.ts'
import { personOf, projectOf } from '../people.ts'
import { pageOf, serve, serveRecord } from '../serve.ts'
import { perWorld } from '../worlds.ts'
import { homeOf, license, spaceFor } from './spaces.ts'

serve(vehicleApi.getParkingarr, ({ org_id, pro_id, ps_number, pageIndex }, caller) => {
  const rows = spaces
    .filter(({ projectId, no }) => {
      const isAt = pro_id ? same(projectId, pro_id) : same(projectOf(projectId)!.orgId, org_id)
      return isAt && (!ps_number || no.includes(ps_number))
    })
    .map((space) => spaceFor(caller, space))
  return pageOf(
    rows.filter(({ driving_state }) => driving_state === 2),
    pageIndex,
  )
})

serve(vehicleApi.getParkinginform, ({ id }, caller) => ({
  datalist: paymentsForSpace(caller, id).map((payment) => ({
    begin_time: payment.begin!,
    last_time: payment.end!,
    driving_state: 2,
    money_remarks: payment.fee,
    old_money: payment.money,
    pay_name: payment.payer,
    ownerName: payment.collector && personOf(payment.collector).name,
    pay_way: payment.way === 3 ? 1 : 5,
    pay_time: payment.time,
  })),
}))

serve(vehicleApi.parkingDataname, ({ lot_project_id }) => {
  const lots = [...new Set(spaces.filter(({ projectId }) => same(projectId, lot_project_id)).map(({ lot }) => lot))]
  return { datalist: lots.map((parking_lot_name, index) => ({ parking_id: 900 + index, parking_lot_name })) }
})

// Cars

const cars = numberFrom(
  52_001,
  spaces.flatMap((space) => space.cars.map((car) => ({ id: 0, car, space }))),
)
type Car = (typeof cars)[number]

/** What staff have filled in */
const completedIn = perWorld(() => new Map<number, Partial<VehicleDetail>>())

const rowOf = ({ id, car, space: { room } }: Car) => {
  const ofCompany = !!room && car.driver !== room.owner.name
  return {
    id,
    driving_name: car.driver,
    driving_number: car.plate,
    name_type: ofCompany ? 4 : 1,
    company_name: ofCompany ? car.driver : undefined,
    ...homeOf(room),
  }
}

const bare = (plate: string) => plate.replace('·', '').toUpperCase()

serve(carManagement.getAddressBook, ({ licensePlateNumber, proId }) => {
  const found = cars.filter(
    ({ car, space }) => same(space.projectId, proId) && bare(car.plate).includes(bare(licensePlateNumber)),
  )
  return found.length ? found.map(rowOf) : null
})

const carWith = (id: unknown) => found(cars.find((car) => same(car.id, id)))

serveRecord(carManagement.getCarAddressBook, (id, caller) => {
  const entry = carWith(id)
  const { car, space } = entry
  const { room, projectId, lot, type, no } = space
  return {
    ...rowOf(entry),
    driving_tel: car.tel,
    room_id: room?.id ?? space.id,
    owner_list: room && [{ ownerName: room.owner.name, ownerTel: room.owner.tel }],
    project_name: projectOf(projectId)!.name,
    driving_license_image: license,
    parking_lot_type: type,
    parking_lot_name: lot,
    ps_number: no,
    ...completedIn(caller).get(entry.id),
  }
})

serve(carManagement.updateCarInfo, ({ id, drivingColor, drivingModel, vehiclePicture }, caller) => {
  const entry = carWith(id)
  const changes = Object.entries({
    driving_color: drivingColor,
    driving_model: drivingModel,
    vehicle_picture: vehiclePicture,
  }).filter(([, value]) => value !== undefined)
  const completed = { ...completedIn(caller).get(entry.id), ...Object.fromEntries(changes) }
  completedIn(caller).set(entry.id, completed)
  return { id: entry.id, ...completed }
})

openWith({
  'pages/vehicle/detailvehicle': { searchData: rowOf(cars[0]) },
  'pages/parkinglot/detailparking': { item: spaceFor(viewer('cashier'), spaces[0]) },
})
