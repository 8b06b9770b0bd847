/*
 * Answers the calls about notices: lists, one notice in full, changes, the trees to choose
 * receivers from, and what must be read first. Notices live in the store, which also tells their
 * state, their receivers and who may change them. Opening a notice adds the account to its readBy,
 * and the unread counter and the urgent list both draw on that. A change first passes ownNotice,
 * then a check of the state, and tell comes after it.
 */
import { meterApi, noticeApi } from '../../src/api/index.ts'
import type { NoticeBuilding, NoticeForm, NoticeRow } from '../../src/api/noticeApi.ts'
import type { BuildingNode, ChoiceNode, Id } from '../../src/api/types.ts'
import { found, same } from '../common.ts'
import { countBy, countFor } from '../counters.ts'
import { now } from '../dates.ts'
import { read, requiredOf } from '../documents/rules.ts'
import { buildingsOf, rooms } from '../estates.ts'
import { owedFees } from '../fees/store.ts'
import { departmentsAt, postsAt, projectsOf } from '../organisation.ts'
import { accountOf, accounts, companyOf, personOf } from '../people.ts'
import { pageOf, Refusal, serve, serveOpenly, type Caller } from '../serve.ts'
import type { Visitor } from '../worlds.ts'
import { isUnread, mayChange, noticesIn, publish, reaches, receivedBy, stateOf, tell, type Notice, type Range } from './store.ts'

// Lists

const categories: { id: number; name: string; below: Record<number, string> }[] = [
  { id: 2, name: '公司通知', below: { 21: '人事行政', 22: '安全生产' } },
  { id: 3, name: '小区公告', below: { 31: '停水停电', 32: '环境秩序' } },
]
/**
 * Looks the id up under each main category in turn: 32 is missing below 2 and found below 3, which
 * gives 环境秩序. An unknown id gives an empty name.
 */
const categoryName = (id: number) => categories.map(({ below }) => below[id]).find(Boolean) ?? ''

/**
 * A notice without a sender comes from the platform.
 */
const senderOf = ({ sender }: Notice) => (sender ? personOf(sender).name : 'Tavelin平台')
const typeOf = ({ isUrgent }: Notice) => (isUrgent ? 2 : 1)

function rowFor(caller: Caller, notice: Notice): NoticeRow {
  const state = stateOf(notice)
  // Combined with the state below, this decides which buttons a row offers: revoking and voiding
  // while the notice is in force, recovering once it is revoked, unless it has been voided as
  // well.
  const mayDecide = mayChange(caller, notice)
  return {
    id: notice.id,
    notice_name: notice.name,
    notice_content: notice.content,
    notice_type: notice.sender ? typeOf(notice) : 'Tavelin平台',
    state,
    begin_time: notice.begins,
    forwardObject: notice.unit,
    org_logo: companyOf(notice.orgId)!.orgLogo,
    num: notice.readBy.size,
    dot: isUnread(notice, caller.account),
    revocation: mayDecide && state === '有效期内',
    recover: mayDecide && !!notice.revoked && !notice.voided,
    cancellation: mayDecide && state === '有效期内',
  }
}

/** 2 what the caller has received, 5 what the company has published, 4 what the caller has */
function listFor(caller: Caller, type: number, orgId: Id): Notice[] {
  if (type === 2) return receivedBy(caller, caller.account, orgId)
  // Asking for a sender keeps the platform's notices out of both company lists. They can only come
  // in through receivedBy.
  const ofCompany = noticesIn(caller).filter((notice) => same(notice.orgId, orgId) && notice.sender)
  // The caller's own list also shows what has not begun yet and what is revoked.
  if (type === 4) return ofCompany.filter(({ sender }) => sender === caller.account)
  // Times are texts with the year first, so comparing them as texts puts them in order of time.
  // Revoked notices stay visible to those who may change them, as they could not be recovered from
  // this list otherwise.
  return ofCompany.filter((notice) => notice.begins <= now() && (!notice.revoked || mayChange(caller, notice)))
}

/**
 * 待发布 has no code, so such notices appear only when the query names no status.
 */
const stateCodes: Record<string, number> = { 有效期内: 1, 已失效: 3, 已作废: 4 }

// Both days of the period count. With time1 and time2 on 2024-05-20, a notice of 2024-05-20 16:00
// passes, because the longer text sorts after the bare day and is cut to ten characters for the
// upper limit. A missing or empty time2 becomes '9999', which sorts after the dates in use. The
// filters return new arrays, so sorting leaves the stored order alone.
serve(noticeApi.getDraloOaNoticeListPageByCondition, (query, caller) =>
  pageOf(
    listFor(caller, query.type, query.org_id)
      .filter(({ name }) => name.includes(query.notice_name ?? ''))
      .filter((notice) => query.status == null || stateCodes[stateOf(notice)] === query.status)
      .filter(({ begins }) => begins >= (query.time1 ?? '') && begins.slice(0, 10) <= (query.time2 || '9999'))
      .sort((one, other) => other.begins.localeCompare(one.begins))
      .map((notice) => rowFor(caller, notice)),
    query.pageIndex,
  ),
)
// Counts over the same receivedBy list that type 2 shows, so the number agrees with the dots
// there.
countBy(
  'noticeTotal',
  (caller, orgId) => receivedBy(caller, caller.account, orgId).filter((notice) => isUnread(notice, caller.account)).length,
)
// No caller exists on this open call, so one is built from user_id before the shared counter is
// asked.
serveOpenly(noticeApi.getEmployeeAppRemindIndexInfo, ({ user_id, org_id }, visitor) => {
  const account = accountOf(user_id)!
  return { noticeCount: countFor({ ...visitor, account, person: personOf(account), uuid: '' }, Number(org_id), 'noticeTotal') }
})

// One notice

const noticeOf = (visitor: Visitor, id: unknown) => found(noticesIn(visitor).find((notice) => same(notice.id, id)))

/** Owners and business tenants are counted by their rooms. */
function countReceivers(visitor: Visitor, notice: Notice): number {
  // Scope 1 is staff, where accounts are counted instead of rooms.
  const { scope, levels } = notice.range
  if (scope === 1) return accounts.filter((account) => reaches(visitor, notice, account)).length
  // For owners the first level holds project ids, and the next three hold names of district, tower
  // and unit.
  const [projects = [], ...names] = levels
  // A level with nothing chosen lets every room through. Levels [[101], [], ['3'], []] count the
  // rooms of tower 3 in all districts of project 101. Without a project the count is 0.
  return rooms.filter(
    ({ projectId, district, tower, unit }) =>
      projects.some((id) => same(id, projectId)) &&
      [district, tower, unit].every((name, level) => !names[level]?.length || names[level].includes(name)),
  ).length
}

/**
 * readBy is a set, so opening a notice again does not raise the number of readers.
 */
function see(caller: Caller, id: unknown) {
  noticeOf(caller, id).readBy.add(caller.account)
}

serve(noticeApi.getDraloOaNoticeById, ({ id, org_id }, caller) => {
  const notice = noticeOf(caller, id)
  // What the platform tells is marked by a call of its own, and whoever edits a notice has not received it.
  if (notice.sender && org_id) see(caller, id)
  // Put together after the mark above, so the number of readers already includes a caller who has
  // just been added. Photos are joined by '@', the same sign at which contentOf splits them.
  return {
    id: notice.id,
    notice_name: notice.name,
    notice_content: notice.content,
    notice_image: notice.photos.join('@') || null,
    notice_type: typeOf(notice),
    notice_leveltype_name: categoryName(notice.category),
    notice_scope: notice.range.scope,
    receive_person: countReceivers(caller, notice),
    notice_readnumber: notice.readBy.size,
    state: stateOf(notice),
    begin_time: notice.begins,
    notice_release_time: notice.begins,
    notice_invalid_time: notice.ends,
    notice_website_display: notice.website,
    forwardObject: notice.unit,
    user_name: senderOf(notice),
    number: notice.readBy.size,
  }
})
// Both calls do the same, and repeating them changes nothing.
serve(noticeApi.seeNotice, ({ id }, caller) => see(caller, id))
serve(noticeApi.addptRecord, ({ id }, caller) => see(caller, id))

// Changes

function ownNotice(caller: Caller, id: unknown): Notice {
  // This is the stored object itself, so what the handlers set on it is kept without saving it
  // again.
  const notice = noticeOf(caller, id)
  if (!mayChange(caller, notice)) throw new Refusal('只有发布人及其上级可以操作')
  return notice
}

/**
 * Turns the many fields of a form into one list of levels, from the widest to the narrowest. Scope
 * 1 takes staff, 2 owners, 3 tenants, and it must be one of these. Scope 2 with only project 101
 * chosen gives [[101], [], [], []].
 */
function rangeOf(form: Partial<NoticeForm>): Range {
  const staff = [form.notice_staff_org_id, form.notice_staff_department_id, form.notice_staff_post_id]
  const owners = [
    form.notice_owner_project_id,
    form.notice_owner_areanumber,
    form.notice_owner_floornumber,
    form.notice_owner_unitnumber,
  ]
  const tenants = [form.notice_format_project_id, form.notice_format_room_id]
  const scope = form.notice_scope!
  return { scope, levels: [staff, owners, tenants][scope - 1]!.map((ids) => ids ?? []) }
}

/** What a form says. Where it edits a notice, it leaves out what was not chosen anew. */
const contentOf = (form: Partial<NoticeForm>) => ({
  name: form.notice_name!,
  content: form.notice_content ?? '',
  photos: form.notice_image?.split('@') ?? [],
  isUrgent: Number(form.notice_type) === 2,
  ...(form.notice_type_id && { category: Number(form.notice_type_id) }),
  unit: form.forwardObject ?? null,
  begins: form.notice_release_time ?? now(),
  ends: form.notice_invalid_time ?? null,
  website: form.notice_website_display ?? 2,
})

serve(noticeApi.addDraloOaNotice, (form, caller) => {
  const range = rangeOf(form)
  // Only the widest level must be filled. Empty ones below it mean no further limit.
  if (!range.levels[0]!.length) throw new Refusal('请选择通知范围')
  publish(caller, { orgId: Number(form.org_id), sender: caller.account, ...contentOf(form), range })
})
serve(noticeApi.updateDraloOaNoticeById, (change, caller) => {
  const notice = ownNotice(caller, change.id)
  // Type 2 voids a notice in force. Anything else is an edit, open only until the notice is
  // published.
  if (change.updateType === 2) {
    if (stateOf(notice) !== '有效期内') throw new Refusal('该通知已不在有效期内')
    // The reason also serves as the flag: other code here tests voided for truth.
    notice.voided = change.notice_cancel_content
  } else {
    if (stateOf(notice) !== '待发布') throw new Refusal('该通知已发布，不能再修改')
    // contentOf leaves the category key out when none was chosen, so the old category survives the
    // assignment.
    Object.assign(notice, contentOf(change))
    // A form without a first level keeps the old range.
    if (rangeOf(change).levels[0]!.length) notice.range = rangeOf(change)
  }
  tell(caller, notice)
  return { msg: '操作成功' }
})
serve(noticeApi.revocation, ({ id, state, repeal_remark }, caller) => {
  const notice = ownNotice(caller, id)
  // State 0 recovers, other values revoke. Recovering what is not revoked compares true with true,
  // and revoking what is already revoked compares false with false, so both are refused. This
  // catches a page that shows an outdated state.
  if (notice.voided || !notice.revoked === (state === 0)) throw new Refusal('该通知的状态已变化，请刷新后再试')
  // Holds the remark while revoked, and clearing it recovers the notice.
  notice.revoked = state ? repeal_remark : undefined
  tell(caller, notice)
  return { msg: state ? '撤销成功' : '恢复成功' }
})
serve(noticeApi.deleteDraloOaNoticeById, ({ id }, caller) => {
  const notice = ownNotice(caller, id)
  if (stateOf(notice) !== '待发布') throw new Refusal('该通知已发布，不能再删除')
  const all = noticesIn(caller)
  // The notice was found in this same list, so indexOf cannot give -1, with which splice would
  // remove the last notice instead. The list is changed in place because it is the one the world
  // keeps.
  all.splice(all.indexOf(notice), 1)
})

// Whom a notice may be for

serve(noticeApi.getDraloTypeTreeFormation, () => ({
  datalist: categories.map(({ id, name, below }) => ({
    id,
    notice_leveltype_name: name,
    typetwo: Object.entries(below).map(([id, name]) => ({ id: Number(id), notice_leveltype_name: name })),
  })),
}))

const node = (id: Id, nam: string, lower: ChoiceNode[] = []): ChoiceNode => ({ id, nam, choose: false, lower })

serve(noticeApi.getStaffTreeFormation, ({ org_id }) => {
  // The head office stands first as a place without a project id, so its departments are listed
  // along with those of the projects.
  const places = [{ project_id: undefined, project_name: '总公司' }, ...projectsOf(org_id)]
  const departments = places.flatMap(({ project_id, project_name }) =>
    departmentsAt({ org_id, project_id }).map(({ dept_id, dept_name }) =>
      node(
        dept_id,
        `${project_name}-${dept_name}`,
        postsAt({ dept_id }).map(({ post_id, post_name }) => node(post_id, post_name)),
      ),
    ),
  )
  // Company, department and post are the three levels rangeOf expects for staff.
  return { datalist: [node(org_id, companyOf(org_id)!.orgName, departments)] }
})

/** Buildings down to their units */
const building = ({ buildDistrictCode, childList }: BuildingNode, depth = 3): NoticeBuilding => ({
  yName: buildDistrictCode!,
  choose: false,
  lou: depth > 1 ? childList!.map((below) => building(below, depth - 1)) : [],
})

const owes = (visitor: Visitor, roomId: unknown) => owedFees(visitor, 'property', roomId).some(({ state }) => state === 'arrears')

/** Leaves out what holds no room in arrears. */
const inArrears = (visitor: Visitor, nodes: BuildingNode[]): BuildingNode[] =>
  nodes.flatMap((one) => {
    // A node without children is taken for a room. flatMap drops the empty arrays, so rooms that
    // owe nothing vanish.
    if (!one.childList?.length) return owes(visitor, one.buildId) ? one : []
    const childList = inArrears(visitor, one.childList)
    // A copy carries the shortened list, so the tree from buildingsOf stays whole for other
    // callers.
    return childList.length ? { ...one, childList } : []
  })

serve(noticeApi.getDraloOaBuild, ({ org_id, arrears }, caller) => ({
  datalist: projectsOf(org_id).map(({ project_id, project_name }) => {
    const buildings = buildingsOf(project_id)
    // Rooms must be sifted before building() cuts the tree off at the units, as arrears are only
    // known by room.
    const concerned = arrears ? inArrears(caller, buildings) : buildings
    // The arrow matters: given directly to map, building would take the index for its depth, and
    // the first node would lose everything below it.
    return { project_id, yName: project_name, choose: false, lou: concerned.map((one) => building(one)) }
  }),
}))

// What people must read before they go on: urgent notices, and regulations

serve(meterApi.Notification, ({ org_id }, caller) => {
  // A notice drops out of this list once addSeeRecord has put the caller into its readBy.
  const urgent = receivedBy(caller, caller.account, org_id).filter(
    (notice) => notice.isUrgent && isUnread(notice, caller.account),
  )
  return {
    cdoList: [
      ...urgent.map(({ id, name, begins, content }) => ({
        id,
        type: 1,
        name,
        begin_time: begins,
        org_name: companyOf(org_id)!.orgName,
        content,
        popUp: true,
      })),
      ...requiredOf(caller, org_id),
    ],
  }
})
serve(meterApi.addSeeRecord, ({ pid, type }, caller) => {
  // Type 1 is what the list above gives to urgent notices. Other types go to the records of the
  // regulations.
  if (Number(type) === 1) see(caller, pid)
  else read(caller, pid)
})
