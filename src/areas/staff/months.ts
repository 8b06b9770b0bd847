/** The same time some months earlier. A shorter month ends before its day comes: three months before 31 May is the end of February. */
export function monthsBefore(date: Date, months: number): Date {
  const earlier = new Date(date)
  earlier.setMonth(date.getMonth() - months)
  if (earlier.getDate() !== date.getDate()) earlier.setDate(0)
  return earlier
}

/** 2023年5月, from a month such as 2023-05 */
export function monthText(month: string | null | undefined): string {
  const [year, number] = (month ?? '').split('-')
  return number ? `${year}年${Number(number)}月` : '--'
}
