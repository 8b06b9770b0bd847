import { arrangementApi, reimApi, userApi } from '../../src/api/index.ts'
import type { BookkeepingEntry } from '../../src/api/userApi.ts'
import { same } from '../common.ts'
import { rooms } from '../estates.ts'
import { accountOfEmployee, colleagueOf, employeesAt } from '../organisation.ts'
import { partners, partnersIn } from '../partners.ts'
import { openPayment, paymentState } from '../payments.ts'
import { projectOf, projects } from '../people.ts'
import { Refusal, serve } from '../serve.ts'
import { book, bookingsIn, classPath, expenseClasses, incomeClasses } from './store.ts'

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

serve(userApi.getClass, ({ id }) => {
  const [one, two, three, four] = classPath(id)
  return {
    one_id: one?.id,
    two_id: two?.id,
    three_id: three?.id,
    four_id: four?.id,
    one_name: one?.text,
    two_name: two?.text,
    three_name: three?.text,
    four_name: four?.text,
  }
})
serve(userApi.getOutsource, ({ org_id, project_id }) => {
  const places = project_id ? [project_id] : projects.filter(({ orgId }) => same(orgId, org_id)).map(({ id }) => id)
  const there = partners.filter((partner) => places.some((place) => partnersIn(place).includes(partner)))
  return { datalist: there.map(({ id, name }) => ({ id, outsourcing_unit_company_name: name })) }
})
serve(userApi.getAgent, ({ org_id, project_id }, caller) => ({
  datalist: employeesAt(caller, { org_id: org_id ?? projectOf(project_id)?.orgId, project_id }).map(colleagueOf),
}))

/** How payWays in common/money number what the forms send as bookkeeping_payment_method */
const ways: Record<string, number> = { 1: 3, 2: 1, 4: 6, 5: 7, 6: 5, 7: 4, 8: 1, 9: 2 }

/** What the forms for expenses and income say alike */
function readEntry(entry: BookkeepingEntry) {
  const project = projectOf(entry.project_id)
  const orgId = project?.orgId ?? Number(entry.org_id)
  const money = Number(entry.bookkeeping_money)
  const { bookkeeping_class_fourid: four, bookkeeping_class_threeid: three, bookkeeping_class_twoid: two } = entry
  const classes = classPath(four ?? three ?? two ?? entry.bookkeeping_class_id)
  if (!orgId) throw new Refusal('请选择入账单位')
  if (!(money > 0)) throw new Refusal('请输入正确的金额')
  if (!classes.length || classes.at(-1)!.children?.length) throw new Refusal('请选择分类')
  return { classes, money, orgId, projectId: project?.id, digest: entry.bookkeeping_abstract ?? '' }
}

serve(userApi.getsubmitForm, (entry, caller) => {
  const { classes, ...expense } = readEntry(entry)
  const booking = book(caller, {
    ...expense,
    classId: classes.at(-1)!.id,
    way: ways[entry.bookkeeping_payment_method],
    payee: entry.bookkeeping_payee ?? '',
    handler: accountOfEmployee(entry.bookkeeping_agent) ?? caller.account,
    voucher: entry.bookkeeping_voucher ?? undefined,
  })
  return { code: 0, data: booking.id }
})

serve(userApi.getpayClick, ({ ruleForm }, caller) => {
  const { classes, ...income } = readEntry(ruleForm)
  const { bookkeeping_tower_code: tower, bookkeeping_unit_number: unit, bookkeeping_room_code: code } = ruleForm
  const room = rooms.find(
    (room) => room.projectId === income.projectId && room.tower === tower && room.unit === unit && room.code === code,
  )
  const partner = partners.find(({ id }) => same(id, ruleForm.bookkeeping_outsourcing_id))
  const payer = partner?.name ?? room?.owner.name ?? '现场缴费'
  const charge = { ...income, fee: classes.at(-1)!.text, room, payer }
  return openPayment(caller, [{ debt: { paid: false }, charge }])
})
serve(userApi.getpayJuage, ({ code }, caller) => (paymentState(caller, code).code === '0' ? { data: 0 } : null))
