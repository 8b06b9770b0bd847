import { nextTick, watch, type Directive, type Ref } from 'vue'
import { noteMovedFrom } from '../../screens/taps'

/**
 * Says who stands in a row with something to tap on, so that no tap reaches one that has only just come under the finger.
 * List containers see to that by themselves. Rows in none are keyed by their index and say `v-place="row.id"`. Where they
 * keep something of their own, such as what is unfolded, they are keyed by the id, and the place is their index.
 */
export const vPlace: Directive<Element, unknown> = {
  updated: (row, { value, oldValue }) => void (value !== oldValue && noteMovedFrom(row)),
}

/**
 * Does the same for a box that holds one element for each row: notices when they change places, as under a new one. Given what
 * scrolls the box, it keeps whoever has scrolled down where they read, whatever comes or goes above.
 */
export function watchPlaces<Row>(
  box: Ref<HTMLElement | undefined>,
  rowsOf: () => Row[] | undefined,
  idOf: (row: Row) => unknown,
  scrollerOf?: () => HTMLElement | undefined,
) {
  watch(rowsOf, async (rows = [], before = []) => {
    if (before.every((row, index) => row === rows[index])) return // At most further ones have come.
    const scroller = scrollerOf?.()
    const tops = topsInView(box.value, scroller)
    await nextTick()
    if (!box.value) return
    const { children } = box.value
    const places = new Map(before.map((row, index) => [idOf(row), index]))
    const earlier = rows.map((row) => places.get(idOf(row)))

    const moves = [...tops].flatMap(([place, top]) => {
      const index = earlier.indexOf(place)
      const element = children[index]
      return element ? { way: element.getBoundingClientRect().top - top, rows: index - place } : []
    })
    // The reader stays with what has moved least: a single row may have gone to the top.
    const [{ way, rows: shift } = { way: 0, rows: 0 }] = moves.sort((one, other) => Math.abs(one.way) - Math.abs(other.way))
    if (way) scroller!.scrollTop += way

    const [firstSeen = 0] = tops.keys()
    const hasMoved = (place: number | undefined, index: number) => index >= firstSeen + shift && place !== index - shift
    if (earlier.some((place, index) => place !== undefined && hasMoved(place, index)))
      noteMovedFrom(children[earlier.findIndex(hasMoved)])
  })
}

/** How far down each row stands that shows, by its place. None for whoever is at the top, to see what is new there. */
function topsInView(box?: HTMLElement, scroller?: HTMLElement): Map<number, number> {
  const tops = new Map<number, number>()
  if (!box || !scroller) return tops
  const frame = scroller.getBoundingClientRect()
  const rows = [...box.children].map((row) => row.getBoundingClientRect())
  if (rows[0] && rows[0].top < frame.top)
    rows.forEach(({ top, bottom }, place) => bottom > frame.top && top < frame.bottom && tops.set(place, top))
  return tops
}
