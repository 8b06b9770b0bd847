import { ref, type Ref } from 'vue'
import { parseJson } from '../common/texts'
import { demandTap, useScreen } from '../screens/hooks'

/**
 * The record that a tap in the app has handed to this screen, for screens that read nothing anew. By a link or a notification
 * they don't open: it brings none, or one that anybody may have made up.
 */
export function useItem<Item>(name = 'item'): Ref<Item | undefined> {
  demandTap()
  return ref(useHandedRow<Item>(name).meant) as Ref<Item | undefined>
}

/**
 * The same for screens that read their record anew: `meant` tells which one that is, whoever has written the address, and nothing
 * else. `handed` is the row that the user has tapped, if they have, and may show until the record has been read.
 */
export function useHandedRow<Row>(name = 'item'): { meant?: Row; handed?: Row } {
  const { query, hasOwnAddress } = useScreen()
  const meant = parseJson(query[name] ?? '') as Row | undefined
  return { meant, handed: hasOwnAddress ? meant : undefined }
}
