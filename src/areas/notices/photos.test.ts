import { expect, test } from 'vitest'
import { takeOver } from './photos'

test('of a set that others change too, only the user’s own additions and deletions count', () => {
  expect(takeOver([], [], ['a', 'b'])).toEqual(['a', 'b'])
  expect(takeOver(['b', 'mine'], ['a', 'b'], ['a', 'b', 'theirs'])).toEqual(['b', 'theirs', 'mine'])
  expect(takeOver(['a', 'b'], ['a', 'b'], ['b'])).toEqual(['b'])
  expect(takeOver(['a', 'mine'], ['a'], ['a', 'mine'])).toEqual(['a', 'mine'])
})
