import { ref, type Ref } from 'vue'
import { whileLoading } from '../common/feedback'
import { useAction } from './useAction'

/** The one record that a screen shows. While there is none and nothing loads, `LoadFailed` stands in its place. */
export function useRecord<Item>(read: () => Promise<Item>) {
  const record: Ref<Item | undefined> = ref()
  const [load, loading] = useAction(async () => {
    record.value = await whileLoading(read)
  })
  return { record, load, loading }
}
