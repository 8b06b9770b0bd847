import { ref, type Ref } from 'vue'
import { useScreen } from '../screens/hooks'

/** The record that another screen has handed to this one in its address, if it is one. */
export function useItem<Item>(name = 'item'): Ref<Item | undefined> {
  const text = useScreen().query[name]
  try {
    return ref(text && JSON.parse(text))
  } catch {
    return ref()
  }
}
