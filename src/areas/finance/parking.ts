/** By the parking_lot_type */
export const spaceKinds: Record<number, string> = { 1: '产权车位', 2: '租赁车位', 3: '不固定车位' }

/** Whether a space is sold or rented, by its parking_status */
export const spaceStates: Record<number, string> = { 0: '待售', 1: '已售', 2: '待出租', 3: '已出租' }
