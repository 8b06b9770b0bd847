import { expect, test } from 'vitest'
import { pageFiles } from './table/page-files'
import { pages, type PageUrl } from './table/page-table'
import { pageUrl, parsePageUrl } from './url'

test('a record passes through the URL of a screen unharmed', () => {
  const repair = { house: '1幢 101室', content: '50% + a&b=c?#"\\' }
  const { path, query } = parsePageUrl(pageUrl('pages/meter/indexMeter', { repair, from: 'list' }))
  expect(path).toBe('pages/meter/indexMeter')
  expect(query.from).toBe('list')
  expect(JSON.parse(query.repair!)).toEqual(repair)
})

test('every written screen stands in the page table', () => {
  expect(Object.keys(pageFiles).filter((path) => !(path in pages))).toEqual([])
})

test('a link has to bring what its screen reads', () => {
  // @ts-expect-error The order is missing.
  const order = pageUrl('pages/repair/repairDetail', {})
  // @ts-expect-error The screen reads no such thing.
  const list = pageUrl('pages/repair/listIndex', { id: 1 })
  expect([order, list]).toEqual(['pages/repair/repairDetail', 'pages/repair/listIndex?id=1'])
})

test('links to what navigateTo cannot open do not compile', () => {
  // @ts-expect-error There is no such screen.
  const nowhere: PageUrl = 'pages/nowhere'
  // @ts-expect-error The screens of the tab bar open by switchTab alone.
  const tab: PageUrl = 'pages/index/index'
  const query: PageUrl = 'pages/repair/index?id=1'
  expect([nowhere, tab, query].map((url) => parsePageUrl(url).path in pages)).toEqual([false, true, true])
})
