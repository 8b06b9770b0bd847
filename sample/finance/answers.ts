import { arrangementApi, reimApi, userApi } from '../../src/api/index.ts'
import { same } from '../common.ts'
import { Refusal, serve } from '../serve.ts'
import { bookingsIn, expenseClasses, incomeClasses } from './store.ts'

interface ClassQuery {
  financial_classification_name: string
  reim_get?: string
}
/** Claims and the older form get the classes themselves, the other form one row that holds them. */
serve([reimApi.getReimbursementClass, userApi.getClassification2], (query: ClassQuery) => {
  const { financial_classification_name: text, reim_get } = query
  const children = text.startsWith('收') ? incomeClasses : expenseClasses
  return { datalist: reim_get || text === '支出' ? children : [{ id: 700, text, value: 700, children }] }
})

serve(arrangementApi.showBookCode, ({ bookCode }, caller) => {
  const booking = bookingsIn(caller).find(({ code, direction }) => same(code, bookCode) && direction === 2)
  if (!booking) throw new Refusal('没有查询到该财务编号')
  const { way, money, orgId, projectId, classes } = booking
  return {
    bookPayType: way,
    bookMoney: money,
    bookOrgId: orgId,
    bookProId: projectId,
    financialName: classes.at(-1)!.text,
    financialIds: classes.map(({ id }) => id),
  }
})
