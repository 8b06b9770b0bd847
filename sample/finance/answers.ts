import { arrangementApi, reimApi, userApi } from '../../src/api/index.ts'
import { same } from '../common.ts'
import { Refusal, serve } from '../serve.ts'
import { bookingsIn, expenseClasses } from './store.ts'

serve([reimApi.getReimbursementClass, userApi.getClassification2], () => ({ datalist: expenseClasses }))

serve(arrangementApi.showBookCode, ({ bookCode }, caller) => {
  const booking = bookingsIn(caller).find(({ code }) => same(code, bookCode))
  if (!booking) throw new Refusal('没有查询到该财务编号')
  return booking
})
