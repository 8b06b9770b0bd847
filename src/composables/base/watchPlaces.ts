import { watch, type Directive, type Ref } from 'vue'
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
 * Does the same for a box that holds one element for each row: notices when they change places, as under a new one.
 */
export function watchPlaces<Row>(
  box: Ref<HTMLElement | undefined>,
  rowsOf: () => Row[] | undefined,
  idOf: (row: Row) => unknown,
) {
  watch(
    rowsOf,
    (rows = [], before = []) => {
      if (before.every((row, index) => row === rows[index])) return // At most further ones have come.
      const places = new Map(before.map((row, index) => [idOf(row), index]))
      const earlier = rows.map((row) => places.get(idOf(row)))
      const hasMoved = earlier.some((place, index) => place !== undefined && place !== index)
      if (hasMoved) noteMovedFrom(box.value?.children[earlier.findIndex((place, index) => place !== index)])
    },
    { flush: 'post' },
  )
}
