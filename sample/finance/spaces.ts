/** Parking spaces as those see them who look them up, whether anything is owed for them or not */
import type { ParkingSpace } from '../../src/api/vehicleApi.ts'
import { addressOf, type Room } from '../estates.ts'
import { owedFees, type Space } from '../fees/store.ts'
import { projectOf } from '../people.ts'
import { photoOf } from '../photos.ts'
import type { Visitor } from '../worlds.ts'

export const license = photoOf('identification-card')

/** The home that a space or a car belongs to */
export const homeOf = (room?: Room) => ({
  district: room?.district,
  floor: room?.tower,
  unit: room?.unit,
  house_number: room?.code,
})

export function spaceFor(visitor: Visitor, space: Space): ParkingSpace {
  const { id, no, lot, type, room, cars, price, projectId } = space
  const owed = owedFees(visitor, 'parking', id)
  const [car] = cars
  return {
    id,
    ps_number: no,
    parking_lot_name: lot,
    parking_lot_type: type,
    parking_status: type === 1 ? Number(!!car) : car ? 3 : 2,
    proName: projectOf(projectId)!.name,
    position: room && addressOf(room),
    ...homeOf(room),
    driving_name: car?.driver,
    driving_tel: car?.tel,
    name_type: car?.driver === room?.owner.name ? 1 : 2,
    driving_number: car?.plate,
    driving_color: car && '白色',
    driving_model: car && '大众',
    driving_license_image: car && id % 3 === 0 ? license : undefined,
    driving_state: owed.some(({ state }) => state === 'arrears') ? 2 : owed.length ? 1 : 3,
    overdueTime: owed.find(({ state }) => state === 'arrears')?.begin,
    payment_cycle: 3,
    cost_per_period: price * 3,
  }
}
