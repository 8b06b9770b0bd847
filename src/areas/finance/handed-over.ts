import type { CashReceipt, CashTransfer } from '../../api/cashDumpApi.ts'

/** Cash that was handed over, or collected, as lists tell them apart */
export type CashEntry = { selectType: 1; val: CashTransfer } | { selectType: 2; val: CashReceipt }
