/** Work records, and work reports: the same records as superiors see them. */
import { organizationApi, workflowApi } from '../../src/api/index.ts'
import type { WorkRecordForm } from '../../src/api/organizationApi.ts'
import type { PersonalReport, ReportingPerson, WorkReport, WorkReportReply, WorkReportRow } from '../../src/api/workflowApi.ts'
import { found, same } from '../common.ts'
import { countBy } from '../counters.ts'
import { markOf, unmark } from '../marks.ts'
import { seatIn } from '../organisation.ts'
import { partnerWith } from '../partners.ts'
import { accountOf, accounts, personOf, postIn, profileOf, projectOf, superiorsOf, wordsFor, type Account } from '../people.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { lotOf, spaceOf } from './estates.ts'
import { concerns, instruct, publicityIn, putOnRecord, recordsIn, reply, type Served, type WorkRecord } from './store.ts'

/**
 * Looks only among records that concern the caller as worker, reader or superior. A record of
 * strangers is therefore treated just like an id that does not exist.
 */
const recordOf = (caller: Caller, id: unknown) =>
  found(recordsIn(caller).find((record) => same(record.id, id) && [1, 2, 3].some((scope) => concerns(record, caller, scope))))

/** Whether the first superior has read what was reported to them */
function isRead(caller: Caller, record: WorkRecord): boolean {
  const [first] = record.readers
  // A mark stands for something unread, so null means read. The mark looked up is that of the
  // first reader, not of the caller, which is why the account is swapped. Without a superior the
  // record never counts as read.
  return record.isReported && first !== undefined && markOf({ ...caller, account: first }, record) === null
}

/**
 * Conditions that fail leave false, and a record without an offer leaves undefined. The filter at
 * the end drops both, so the labels keep the order written here.
 */
function labelsOf(caller: Caller, record: WorkRecord): string[] {
  const { isReported, readers, instructions, offer } = record
  // The offer has to be in the list still. Once it is taken out of `publicityIn`, the record loses
  // its label although it keeps the reference.
  const isOffered = offer && publicityIn(caller).includes(offer)
  return [
    isReported && '已汇报',
    isRead(caller, record) && '已阅',
    instructions.length > 0 && '已批示',
    readers.length > 1 && '已上报',
    instructions.some(({ replies }) => replies.length) && '回复',
    isOffered && (offer.period ? '已公示' : '已申请公示'),
  ].filter((label) => label !== false && label !== undefined)
}

/**
 * Gives 1 or 0, which the pages get as dots and `isUnread` uses as a condition.
 */
const hasMark = (caller: Caller, about: object) => Number(markOf(caller, about) !== null)

/** The number 0 offers no instruction, the text "0" says that there is one of the caller's. */
function repeatFor(caller: Caller, { readers, instructions }: WorkRecord): number | string {
  // Someone who is no reader gets 0, a reader who has not written yet gets 1, and a reader who has
  // gets the text. Turning the text into a number would merge the first and last cases.
  if (!readers.includes(caller.account)) return 0
  return instructions.some(({ by }) => by === caller.account) ? '0' : 1
}

// Records

serve(organizationApi.getlistData, ({ type, org_id, pageIndex, pageSize, record_name }, caller) => {
  // `type` is the scope that `concerns` expects: 1 own, 2 as reader, 3 any subordinate's. A
  // missing search text becomes empty and matches each name.
  const records = recordsIn(caller)
    .filter((record) => same(record.orgId, org_id) && concerns(record, caller, type))
    .filter(({ name }) => name.includes(record_name ?? ''))
  // Cuts out the page first, so that labels and marks are looked up only for the rows that are
  // sent.
  const page = pageOf(records, pageIndex, pageSize)
  return {
    ...page,
    datalist: page.datalist.map((record) => {
      const { name, company, project, department, post } = wordsFor(record.worker, record.orgId)
      return {
        id: record.id,
        record_name: record.name,
        record_work_recordtype: record.kind,
        read: Number(isRead(caller, record)),
        user_name: name,
        orgName: company,
        proName: project,
        depa_name: department,
        post_name: post,
        record_work_content: record.content,
        work_position_text: record.place,
        labelList: labelsOf(caller, record),
        record_complete_time: record.completed.slice(0, 16),
      }
    }),
  }
})

/**
 * Returns a function for `replies.map`. `pid` is the id of the instruction, by which the `reply`
 * handler finds it again when the page answers.
 */
function replyFace(caller: Caller, record: WorkRecord, pid: number) {
  return ({ by, to, time, text }: WorkRecord['instructions'][0]['replies'][0]): WorkReportReply => ({
    pid,
    work_id: record.id,
    user_id: personOf(by).id,
    user_name: personOf(by).name,
    user_img: profileOf(caller, by).portrait,
    by_user_id: personOf(to).id,
    by_user_name: personOf(to).name,
    begin_times: time,
    content: text,
  })
}

// Showing a record does not clear its mark. The id of the mark goes out as `redDotId`. `served`
// falls back to an empty object, so a record that served nobody gives undefined fields instead of
// failing.
serve([organizationApi.getdetailsData, workflowApi.checkMessage], ({ id }, caller): WorkReport => {
  const record = recordOf(caller, id)
  const { worker, orgId, served = {} } = record
  const { name, company, project, department, post } = wordsFor(worker, orgId)
  const who = { org_name: company, depa_name: department, post_name: post, user_name: name }
  // Asks about the superiors of the caller, not of the worker: it tells whether there is anybody
  // to whom the caller could pass the record on.
  const goesOn = superiorsOf(caller, caller.account, orgId).length > 0
  return {
    ...who,
    report_user: { ...who, project_name: project },
    id: record.id,
    user_id: personOf(worker).id,
    record_name: record.name,
    record_work_recordtype: record.kind,
    record_work_recordtype_id: record.sourceId,
    begin_time: record.recorded,
    record_complete_time: record.completed.slice(0, 16),
    work_position_text: record.place,
    record_work_content: record.content,
    record_images: record.photos.join(','),
    labelList: labelsOf(caller, record),
    instructionsList: record.instructions.map((instruction) => {
      // Describes the instructing person by their place in the company of the record.
      const by = wordsFor(instruction.by, orgId)
      return {
        id: instruction.id,
        workrecord_id: record.id,
        instructions_user_id: personOf(instruction.by).id,
        instructions_user_name: by.name,
        head_portrait: profileOf(caller, instruction.by).portrait,
        instructions_time: instruction.time,
        dept_name: by.department,
        post_name: by.post,
        instructions_status: 1,
        instructions_conten: instruction.text,
        replyList: instruction.replies.map(replyFace(caller, record, instruction.id)),
      }
    }),
    repeat: repeatFor(caller, record),
    report: Number(goesOn),
    instructions: goesOn,
    dot: hasMark(caller, record),
    redDotId: markOf(caller, record),
    outsourcing_unit_name: served.partner,
    project_name: projectOf(record.projectId)?.name,
    record_owner_areacode: served.room?.district,
    record_owner_buildcode: served.room?.tower,
    record_owner_unitcode: served.room?.unit,
    record_owner_housecode: served.room?.code,
    parking_lot_name: served.space?.lot,
    ps_number: served.space?.number,
    record_vehicle_vehiclecode: served.plate,
    record_person_name: served.person,
    record_person_number: served.tel,
  }
})

/**
 * A room counts only if district, tower, unit and code are all filled in; with one missing, it is
 * left out. A parking space depends on its own id alone, and a lot or space that is not found
 * becomes an empty text.
 */
function servedBy(form: WorkRecordForm): Served {
  const { record_owner_areacode: district, record_owner_buildcode: tower, record_owner_unitcode: unit } = form
  const { record_owner_housecode: code, record_park_lot, record_park_park } = form
  return {
    partner: partnerWith(form.record_outsourcing_ubit)?.name,
    room: district && tower && unit && code ? { district, tower, unit, code } : undefined,
    space: record_park_park ? { lot: lotOf(record_park_lot) ?? '', number: spaceOf(record_park_park) ?? '' } : undefined,
    plate: form.record_vehicle_vehiclecode || undefined,
    person: form.record_person_name ?? undefined,
    tel: form.record_person_number ?? undefined,
  }
}

serve(organizationApi.getorganizationData, (form, caller) => {
  if (!form.record_name || !form.work_position_text || !form.record_work_content) throw new Refusal('工作记录填写不完整')
  // Goes through `Number` because the text "0" would count as true by itself.
  if (Number(form.record_publicity_is) && !form.record_images) throw new Refusal('上传照片后方可公示')
  // An empty project gives 0 and then undefined, in which case `putOnRecord` makes no offer to
  // owners. Splitting an empty text gives one empty entry, so the filter is needed to get an empty
  // list of photos.
  const record = {
    orgId: Number(form.org_id),
    projectId: Number(form.project_id) || undefined,
    worker: caller.account,
    kind: 0,
    name: form.record_name,
    place: form.work_position_text,
    content: form.record_work_content,
    photos: form.record_images.split(',').filter(Boolean),
    completed: form.record_complete_time,
    served: servedBy(form),
    isReported: Number(form.record_publicity_is2) === 1,
  }
  // The whole form is passed as the wish, because it also holds the two civilization fields. Only
  // the publicity field has another name there and is added under it.
  putOnRecord(caller, record, { ...form, publicity: form.record_publicity_is })
})

/** 55 is never shown to owners, and 69 asks how they were reminded. Only one project has gardens. */
const kinds: Record<number, string> = { 51: '保洁', 52: '维修', 53: '秩序维护', 54: '绿化', 55: '内部事务', 69: '催缴物业费' }
// The keys come back as texts, hence `Number(id)`. Kind 54 is left out for projects other than
// 101.
serve(organizationApi.getclassificationData, ({ project_id }) => ({
  datalist: Object.entries(kinds).flatMap(([id, type_name]) =>
    Number(id) === 54 && !same(project_id, 101) ? [] : { id: Number(id), type_name },
  ),
}))
serve(organizationApi.getUserCompanyPermission, () => ({ canViewProjects: true }))

// Reports

/** Unread reports, and replies to the caller's instructions */
const isUnread = (caller: Caller, record: WorkRecord) => hasMark(caller, record) || hasMark(caller, record.instructions)

/**
 * Unlike the list of records, this leaves out what was not reported, even for the worker who wrote
 * it.
 */
const reportsIn = (caller: Caller, orgId: unknown, scope: number) =>
  recordsIn(caller).filter((record) => record.isReported && same(record.orgId, orgId) && concerns(record, caller, scope))

/**
 * The two dots come from marks on two objects: the record itself for an unread report, its array
 * of instructions for unread instructions or replies.
 */
function reportRow(caller: Caller, record: WorkRecord): WorkReportRow {
  const { name, project, department, post } = wordsFor(record.worker, record.orgId)
  return {
    id: record.id,
    record_name: record.name,
    record_work_recordtype: record.kind,
    user_name: name,
    project_name: project,
    depa_name: department,
    post_name: post,
    first_record_images: record.photos[0],
    record_work_content: record.content,
    labelList: labelsOf(caller, record),
    begin_time: record.recorded,
    dot: hasMark(caller, record),
    replyDot: hasMark(caller, record.instructions),
  }
}

/**
 * Derives a fixed age from the id, between 28 and 52. For id 1004, 7028 leaves a remainder of 3
 * when divided by 25, which gives 31.
 */
const ageOf = (account: Account) => 28 + ((personOf(account).id * 7) % 25)
const sexOf = (account: Account) => (personOf(account).sex === 2 ? '女' : '男')

/**
 * `reports` must not be empty, as its first entry supplies the company and the time shown.
 * `recordsIn` starts out sorted from newest to oldest and gets new records at the front, so that
 * entry is the latest.
 */
function personCard(caller: Caller, account: Account, reports: WorkRecord[]): ReportingPerson {
  const { orgId, projectId, departmentId, postId } = seatIn(account, reports[0]!.orgId)
  const { name, company, project, department, post } = wordsFor(account, orgId)
  return {
    user_id: personOf(account).id,
    org_id: orgId,
    project_id: projectId ?? null,
    depa_id: departmentId,
    post_id: postId,
    user_name: name,
    user_head_portrait: profileOf(caller, account).portrait,
    sex: sexOf(account),
    age: ageOf(account),
    org_name: company,
    project_name: project,
    depa_name: department,
    post_name: post,
    total_count: reports.filter((report) => hasMark(caller, report)).length,
    record_complete_time: reports[0]!.recorded,
  }
}

// Answers with people if `type` is 1 and with single reports otherwise.
serve([workflowApi.selectWorkReport, organizationApi.getreport], (query, caller) => {
  const { org_id, underling, underlingAll, pageIndex, type } = query
  const names = query.names ?? ''
  // If both flags are set, `underling` wins and the scope is 2.
  const reports = reportsIn(caller, org_id, underling ? 2 : underlingAll ? 3 : 1)
  if (Number(type) === 1) {
    const people = accounts
      .filter((account) => personOf(account).name.includes(names))
      .map((account) => ({ account, own: reports.filter(({ worker }) => worker === account) }))
      .filter(({ own }) => own.length)
    // Here a page counts people, not reports. Those without a report in this scope were dropped
    // above, which `personCard` relies on.
    return pageOf(
      people.map(({ account, own }) => personCard(caller, account, own)),
      pageIndex,
    )
  }
  // The search text may be part of the report's name or of the worker's.
  return pageOf(
    reports
      .filter(({ name, worker }) => name.includes(names) || personOf(worker).name.includes(names))
      .map((report) => reportRow(caller, report)),
    pageIndex,
  )
})

// Scope 3 covers subordinates at any depth, so somebody who is not above the worker gets an empty
// list.
serve(workflowApi.selectWorkReportDetails, ({ pageIndex, org_id, user_id }, caller) => {
  const worker = found(accountOf(user_id))
  const reports = reportsIn(caller, org_id, 3).filter((report) => report.worker === worker)
  // Five reports make a page here.
  const { datalist, total } = pageOf(reports, pageIndex, 5)
  const { department, post } = postIn(worker, org_id)
  const list = datalist.map((report): PersonalReport => ({
    id: report.id,
    record_name: report.name,
    record_work_recordtype: report.kind,
    record_work_content: report.content,
    record_images: report.photos.join(','),
    work_position_text: report.place,
    recordStatus: 1,
    unread: 1 - hasMark(caller, report),
    record_complete_time: report.recorded,
    redDotId: markOf(caller, report),
    user_name: personOf(worker).name,
    sex: sexOf(worker),
    age: ageOf(worker),
    post_info: `${department}-${post}`,
    first_record_images: profileOf(caller, worker).portrait,
  }))
  return { list, total }
})

serve(workflowApi.written, ({ workrecord_id, instructions_conten, reporting, redId }, caller) => {
  const record = recordOf(caller, workrecord_id)
  // Standing above the worker is not enough. A higher superior may instruct only after the record
  // was passed up to them, which adds them to `readers`.
  if (!record.readers.includes(caller.account)) throw new Refusal('只有上级可以批示')
  // With `reporting` 2 the caller's own superior becomes a reader, too, and gets a mark. Other
  // values leave the record where it is.
  instruct(caller, record, caller.account, instructions_conten ?? '', Number(reporting) === 2)
  // Clears only the caller's mark. The one that a superior may just have got stays.
  if (redId) unmark(caller, record, caller.account)
})

// Both sides take turns, beginning with the worker. If the manager instructs the caretaker, the
// caretaker must answer first. That reply is addressed to the manager, so the next turn is the
// manager's and the addressee is the caretaker.
serve(workflowApi.reply, ({ pid, work_id, by_user_id, content }, caller) => {
  const record = recordOf(caller, work_id)
  const { by, replies } = found(record.instructions.find(({ id }) => same(id, pid)))
  const last = replies.at(-1)
  const turn = last ? last.to : record.worker
  if (turn !== caller.account) throw new Refusal('请等待对方回复')
  if (!content.trim()) throw new Refusal('内容不可为空')
  const addressee = last ? last.by : by
  // The addressee follows from the thread. The id sent by the page only has to agree with it,
  // which fails if the page shows an outdated thread.
  if (!same(personOf(addressee).id, by_user_id)) throw new Refusal('回复对象不正确')
  reply(caller, record, pid, caller.account, addressee, content)
})
// Clears the mark on the instructions only; an unread mark on the record itself remains.
serve(workflowApi.handlereply, ({ work_id }, caller) => unmark(caller, recordOf(caller, work_id).instructions, caller.account))

/**
 * Counts reports, not marks: one with both a new report and a new reply adds 1.
 */
const countUnread = (caller: Caller, orgId: unknown, scope: 1 | 2) =>
  reportsIn(caller, orgId, scope).filter((report) => isUnread(caller, report)).length

serve([workflowApi.getWorkReportRedDotsCount, workflowApi.workDot], ({ org_id }, caller) => ({
  WorkReportCount: countUnread(caller, org_id, 2),
  myWorkCount: countUnread(caller, org_id, 1),
}))
// Scope 3 is left out, so the report of a distant subordinate counts only once it has been passed
// up to the caller.
countBy('WorkDebaCount', (caller, orgId) => countUnread(caller, orgId, 1) + countUnread(caller, orgId, 2))
