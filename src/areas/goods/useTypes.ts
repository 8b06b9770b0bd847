import { computed, shallowRef } from 'vue'
import { goodsApi } from '@/api'
import { useReading } from '@/composables/useReading'
import { onLoad } from '@/screens/hooks'

interface Type {
  value: number | string
  label: string
  children?: Type[]
}

/** The kinds of goods, each with its types, as a selectPicker takes them. One that can't be read leaves the other. */
export function useTypes() {
  const kinds = ['固定物品', '消耗品'].map((label, index) => {
    const kind = shallowRef<Type>()
    const read = useReading(async () => {
      const { datalist } = await goodsApi.goofsType({ pid: index + 1, pro_id: null })
      kind.value = { value: index + 1, label, children: datalist.map(({ id, name }) => ({ value: id, label: name })) }
    })
    onLoad(() => read())
    return kind
  })
  return computed(() => kinds.flatMap(({ value }) => value ?? []))
}
