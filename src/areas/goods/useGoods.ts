import { goodsApi } from '@/api'
import type { GoodsRecord, GoodsRequest } from '@/api/goodsApi'
import { useHandedRow } from '@/composables/useItem'
import { useListedRecord } from '@/composables/useListedRecord'
import { useRecord } from '@/composables/useRecord'
import { onLoad } from '@/screens/hooks'
import type { ReadGoods } from './lists'
import { goodsIdOf } from './words'

/** The goods that a list has opened, read anew by their id. */
export function useGoods() {
  const { meant, handed } = useHandedRow<GoodsRecord>()
  const id = meant && goodsIdOf(meant)
  const reading = useRecord(() => goodsApi.getGoodsDetails({ id: id! }), { handed })
  onLoad(reading.load)
  return { id, ...reading }
}

/** The goods, or the request, that a list has opened. They are found again there, and once they have been dealt with they are gone. */
export function useListedGoods<Row extends GoodsRecord | GoodsRequest>(read: ReadGoods<Row>) {
  const place = placeOf(useHandedRow<Row>().meant)
  const reading = useListedRecord(
    (pageIndex) => read(pageIndex, place),
    ({ id }: Row) => id,
  )
  onLoad(reading.load)
  return reading
}

/** Where to look for goods on their list */
export const placeOf = (goods?: GoodsRecord | GoodsRequest) => ({
  org_id: goods?.org_id ?? null,
  pro_id: goods?.pro_id ?? null,
  text: null,
})
