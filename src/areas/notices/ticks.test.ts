import { expect, test } from 'vitest'
import { namesOf, tickedOn, type TickNode } from './ticks'

const node = (id: number | string, ...below: TickNode[]): TickNode => ({ id, name: `${id}`, below })
const tree = [node(1, node('1栋', node('1单元')), node('2栋')), node(2, node('1栋', node('1单元')))]

test('what lies below an unticked node counts only where it shall', () => {
  const ticks = ['/1', '/1/1栋', '/1/1栋/1单元', '/2/1栋', '/2/1栋/1单元']
  expect(tickedOn(3, tree, ticks)).toEqual([[1], ['1栋'], ['1单元']])
  expect(tickedOn(3, tree, ticks, true)).toEqual([[1], ['1栋', '1栋'], ['1单元', '1单元']])
  expect(tickedOn(2, tree, ticks)).toEqual([[1], ['1栋']])
  expect(tickedOn(3, tree, ['/2/1栋'])).toEqual([[], [], []])
})

test('a choice is named by its lowest ticks, and never by one that is hidden', () => {
  const ticks = ['/1', '/1/1栋', '/1/1栋/1单元', '/1/2栋', '/2/1栋']
  expect(namesOf(tree, ticks)).toEqual(['1-1栋-1单元', '1-2栋'])
  expect(namesOf(tree.slice(0, 1), ticks)).toEqual(['1栋-1单元', '2栋'])
  expect(namesOf(tree.slice(0, 1), ['/1'])).toEqual(['1'])
})
