const slots = ['9:00~12:00', '13:00~18:00', '18:00~22:00']

/** The seven days on which somebody may come, each with its slots. A slot of today can be chosen until it ends. */
export function visitTimes(now: Date) {
  const hour = now.getHours()
  const first = hour < 18 ? 0 : 1
  return Array.from({ length: 7 }, (_, index) => {
    const date = new Date(now.getFullYear(), now.getMonth(), now.getDate() + first + index)
    const day = [date.getFullYear(), date.getMonth() + 1, date.getDate()].join('-')
    const isAfternoon = first + index === 0 && hour >= 12
    return { value: day, label: day, children: slots.slice(isAfternoon ? 1 : 0).map((slot) => ({ value: slot, label: slot })) }
  })
}
