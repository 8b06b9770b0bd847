import { expect, test } from 'vitest'
import { placeOf } from './renovations'

test('the kind of place says which fields name it', () => {
  const room = { renovate_district: '一期', renovate_floor: '1栋', renovate_unit: '2单元', renovate_house_number: '301' }
  const place = { ...room, pubilc_name: '中心花园', roomInfo: '商铺12号' }
  const names = [1, '1', '', undefined, null, 2, '3', 4].map((house_type) =>
    placeOf({ ...place, house_type: house_type as number }),
  )
  const path = '一期-1栋-2单元-301'
  expect(names).toEqual([path, path, path, path, path, '中心花园', '商铺12号', ''])
  expect(placeOf({ house_type: 2 })).toBe('')
})
