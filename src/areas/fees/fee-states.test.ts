import { expect, test } from 'vitest'
import { parkingFeeState, propertyFeeState } from './fee-states'

test('a fee stands as its code says, whether that comes as a number or as text', () => {
  expect([1, '1', '2', 3, null, ''].map(propertyFeeState)).toEqual(['due', 'due', 'arrears', 'prepaid', undefined, undefined])
  expect(['1', 2, '3', 4].map(parkingFeeState)).toEqual(['due', 'paid', 'arrears', 'prepaid'])
})
