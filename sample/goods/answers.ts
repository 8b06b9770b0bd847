import { accessApi, articleApi, goodsApi } from '../../src/api/index.ts'
import type { GoodsRequestQuery } from '../../src/api/goodsApi.ts'
import { sumOf } from '../../src/common/money.ts'
import { countWaiting, newestFirst, turnOf } from '../approvals.ts'
import { found, same } from '../common.ts'
import { countBy } from '../counters.ts'
import { now } from '../dates.ts'
import { book, expenseClasses } from '../finance/store.ts'
import { unmark } from '../marks.ts'
import { colleagueOf, seatIn } from '../organisation.ts'
import { inform } from '../personal/store.ts'
import { accountOf, accounts, superiorsOf, worksFor, type Account } from '../people.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { notify } from '../sockets.ts'
import { approvalRow, goodsRow, requestRow, usesOf } from './rows.ts'
import {
  addGoods,
  askAgain,
  decide,
  file,
  freeOf,
  isHeldBy,
  keeperOf,
  kindOf,
  passHeldOn,
  passOn,
  requestsIn,
  stockIn,
  subTypes,
  uses,
  waitingGoods,
  type Goods,
  type Request,
} from './store.ts'

// Lists

const isAt = ({ orgId, projectId }: Goods, org_id: unknown, pro_id: unknown) =>
  (!org_id || same(orgId, org_id)) && (!pro_id || same(projectId, pro_id))
const isCalled = ({ name, id }: Goods, text: string | null | undefined) => !text || name.includes(text) || same(id, text)

serve(goodsApi.keeppThings, (query, caller) => {
  const { org_id, pro_id, owner_id, articles_type, articles_state, result, pageIndex, pagesize } = query
  const rows = stockIn(caller)
    .filter((goods) => isAt(goods, org_id, pro_id) && isCalled(goods, result))
    .filter((goods) => !articles_type || kindOf(goods) === articles_type)
    .filter((goods) => !owner_id || keeperOf(caller, goods) === accountOf(owner_id))
    // What somebody hasn't taken yet is not in their stock.
    .filter(({ state }) => (articles_state ? state === articles_state : !owner_id || state !== 6))
    .toSorted((one, other) => other.stocked.localeCompare(one.stocked))
  return pageOf(
    rows.map((goods) => goodsRow(caller, goods)),
    pageIndex,
    pagesize,
  )
})

/** Whether somebody wants to know of a request: as its superior, as who has the goods, or as who is to get them */
function isFor(request: Request, { check_id, user_id = undefined, userId = user_id, types, custody_type }: GoodsRequestQuery) {
  const { applicant, holder, use, loan, forDuty, steps } = request
  if (check_id) return !loan && steps.some(({ approver }) => approver === accountOf(check_id))
  if (types) return use === uses.issued && applicant === accountOf(userId)
  if (!userId) return true
  const isAsked = holder === accountOf(userId) && !!loan && ['asked', 'lent'].includes(loan.state)
  if (custody_type === undefined) return isHeldBy(accountOf(userId)!, request)
  return (
    (isAsked && !custody_type) || (isHeldBy(accountOf(userId)!, request) && use !== uses.consumed && !!forDuty === !!custody_type)
  )
}

serve([goodsApi.itemStatus, accessApi.getarticleData, articleApi.getarticleData], (query, caller) => {
  const { id, org_id, pro_id, owner_id, articles_type, articles_state, articles_state2, articles_bad_type } = query
  const { result, keyword = result, pageIndex, pagesize } = query
  const rows = requestsIn(caller)
    .filter((request) => !id || same(request.goods.id, id))
    .filter((request) => isAt(request.goods, org_id, pro_id) && isFor(request, query))
    .filter((request) => isCalled(request.goods, keyword))
    .filter(({ goods }) => !articles_type || kindOf(goods) === articles_type)
    .filter(({ goods }) => !owner_id || keeperOf(caller, goods) === accountOf(owner_id))
    .filter(({ state }) => !articles_state || state === articles_state)
    .filter(({ use }) => !articles_state2 || use === articles_state2)
    .filter(({ scrapping }) => !articles_bad_type || scrapping?.type === articles_bad_type)
  const answer = query.check_id ? approvalsOf(caller, rows, pageIndex) : rowsOf(caller, rows, pageIndex, pagesize)
  // Whoever looks at their own request has read what was decided.
  if (id) for (const request of rows) if (request.applicant === caller.account) unmark(caller, request, caller.account)
  return answer
})

const rowsOf = (caller: Caller, requests: Request[], pageIndex: number, pagesize?: number) =>
  pageOf(
    newestFirst(requests).map((request) => requestRow(caller, request)),
    pageIndex,
    pagesize,
  )

const approvalsOf = (caller: Caller, requests: Request[], pageIndex: number) =>
  pageOf(
    requests
      .toSorted((one, other) => other.asked.localeCompare(one.asked) || other.id - one.id)
      .map((request) => approvalRow(caller, request)),
    pageIndex,
  )

serve(accessApi.getAllSubordinateApprovalList, ({ org_id, pro_id, keyword, pageIndex }, caller) => {
  const rows = requestsIn(caller)
    .filter(({ loan }) => !loan)
    .filter(({ goods, applicant }) => superiorsOf(caller, applicant, goods.orgId).includes(caller.account))
    .filter(({ goods }) => isAt(goods, org_id, pro_id) && isCalled(goods, keyword))
  return approvalsOf(caller, rows, pageIndex)
})

const ownOf = (caller: Caller, org_id: unknown, pro_id: unknown, text: string) =>
  requestsIn(caller)
    .filter(({ applicant, goods }) => applicant === caller.account && isAt(goods, org_id, pro_id))
    .filter(({ id, goods }) => isCalled(goods, text) || same(id, text))
serve(goodsApi.getMyAppliedApprovalList, ({ org_id, pro_id, keyword, pageIndex, pagesize }, caller) => {
  const rows = ownOf(caller, org_id, pro_id, keyword).filter(({ loan }) => !loan || ['asked', 'refused'].includes(loan.state))
  return { datalist: rowsOf(caller, rows, pageIndex, pagesize).datalist }
})
serve(goodsApi.getMyBorrowedArticlesList, ({ org_id, pro_id, articles_name, pageIndex, pagesize }, caller) => {
  const rows = ownOf(caller, org_id, pro_id, articles_name).filter(
    ({ loan }) => loan && ['lent', 'returned'].includes(loan.state),
  )
  return { list: rowsOf(caller, rows, pageIndex, pagesize).datalist }
})

// Details

const goodsWith = (caller: Caller, id: unknown) => found(stockIn(caller).find((goods) => same(goods.id, id)))
const requestWith = (caller: Caller, id: unknown) => found(requestsIn(caller).find((request) => same(request.id, id)))

serve(goodsApi.getGoodsDetails, ({ id }, caller) => goodsRow(caller, goodsWith(caller, id)))
serve(goodsApi.getDraloOaArticlesLingList, ({ id }, caller) => ({
  code: 0,
  data: { use_record: usesOf(caller, goodsWith(caller, id)) },
}))
/** The older lists hold goods as well as requests. */
serve(goodsApi.goodsDetail, ({ id }, caller) => {
  const request = requestsIn(caller).find((request) => same(request.id, id))
  const goods = request?.goods ?? goodsWith(caller, id)
  const row = goodsRow(caller, goods)
  const requests = requestsIn(caller).filter((other) => other.goods === goods && other.state > 5 && !other.loan)
  return {
    kucunInfo: row,
    goodsInfo: request && requestRow(caller, request),
    peopleInfo: { owner: row.owner_name, rkr: row.owner_name, user: request && requestRow(caller, request).user_name },
    userRecord: newestFirst(requests).map((other) => ({
      glName: row.owner_name,
      syName: requestRow(caller, other).user_name,
      update_time: other.updated,
    })),
  }
})

serve(goodsApi.goofsType, ({ pid }) => ({
  datalist: subTypes.filter(({ kind }) => kind === Number(pid)).map(({ id, name }) => ({ id, name })),
}))
serve(goodsApi.transGoods, ({ org_id }, caller) => ({
  datalist: accounts
    .filter((account) => worksFor(caller, account, org_id))
    .map((account) => colleagueOf(seatIn(account, org_id))),
}))

// New goods, and requests

serve(goodsApi.addGoods, (form, caller) => {
  const { articles_quantity: quantity, type, for_personal_use } = form
  const price = Number(form.articles_price)
  const place = { orgId: Number(form.org_id), projectId: Number(form.pro_id) || undefined }
  const booking =
    type === '2' &&
    book(caller, {
      ...place,
      classId: expenseClasses.find(({ text }) => text === '物品费用')!.id,
      money: sumOf([price * quantity]),
      way: form.book_pay_type,
      payee: '',
      handler: caller.account,
      digest: form.articles_name,
      voucher: form.book_invoice_pictures ?? undefined,
    })
  const goods = addGoods(caller, {
    ...place,
    name: form.articles_name,
    type: Number(form.articles_type2),
    model: form.articles_model ?? '',
    quantity: for_personal_use === 1 ? 0 : quantity,
    price,
    photo: form.articles_image,
    keeper: caller.account,
    state: 0,
    bookingId: booking ? booking.id : Number(form.financial_id) || undefined,
  })
  if (for_personal_use === 1) {
    const own = { state: 6, use: uses.inUse, holder: caller.account, steps: [] }
    file(caller, { goods, applicant: caller.account, quantity, reason: '自用', ...own })
  }
})

serve(goodsApi.applyUse, ({ id, request_quantity, articles_reason }, caller) => {
  const goods = goodsWith(caller, id)
  const quantity = Number(request_quantity)
  if (goods.state !== 0 || freeOf(caller, goods) < quantity) throw new Refusal('库存不足，可能已有人申请')
  file(caller, { goods, applicant: caller.account, quantity, reason: articles_reason })
  return { code: 0 }
})
serve(goodsApi.upappluUse, ({ id, text }, caller) => {
  const former = requestWith(caller, id)
  if (former.use !== uses.inUse) throw new Refusal('该物品已不在使用中')
  const { goods, quantity } = former
  file(caller, { goods, applicant: caller.account, quantity, reason: text, state: 13, former })
})
serve(goodsApi.applyToBorrow, ({ id, borrow_day, borrow_content }, caller) => {
  const goods = goodsWith(caller, id)
  if (goods.state !== 7 || !goods.quantity) throw new Refusal('该物品当前不能借用')
  const loan = { days: Number(borrow_day), state: 'asked' as const }
  const holder = keeperOf(caller, goods)
  const asked = { state: 6, use: uses.lent, holder, steps: [{ approver: holder, state: 0 }] }
  file(caller, { goods, applicant: caller.account, quantity: 1, reason: borrow_content, loan, ...asked })
})

serve(goodsApi.submitApply, (form, caller) => {
  const goods = goodsWith(caller, form.kid)
  const pictures = [form.articles_bad_image ?? []].flat().join(',')
  const scrapping = {
    type: Number(form.articles_bad_type),
    reason: form.articles_bad_reason,
    pictures,
    compensation: Number(form.the_compensation_payable ?? 0),
  }
  const held = heldOf(caller, goods)
  if (held) askAgain(caller, held, { use: uses.scrapping, scrapping })
  else {
    if (keeperOf(caller, goods) !== caller.account) throw new Refusal('只有保管人可以申请报废')
    const quantity = Number(form.articles_bad_quantity)
    if (goods.state !== 0) throw new Refusal('已提交审核，请勿重新提交')
    if (!(quantity > 0 && quantity <= goods.quantity)) throw new Refusal('报废数量不正确')
    goods.state = 4
    file(caller, { goods, applicant: caller.account, quantity, reason: scrapping.reason, state: 7, scrapping })
  }
  return { code: 0 }
})

// Decisions

const takeDecision = (form: { id: unknown; state: number; assessor_text: string | null }, caller: Caller) => {
  decide(caller, requestWith(caller, form.id), form.state, form.assessor_text ?? '')
  return { msg: form.state === 1 ? '已同意' : '已拒绝' }
}
serve(accessApi.updateDraloOaArticlesRequestByIdAndUpdateDraloOaArticles, takeDecision)
serve(accessApi.updateMyScrapData, takeDecision)
serve(accessApi.gettransferData, takeDecision)
serve(accessApi.getscrapData, takeDecision)
serve(accessApi.gettationData, takeDecision)
serve(accessApi.updateRequestRuKuData, takeDecision)

serve(goodsApi.handleBorrowRequest, ({ id, borrow_state }, caller) => {
  const request = requestWith(caller, id)
  const { goods, loan, steps, applicant } = request
  if (loan?.state !== 'asked' || request.holder !== caller.account) throw new Refusal('该借用申请已处理')
  const isLent = borrow_state === 0
  if (isLent && !goods.quantity) throw new Refusal('该物品已全部借出')
  if (isLent) goods.quantity--
  loan.state = isLent ? 'lent' : 'refused'
  Object.assign(steps[0], { state: isLent ? 1 : 2, time: now() })
  if (!isLent) request.state = 3
  unmark(caller, request, caller.account)
  notify(caller, caller.account, applicant)
})
serve(goodsApi.confirmTheReturn, ({ id }, caller) => {
  const { goods, loan, applicant, holder } = requestWith(caller, id)
  if (loan?.state !== 'lent' || applicant !== caller.account) throw new Refusal('该物品已归还')
  loan.state = 'returned'
  goods.quantity++
  notify(caller, caller.account, holder!)
})

// Goods on the move

const heldOf = (caller: Caller, goods: Goods) =>
  requestsIn(caller).find((request) => request.goods === goods && isHeldBy(caller.account, request) && request.use === uses.inUse)
const receiverWith = (id: unknown, caller: Caller): Account => {
  const receiver = accountOf(id)
  if (!receiver) throw new Refusal('请选择接收人')
  if (receiver === caller.account) throw new Refusal('不能移交给自己')
  return receiver
}

serve(goodsApi.updateDelivery, ({ id }, caller) => {
  const request = requestWith(caller, id)
  const { goods, quantity, applicant } = request
  if (keeperOf(caller, goods) !== caller.account) throw new Refusal('只有保管人可以出库')
  if (request.state !== 5) throw new Refusal('该物品已出库')
  if (goods.quantity < quantity) throw new Refusal('库存不足')
  goods.quantity -= quantity
  Object.assign(request, { state: 6, use: uses.issued, updated: now() })
  notify(caller, applicant, caller.account)
})

/** Whoever refuses goods tells those who wanted to hand them over why. */
const tellWhy = (caller: Caller, { orgId, name }: Goods, giver: Account, word: string, reason: string) =>
  inform(caller, giver, orgId, `${caller.person.name}${word}了“${name}”：${reason || '未说明原因'}`)

/** Whoever asked for the goods takes them, or a new keeper does. */
serve(goodsApi.getJudge, ({ id, yesOrNo, recipients, currentReason }, caller) => {
  const isTaken = yesOrNo === 1
  if (recipients === 1) {
    const request = requestWith(caller, id)
    const { goods, quantity, applicant, earlier } = request
    if (request.use !== uses.issued || applicant !== caller.account) throw new Refusal('该物品已处理')
    if (isTaken) Object.assign(request, { use: uses.inUse, holder: applicant, updated: now() })
    else {
      goods.quantity += quantity
      const refusal = { approver: applicant, state: 2, time: now(), opinion: currentReason }
      Object.assign(request, { state: 4, use: uses.withdrawn, earlier: [...earlier, ...request.steps], steps: [refusal] })
      tellWhy(caller, goods, keeperOf(caller, goods), '拒领', currentReason)
    }
    return notify(caller, applicant, keeperOf(caller, goods))
  }
  const goods = goodsWith(caller, id)
  if (!goods.handOver || keeperOf(caller, goods) !== caller.account) throw new Refusal('该物品已处理')
  const { from, back } = goods.handOver
  Object.assign(goods, isTaken ? { state: back.state } : back, { handOver: undefined })
  if (!isTaken) tellWhy(caller, goods, from, '拒收', currentReason)
  notify(caller, caller.account, from, back.keeper)
})

serve(goodsApi.transferGroupedArticles, ({ article_ids, target_user_id, transfer_reason }, caller) => {
  const ids = (article_ids ?? '').split(',').filter(Boolean)
  if (!ids.length) throw new Refusal('请选择要转移的物品')
  for (const id of ids) {
    const goods = goodsWith(caller, id)
    if (keeperOf(caller, goods) !== caller.account) throw new Refusal('只有保管人可以转移')
    passOn(caller, goods, receiverWith(target_user_id, caller), transfer_reason)
  }
})
/** Who receives the goods stands in one of two fields. */
serve(goodsApi.submitTransfer, (form, caller) => {
  const [receiver, reason] = 'text' in form ? [form.owner_id, form.text] : [form.user_id, form.assessor_text]
  const goods = goodsWith(caller, form.id)
  const held = heldOf(caller, goods)
  if (held) passHeldOn(caller, held, receiverWith(receiver, caller), reason)
  else if (keeperOf(caller, goods) === caller.account)
    passOn(caller, goods, receiverWith(receiver, caller), reason, Number(form.remove_quantity))
  else throw new Refusal('只有保管人可以转移')
  return { code: 0 }
})
/** A list names requests, a single id the goods. */
serve(goodsApi.directTransferArticles, ({ ids, owner_id, assessor_text }, caller) => {
  const receiver = receiverWith(owner_id, caller)
  const requests = Array.isArray(ids) ? ids.map((id) => requestWith(caller, id)) : [found(heldOf(caller, goodsWith(caller, ids)))]
  if (requests.some((request) => !isHeldBy(caller.account, request))) throw new Refusal('该物品已移交')
  for (const request of requests) {
    const { goods, quantity, forDuty } = request
    Object.assign(request, { use: uses.passedOn, holder: undefined, updated: now() })
    const own = { state: 6, use: uses.inUse, holder: receiver, steps: [] }
    file(caller, { goods, applicant: receiver, quantity, reason: assessor_text, forDuty, ...own })
  }
  notify(caller, caller.account, receiver)
  const names = requests.map(({ goods }) => goods.name).join('、')
  inform(caller, receiver, requests[0].goods.orgId, `${caller.person.name}移交给您：${names}。备注：${assessor_text}`)
})
serve(goodsApi.convertToNormalCustody, ({ id, custody_type }, caller) => {
  found(heldOf(caller, goodsWith(caller, id))).forDuty = custody_type === 1
  notify(caller, caller.account)
})
serve(goodsApi.wareHousing, (form, caller) => {
  const request = requestWith(caller, form.id)
  if (request.holder !== caller.account) throw new Refusal('该物品不在您手中')
  const receiver = 'owner_id' in form ? found(accountOf(form.owner_id)) : undefined
  askAgain(caller, request, { use: uses.returning, note: form.text, receiver })
})
serve(goodsApi.onConsume, ({ id }, caller) => {
  const request = requestWith(caller, id)
  if (!isHeldBy(caller.account, request) || request.use !== uses.inUse) throw new Refusal('该物品已消耗')
  Object.assign(request, { use: uses.consumed, updated: now() })
  notify(caller, caller.account)
})

countBy('goodSCount', (caller, orgId) => Object.values(waitingGoods(caller, orgId)).reduce((sum, count) => sum + count, 0))
countWaiting('goodsApplyCount', (caller, orgId) => {
  const requests = requestsIn(caller).filter(({ goods }) => goods.orgId === orgId)
  return requests.filter(({ loan, steps }) => !loan && turnOf(steps)?.approver === caller.account).length
})
