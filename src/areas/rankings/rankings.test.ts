import { expect, test } from 'vitest'
import { rankingTypes, titleFor, valueOf } from './rankings'

test('large figures stand in 万, and rates as they come', () => {
  const entry = { ranking: 1 }
  for (const [points, text] of [
    [0, '0'],
    [9999, '9999'],
    [10_000, '1.00 万'],
  ] as const) {
    expect(valueOf({ ...entry, points }, 'points')).toBe(text)
  }
  expect(valueOf({ ...entry, chargeAmount: 9999.5 }, 'chargeAmount')).toBe('9999.5 元')
  expect(valueOf({ ...entry, chargeAmount: 123_456 }, 'chargeAmount')).toBe('12.35 万元')
  expect(valueOf({ ...entry, chargeRate: '96.40' }, 'chargeRate')).toBe('96.40%')
})

test('rankings within a project are titled by it, and by 项目内 where there is none', () => {
  const titles = (name: string) =>
    [10, 12].map((number) => rankingTypes[number]!).map((type) => titleFor(type, type.listTitle ?? type.title, name))
  expect(titles('翠湖苑')).toEqual(['个人积分排名', '翠湖苑个人整体收费排名'])
  expect(titles('')).toEqual(['个人积分排名', '项目内个人整体收费排名'])
})
