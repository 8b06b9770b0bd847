import { shallowRef } from 'vue'
import { goodsApi } from '@/api'
import { useReading } from '@/composables/useReading'
import { onLoad } from '@/screens/hooks'

interface Type {
  value: number | string
  label: string
  children?: Type[]
}

/** The kinds of goods, each with its types, as a selectPicker takes them. */
export function useTypes() {
  const types = shallowRef<Type[]>([])
  const read = useReading(async () => {
    const kinds = ['固定物品', '消耗品'].map(async (label, index) => {
      const { datalist } = await goodsApi.goofsType({ pid: index + 1, pro_id: null })
      return { value: index + 1, label, children: datalist.map(({ id, name }) => ({ value: id, label: name })) }
    })
    types.value = await Promise.all(kinds)
  })
  onLoad(() => read())
  return types
}
