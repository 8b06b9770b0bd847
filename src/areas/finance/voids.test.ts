import { expect, test } from 'vitest'
import type { VoidRequest } from '@/api/applyApi'
import { classOf } from './voids'

test.each([
  [{ book_subject: 0, book_types: '日常办公/办公用品/' }, '日常办公/办公用品'],
  [{ book_subject: '0', book_types: '通讯网络//' }, '通讯网络/'],
  [{ book_subject: 1, book_subject_child: '1' }, '物业费/车位费'],
  [{ book_subject: 14, book_subject_child: 3 }, '/水费'],
  [{ book_subject: '12' }, '工程材料款'],
  [{}, ''],
])('a booking names its class by code or by name: %o', (booking, words) => {
  expect(classOf(booking as VoidRequest)).toBe(words)
})
