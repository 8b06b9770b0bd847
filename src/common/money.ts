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
