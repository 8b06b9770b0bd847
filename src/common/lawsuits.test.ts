import { expect, test } from 'vitest'
import { companySide, otherSide } from './lawsuits'

test.each([
  [1, 1, '原告', '被告'],
  [2, 1, '被告', '原告'],
  [1, 2, '上诉人', '被上诉人'],
  [2, 4, '被申请人', '申请人'],
  [2, undefined, '被告', '原告'],
  [undefined, 5, '--', '--'],
  [0, 1, '--', '--'],
])('with the side %s in proceeding %s the company is %s, the other side %s', (book_org_iden, case_count, own, other) => {
  const lawsuit = { book_org_iden, case_count }
  expect([companySide(lawsuit), otherSide(lawsuit)]).toEqual([own, other])
})
