/*
 * Checks that pageUrl and parsePageUrl undo each other, and that the files of screens match the
 * page table.
 */
import { expect, test } from 'vitest'
import { pageFiles } from '../page-files'
import { pages } from '../page-table'
import { pageUrl, parsePageUrl } from './url'

test('a record passes through the URL of a screen unharmed', () => {
  // Unencoded, the & and # in here would cut the value short.
  const repair = { house: '1幢 101室', content: '50% + a&b=c?#"\\' }
  const { path, query } = parsePageUrl(pageUrl('pages/repair/repairDetail', { repair, from: 'list' }))
  expect(path).toBe('pages/repair/repairDetail')
  expect(query.from).toBe('list')
  expect(JSON.parse(query.repair!)).toEqual(repair)
})

test('every written screen stands in the page table', () => {
  // Takes two characters off the front and four off the end: './a/b.vue' would become 'a/b'.
  expect(Object.keys(pageFiles).filter((file) => !(file.slice(2, -4) in pages))).toEqual([])
})
