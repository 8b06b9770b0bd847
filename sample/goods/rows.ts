/** The goods and requests of the store, as the app reads them. */
import type { OlderGoodsRequest } from '../../src/api/accessApi.ts'
import type { GoodsRecord, GoodsRequest, GoodsStep } from '../../src/api/goodsApi.ts'
import { turnOf, type Step } from '../approvals.ts'
import { bookingWith } from '../finance/store.ts'
import { markOf } from '../marks.ts'
import { companyOf, personOf, postIn, profileOf, projectOf, type Account } from '../people.ts'
import type { Caller } from '../serve.ts'
import type { Visitor } from '../worlds.ts'
import { freeOf, keeperOf, kindOf, requestsIn, subTypes, uses, type Goods, type Request } from './store.ts'

const nameOf = (account: Account) => personOf(account).name

const wordsOf = (visitor: Visitor, goods: Goods) => ({
  articles_name: goods.name,
  articles_type: kindOf(goods),
  articles_type2: goods.type,
  type2_name: subTypes.find(({ id }) => id === goods.type)!.name,
  articles_model: goods.model,
  articles_price: goods.price,
  articles_image: goods.photo,
  owner_id: personOf(keeperOf(visitor, goods)).id,
  owner_name: nameOf(keeperOf(visitor, goods)),
  org_id: goods.orgId,
  pro_id: goods.projectId ?? null,
  proName: projectOf(goods.projectId)?.name ?? companyOf(goods.orgId)!.orgName,
  financial_id: goods.bookingId ?? null,
})

export function goodsRow(visitor: Visitor, goods: Goods): GoodsRecord {
  const { id, quantity, state, stocked, bookingId, handOver } = goods
  const person = handOver?.from ?? keeperOf(visitor, goods)
  const booking = bookingWith(visitor, bookingId)
  return {
    id,
    ...wordsOf(visitor, goods),
    articles_quantity: quantity,
    articles_state: state,
    user_id: personOf(person).id,
    user_name: nameOf(person),
    begin_time: stocked,
    begin_times: stocked,
    update_time: handOver?.time ?? stocked,
    transfer_reason: handOver?.reason,
    financial_code: booking?.code,
    financial_pay_type: booking?.way,
    transfer: freeOf(visitor, goods) > 0 ? 1 : 0,
    article_ids: String(id),
    dot: state === 6 ? 1 : 0,
    use_record: usesOf(visitor, goods),
  }
}

export const usesOf = (visitor: Visitor, goods: Goods) =>
  requestsIn(visitor)
    .filter((request) => request.goods === goods && request.state > 5 && request.use !== uses.issued && !request.loan)
    .toSorted((one, other) => one.filed.localeCompare(other.filed))
    .map(({ applicant, filed, reason }) => ({ begin_time: filed, sq_name: nameOf(applicant), articles_reason: reason }))

const stepWords = ['待审批', '已通过', '已拒绝']

const stepRow = (visitor: Visitor, orgId: number, { approver, state, time, opinion }: Step): GoodsStep => ({
  assessor_name: nameOf(approver),
  assessor_image: profileOf(visitor, approver).portrait,
  assessor_department: postIn(approver, orgId).department,
  assessor_post: postIn(approver, orgId).post,
  assessor_state: state,
  assessor_state_name: stepWords[state],
  assessor_text: opinion,
  begin_time: time,
  update_time: time,
})

export function requestRow(caller: Caller, request: Request): GoodsRequest & { pid: number } {
  const { id, goods, applicant, quantity, reason, note, filed, updated, state, use, scrapping, loan, holder, steps, earlier } =
    request
  const { department, post } = postIn(applicant, goods.orgId)
  const isAsked = loan?.state === 'asked' && holder === caller.account
  const isUnread = markOf(caller, request) !== null
  return {
    id,
    pid: goods.id,
    ...wordsOf(caller, goods),
    articles_quantity: goods.quantity,
    request_quantity: quantity,
    articles_state: state,
    articles_state2: use ? String(use) : null,
    user_id: personOf(applicant).id,
    user_name: nameOf(applicant),
    department,
    post,
    articles_reason: reason,
    shenQingReason: scrapping?.reason ?? note ?? reason,
    begin_time: filed,
    begin_times: filed,
    update_time: updated,
    last_time: updated,
    dot: isAsked || isUnread ? 1 : 0,
    sf_sf_state: use === uses.inUse ? 2 : 1,
    status: request.forDuty ? 0 : null,
    shenPiRecordList: [...earlier, ...steps].map((step) => stepRow(caller, goods.orgId, step)),
    ...(scrapping && {
      articles_bad_type: scrapping.type,
      articles_bad_reason: scrapping.reason,
      articles_bad_image: scrapping.pictures,
      articles_bad_quantity: quantity,
      the_compensation_payable: scrapping.compensation,
    }),
    ...(loan && {
      apply_borrower_name: nameOf(applicant),
      borrow_time: filed,
      borrow_day: loan.days,
      borrow_content: reason,
      borrowReason: reason,
      borrowContact: profileOf(caller, applicant).tel,
      return_state: { asked: null, refused: null, lent: 0, returned: 1 }[loan.state],
    }),
  }
}

/** A request as its superiors get it: with the day of what they are asked about */
export const approvalRow = (caller: Caller, request: Request): GoodsRequest => ({
  ...requestRow(caller, request),
  begin_time: request.asked,
  begin_times: request.asked,
  // Who is to keep them, where the user has named somebody else
  ...(request.use === uses.returning && request.receiver && { owner_name: nameOf(request.receiver) }),
})

/** A request as the older screens get it */
export function olderRequestRow(caller: Caller, request: Request): OlderGoodsRequest {
  const { goods, applicant, steps, earlier } = request
  const turn = turnOf(steps)?.approver
  return {
    ...requestRow(caller, request),
    userImage: profileOf(caller, applicant).portrait,
    org_name: companyOf(goods.orgId)!.orgName,
    shenPiRecord: [...earlier, ...steps]
      .filter(({ state }) => state)
      .map(({ approver, state, time, opinion }) => ({
        sprName: nameOf(approver),
        sprImage: profileOf(caller, approver).portrait,
        assessor_state: state,
        assessor_text: opinion,
        begin_time: time,
      })),
    checkInfo: turn && { userName: nameOf(turn), userHeadPortrait: profileOf(caller, turn).portrait },
    shiFouKeShenPi: turn === caller.account ? 1 : 0,
  }
}
