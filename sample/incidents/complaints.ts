/** Complaints about colleagues, which only the complainant and an inspector of the company know of */
import type { ComplaintRecord } from '../../src/api/compApi.ts'
import { compApi } from '../../src/api/index.ts'
import { found, nextId, numberFrom, same } from '../common.ts'
import { minutesAgo, now, on } from '../dates.ts'
import { openWith, viewer } from '../examples.ts'
import { accountOfEmployee, seatIn } from '../organisation.ts'
import { accounts, personOf, profileOf, wordsFor, worksFor, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { currentCompany } from '../shell/store.ts'
import { perWorld } from '../worlds.ts'

/**
 * One complaint as it is kept. How far the inspector has come is no field here, since stateOf
 * works it out from the filing time on each request.
 */
interface Complaint {
  id: number
  orgId: number
  by: Account
  against: Account[]
  reason: string
  photos: string[]
  filed: string
  /** 1 satisfied, 2 not */
  verdict?: 1 | 2
  comment?: string
}

/**
 * The seeds are built with id 0, so numberFrom has to tell them apart before a lookup by id can
 * work. addComp pushes to this list, and updateComp changes its entries in place.
 */
const complaintsIn = perWorld((): Complaint[] => {
  const complaint = (by: Account, against: Account[], days: number, reason: string, icon: string): Complaint => ({
    id: 0,
    orgId: 12,
    by,
    against,
    reason,
    photos: [photoOf(icon)],
    filed: on(-days, '20:15'),
  })
  return numberFrom(5401, [
    complaint('caretaker', ['guard'], 4, '夜班多次在监控室睡觉，业主打电话无人接听。', 'moon-stars'),
    {
      ...complaint('caretaker', ['repairer'], 50, '维修时向业主私下收取材料费，没有开票。', 'receipt'),
      verdict: 1 as const,
    },
    complaint('head', ['manager'], 6, '采购清单与到货数量不符。', 'package'),
  ])
})

/** Nobody at work here may read a complaint. So an inspector answers it by the clock: the first word comes after a minute. */
function stateOf({ filed }: Complaint): 1 | 2 | 3 {
  // Times are compared as text, so both sides must share a format that sorts by time. A complaint
  // filed 90 seconds ago is past this limit but not the next one and gets 2; the seeds, days old,
  // get 3.
  if (filed > minutesAgo(1)) return 1
  return filed > minutesAgo(2) ? 2 : 3
}
/**
 * The first stands in the answer from state 2 on, the second joins it at state 3.
 */
const words = ['已收到，正在向相关人员和业主核实。', '经核实情况属实，已约谈当事人并责令整改。']

function complaintFor(complaint: Complaint): ComplaintRecord {
  const { orgId, against } = complaint
  // Names, departments and posts are all joined from this list, so the nth part of each text
  // belongs to the same person.
  const accused = against.map((account) => wordsFor(account, orgId))
  const complainant = wordsFor(complaint.by, orgId)
  // Read once, so that the state and the handlers' words in one answer agree even if a minute runs
  // out meanwhile.
  const state = stateOf(complaint)
  return {
    id: complaint.id,
    comp_type: 1,
    comp_type_name: '检举揭发',
    user_name: complainant.name,
    comp_init_dept_name: complainant.department,
    comp_init_post_name: complainant.post,
    comp_cover_name: accused.map(({ name }) => name).join('、'),
    comp_cover_dept_name: accused.map(({ department }) => department).join('、'),
    comp_cover_post_name: accused.map(({ post }) => post).join('、'),
    comp_reason: complaint.reason,
    comp_images: complaint.photos,
    begin_time: complaint.filed,
    comp_handler_state: state,
    ...(state > 1 && { one_handler_name: '周敏', one_handler_result: words[0] }),
    ...(state > 2 && { two_handler_name: '郑立新', tow_handler_result: words[1] }),
    handlerList: { dept_name: '监察部', post_name: '监察专员' },
    comp_final_result: complaint.verdict ?? 0,
    comp_final_result_msg: complaint.comment,
  }
}

/**
 * Listing and rating both go through here, so nobody reaches another's complaint by its id. The
 * newest comes first, and of two filed at the same time the one with the higher id.
 */
const ownOf = (caller: Caller) =>
  complaintsIn(caller)
    .filter(({ by }) => by === caller.account)
    .toSorted((one, other) => other.filed.localeCompare(one.filed) || other.id - one.id)

serve(compApi.getComp, ({ id, org_id, pageIndex }, caller) => {
  // A company or an id that is left out does not narrow the list.
  const meant = ownOf(caller).filter((complaint) => (!org_id || same(complaint.orgId, org_id)) && (!id || same(complaint.id, id)))
  return pageOf(meant.map(complaintFor), pageIndex)
})

serve(compApi.getEmployeeInfo, ({ org_id }, { account }) => ({ employeeId: seatIn(account, org_id).employeeId }))
serve(compApi.getEmployee, ({ org_id, searchData }, caller) => {
  const colleagues = accounts.filter((account) => account !== caller.account && worksFor(caller, account, org_id))
  return {
    datalist: colleagues
      .filter((account) => !searchData || personOf(account).name.includes(searchData))
      .map((account) => {
        const { name, department, post } = wordsFor(account, org_id)
        const { portrait, tel } = profileOf(caller, account)
        return {
          employee_id: seatIn(account, org_id).employeeId,
          employee_name: name,
          employee_dept_name: department,
          employee_post_name: post,
          employee_mobile: tel,
          user_head_portrait: portrait,
        }
      }),
  }
})

serve(compApi.addComp, ({ comp_init_id, comp_cover, comp_reason, comp_images }, caller) => {
  // The form names the complainant by employee id, which must lead back to the account that sends
  // it.
  if (accountOfEmployee(comp_init_id) !== caller.account) throw new Refusal('请登录')
  // Employee ids stand in one text, so "7,9" gives two accounts in that order.
  const against = comp_cover.split(',').map((id) => found(accountOfEmployee(id)))
  complaintsIn(caller).push({
    id: nextId(),
    orgId: currentCompany(caller),
    by: caller.account,
    against,
    reason: comp_reason,
    photos: comp_images.split(','),
    filed: now(),
  })
})

serve(compApi.updateComp, (answer, caller) => {
  const complaint = found(ownOf(caller).find(({ id }) => same(id, answer.id)))
  if (stateOf(complaint) !== 3) throw new Refusal('投诉尚未处理完毕')
  // A verdict is 1 or 2, both truthy, so a stored one blocks a second rating.
  if (complaint.verdict) throw new Refusal('您已评价过处理结果')
  complaint.verdict = answer.comp_final_result
  // Words that come with a satisfied verdict are dropped.
  if (answer.comp_final_result === 2) complaint.comment = answer.comp_final_result_msg
})

// This runs while the module loads, so the head needs at least one seeded complaint, or reading
// its id throws.
openWith({ 'pages/complaint/detailcomplaint': { id: ownOf(viewer('head'))[0].id } })
