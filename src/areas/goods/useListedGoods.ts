import type { GoodsRecord, GoodsRequest } from '@/api/goodsApi'
import { useItem } from '@/composables/useItem'
import { useListedRecord } from '@/composables/useListedRecord'
import { onLoad } from '@/screens/hooks'
import type { ReadGoods } from './lists'

/** The goods, or the request, that a list has opened. It is found again there, and once it has been dealt with it is gone. */
export function useListedGoods<Row extends GoodsRecord | GoodsRequest>(read: ReadGoods<Row>) {
  const { org_id = null, pro_id = null } = useItem<Row>().value ?? {}
  const reading = useListedRecord(
    (pageIndex) => read(pageIndex, { org_id, pro_id, text: null }),
    ({ id }) => id,
  )
  onLoad(reading.load)
  return reading
}
