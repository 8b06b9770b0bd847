import { watch, type Ref } from 'vue'
import { noteMovedFrom } from '../platform/taps'

/**
 * Notices when rows change places, as under a new one, so that no tap reaches a row that has only just come under the
 * finger. All list containers do so: take it where rows with buttons stand in none. The box holds one element for each row.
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
