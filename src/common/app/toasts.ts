import { setToastDefaultOptions } from 'vant'

/**
 * Shows each toast as long as the first. Vant lets the time of one run on where the same words come again, so that they would be
 * gone at once, and begins it anew where anything else differs: a type that ends in a blank looks the same. The check mark of a
 * success needs the right type, so a millisecond has to do there.
 */
export function restartToasts() {
  let type = 'text '
  setToastDefaultOptions('text', {
    get type() {
      return (type = type === 'text' ? 'text ' : 'text') as 'text'
    },
  })
  let duration = 2000
  setToastDefaultOptions('success', {
    get duration() {
      return (duration = 4001 - duration)
    },
  })
}
