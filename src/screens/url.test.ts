import { expect, test } from 'vitest'
import { pageFiles } from './table/page-files'
import { pages, type PageUrl } from './table/page-table'
import { rootPages } from './table/root-pages'
import { pageUrl, parsePageUrl } from './url'

test('a record passes through the URL of a screen unharmed', () => {
  const item = { user_id: '50% + a&b=c?#"\\1幢 101室' }
  const { path, query } = parsePageUrl(pageUrl('pages/clap/detalistClap', { item }))
  expect(path).toBe('pages/clap/detalistClap')
  expect(JSON.parse(query.item!)).toEqual(item)
})

test('every screen stands in the page table, and every row has its screen', () => {
  const paths = Object.keys(pages).filter((path) => !(path in rootPages))
  expect(
    Object.keys(pageFiles)
      .filter((path) => !(path in rootPages))
      .toSorted(),
  ).toEqual(paths.toSorted())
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
