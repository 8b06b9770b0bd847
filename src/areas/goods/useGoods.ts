import { goodsApi } from '@/api'
import type { GoodsRecord } from '@/api/goodsApi'
import { useItem } from '@/composables/useItem'
import { useRecord } from '@/composables/useRecord'
import { goodsIdOf } from './words'

/** The goods that a list has opened, read anew by their id. What that doesn't tell stays as the list had it. */
export function useGoods() {
  const handed = useItem<GoodsRecord>().value
  const read = async () => ({ ...handed!, ...(await goodsApi.getGoodsDetails({ id: goodsIdOf(handed!) })) })
  const { record: goods, ...reading } = useRecord(read, handed)
  return { goods, ...reading }
}
