import type { State } from '@/components/records/StateTag.vue'

/** How a fee stands, or all fees of a room: to be paid, late, paid, or to be paid in advance */
export type FeeState = 'due' | 'arrears' | 'paid' | 'prepaid'

export const feeStates: Record<FeeState, { word: string; look: State }> = {
  due: { word: '待缴', look: 'waiting' },
  arrears: { word: '欠费', look: 'refused' },
  paid: { word: '已缴', look: 'passed' },
  prepaid: { word: '预缴', look: 'passed' },
}

type Codes = Partial<Record<number, FeeState>>

const stateBy = (codes: Codes) => (code: unknown) => codes[Number(code)]

/** The codes on bills */
export const propertyFeeState = stateBy({ 1: 'due', 2: 'arrears', 3: 'prepaid' })
export const heatingFeeState = propertyFeeState
export const parkingFeeState = stateBy({ 1: 'due', 2: 'paid', 3: 'arrears', 4: 'prepaid' })

/** The codes in lists of rooms and parking spaces */
export const roomState = stateBy({ 1: 'due', 2: 'arrears', 3: 'paid' })
export const spaceState = stateBy({ 1: 'arrears', 2: 'paid', 3: 'due' })

/** Where nothing is found, the estate may not have been entered yet. */
export const noRooms = '没有找到该小区的业主信息，请通过PC端软件系统录入小区信息在进行收费！'
