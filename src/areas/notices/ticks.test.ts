import { expect, test } from 'vitest'
import { listsOf, namesOf, tickedOn, type TickNode } from './ticks'

const node = (id: number | string, ...below: TickNode[]): TickNode => ({ id, name: `${id}`, below })
const tree = [node(1, node('1栋', node('1单元')), node('2栋')), node(2, node('1栋', node('1单元')))]

test('what lies below an unticked node counts only where it shall', () => {
  const ticks = ['/1', '/1/1栋', '/1/1栋/1单元', '/2/1栋', '/2/1栋/1单元']
  expect(tickedOn(3, tree, ticks)).toEqual([[1], ['1栋'], ['1单元']])
  expect(tickedOn(3, tree, ticks, true)).toEqual([[1], ['1栋', '1栋'], ['1单元', '1单元']])
  expect(tickedOn(2, tree, ticks)).toEqual([[1], ['1栋']])
  expect(tickedOn(3, tree, ['/2/1栋'])).toEqual([[], [], []])
})

const estates = [
  node(
    1,
    node('一期', node('1栋', node('1单元'), node('2单元')), node('2栋', node('1单元'))),
    node('二期', node('3栋'), node('5栋')),
  ),
  node(2, node('南区', node('1栋', node('1单元')))),
]
const whole = ['/1', '/1/一期', '/1/二期', '/1/二期/3栋']
test.each([
  ['a whole one alone', ['/1'], [[1], [], [], []]],
  ['a whole one beside a part of another', whole, [[1], ['一期', '二期'], ['1栋', '2栋', '3栋'], []]],
  ['two whole ones', ['/1', '/2', '/2/南区'], [[1, 2], ['一期', '二期', '南区'], [], []]],
  ['one without the other of its name', ['/2', '/2/南区', '/2/南区/1栋'], [[2], ['南区'], ['1栋'], []]],
  ['nothing at the top', ['/1/一期'], [[], [], [], []]],
])('the lists of a call mean what is ticked: %s', (_, ticks, lists) => {
  expect(listsOf(4, estates, ticks)).toEqual({ lists, unticked: [] })
})

test('lists that mean more than was ticked say so, and in full they go down to the last level', () => {
  const ticks = ['/1', '/1/一期', '/1/一期/2栋', '/2', '/2/南区', '/2/南区/1栋']
  expect(listsOf(4, estates, ticks).unticked).toEqual(['1-一期-1栋'])
  expect(listsOf(4, estates, ['/2'], true)).toMatchObject({ lists: [[2], ['南区'], ['1栋'], ['1单元']] })
})

test('a choice is named by its lowest ticks, and never by one that is hidden', () => {
  const ticks = ['/1', '/1/1栋', '/1/1栋/1单元', '/1/2栋', '/2/1栋']
  expect(namesOf(tree, ticks)).toEqual(['1-1栋-1单元', '1-2栋'])
  expect(namesOf(tree.slice(0, 1), ticks)).toEqual(['1栋-1单元', '2栋'])
  expect(namesOf(tree.slice(0, 1), ['/1'])).toEqual(['1'])
})
