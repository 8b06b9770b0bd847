/** Amounts of money, and how they were paid. */

/**
 * The sum in yuan and whole fen, rounded once and half up, as the back end does: 1.005 gives 1.01. What is missing or no
 * number counts as 0.
 */
export function sumOf(amounts: unknown[]): number {
  // Whole numbers add up exactly, unlike 0.1 and 0.2.
  const parts = amounts.reduce<number>((sum, amount) => sum + Math.round((Number(amount) || 0) * 1e6), 0)
  return Math.floor(parts / 1e4 + 0.5) / 100
}

/** What to say to whoever has typed a part of a fen, which nobody can pay. */
export const faultInFen = (money: number | string) => (sumOf([money]) === Number(money) ? '' : '金额最多两位小数')

/** How a booking was paid, by its code */
export const payWays: Record<string, string> = {
  1: '微信',
  2: '支付宝',
  3: '现金',
  4: '银行卡',
  5: '支票',
  6: '银行对私账户',
  7: '银行对公账户',
}

/** By which way a payment has come in, by its cost_source */
export const paymentEntries: Record<string, string> = {
  app: 'Tavelin员工app',
  h5: '催费函扫码',
  ownerApp: 'Tavelin业主app',
  ownerXCX: '业主小程序',
  web: 'pc端后台',
  share: 'pc端分享',
}

/** What a booking is about within its class, by the book_subject_child */
export const bookingSubjects: Record<string, string> = {
  1: '车位费',
  2: '其他公共收益',
  3: '水费',
  4: '电费',
  5: '暖气费',
  6: '燃气费',
  7: '装修押金',
  8: '车位押金',
  9: '公共收益押金',
  10: '外包押金',
  11: '经营性余额',
  12: '公共收益余额',
  13: '代收代付余额',
}
