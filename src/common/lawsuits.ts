/** The words of a lawsuit, by the codes of its record. */
import type { LawsuitDetail, LawsuitRecord } from '../api/reimApi'

/** How far a lawsuit is, by the case_state, in the order of its stages */
export const lawsuitStages = new Map([
  [1, '待受理'],
  [4, '待审理'],
  [5, '待开庭'],
  [2, '待结案'],
  [3, '已结案'],
])

/** How a lawsuit was filed, by the filing_method */
export const filingMethods: Record<number, string> = { 1: '现场立案', 2: '网上立案', 3: '邮递立案' }

/** The kind of proceeding, by the case_count */
export const proceedings: Record<number, string> = {
  1: '一审',
  2: '二审',
  3: '再审(审判监督)',
  4: '行政复议',
  5: '仲裁',
}

/** What the two sides of a lawsuit are called: whoever brings it, and whom it is brought against. */
function sidesOf({ case_count }: Pick<LawsuitRecord, 'case_count'>) {
  if ([4, 5].includes(Number(case_count))) return ['申请人', '被申请人']
  return Number(case_count) === 2 ? ['上诉人', '被上诉人'] : ['原告', '被告']
}

type Sides = Pick<LawsuitRecord, 'case_count' | 'book_org_iden'>
/** What the company is in a lawsuit, such as 原告. */
export const companySide = (lawsuit: Sides) => sidesOf(lawsuit)[Number(lawsuit.book_org_iden) - 1] ?? '--'
/** What the other side is in a lawsuit. */
export const otherSide = (lawsuit: Sides) => sidesOf(lawsuit)[2 - Number(lawsuit.book_org_iden)] ?? '--'

const outcomes: Record<number, string> = { 1: '胜诉', 2: '败诉', 3: '调解', 5: '撤诉', 6: '驳回' }
/** How a lawsuit has ended, by the close_state: empty until it has. */
export const outcomeOf = ({ close_state }: Pick<LawsuitDetail, 'close_state'>) =>
  Number(close_state) ? (outcomes[Number(close_state)] ?? '其他') : ''
