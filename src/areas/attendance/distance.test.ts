import { expect, test } from 'vitest'
import { ellipsoidDistance } from './distance'

test.each([
  ['one point', 40, 111, 40, 111, 0],
  ['a thousandth of a degree northwards', 40, 111, 40.001, 111, 111],
  ['a thousandth of a degree eastwards', 40, 111, 40, 111.001, 85],
  ['a degree at the equator', 0, 111, 1, 111, 110574],
])('%s', (_, latitude, longitude, latitude2, longitude2, metres) => {
  const distance = ellipsoidDistance(latitude, longitude, latitude2, longitude2)
  expect(Math.abs(distance - metres)).toBeLessThanOrEqual(1)
})
