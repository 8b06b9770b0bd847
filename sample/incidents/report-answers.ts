/*
 * Answers requests about reports of events and accidents, and passes filings and instructions on
 * to the functions that keep them. Reading goes from reportsFor, which picks the caller's reports
 * for a list, to reportFor, whose state, step id and unread mark depend on who asks. Writing turns
 * the comma-separated texts of a form into people through peopleIn, then leaves turns and
 * consequences to fileReport, instruct and read. Instructing and reading name a report by the id
 * of one of its steps, not by its own. Last, a seeded report that waits for the head becomes the
 * example for two pages.
 */
import type { HandledPeople, HandledPerson, IncidentReport, ReportInstruction } from '../../src/api/eventApi.ts'
import { eventApi } from '../../src/api/index.ts'
import { found, same } from '../common.ts'
import { openWith, viewer } from '../examples.ts'
import { markOf } from '../marks.ts'
import { accountOfEmployee, seatIn } from '../organisation.ts'
import { companyOf, personOf, profileOf, projectOf, superiorsOf, wordsFor } from '../people.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import {
  countReports,
  fileReport,
  handledIn,
  instruct,
  isSettled,
  read,
  reportsFor,
  reportsIn,
  stepOf,
  subordinatesIn,
  type Handled,
  type Report,
  type Step,
} from './reports.ts'

/**
 * The company is needed because employee id, department and post belong to a person's place in it.
 */
const personFor = (caller: Caller, orgId: number, { account, kind, money, isWarned }: Handled): HandledPerson => ({
  by_dispose_people: personOf(account).name,
  by_dispose_people_id: seatIn(account, orgId).employeeId,
  deptName: wordsFor(account, orgId).department,
  postName: wordsFor(account, orgId).post,
  userHeadPortrait: profileOf(caller, account).portrait,
  rewards_and_punishments: kind,
  money,
  warning: Number(isWarned),
})

function stepFor(caller: Caller, orgId: number, { by, state, time, words, people }: Step): ReportInstruction {
  const { name, company, project, department, post } = wordsFor(by, orgId)
  return {
    user_head_portrait: profileOf(caller, by).portrait,
    approver_name: name,
    instructions_time: time,
    processing_opinion: words,
    instructions_type: state,
    org_name: company,
    dept_pro: project,
    dept_name: department,
    post_name: post,
    disposeList: people.map((person) => personFor(caller, orgId, person)),
  }
}

function reportFor(caller: Caller, report: Report): IncidentReport {
  const { orgId, steps } = report
  const reporter = wordsFor(report.reporter, orgId)
  // Reporters get no step of their own here, even if the report waits for them.
  const own = report.reporter === caller.account ? undefined : stepOf(caller, report)
  // For the burst pipe among the seeds, the manager has instructed and sees 1, while its reporter
  // sees the 0 of the last step. A report must have at least one step, or this throws.
  const state = (own ?? steps.at(-1)!).state
  const isUnread = Number(!!markOf(caller, report))
  // is_check stays 0 while the state is 0, whether the report is unread or not. max is 1 if nobody
  // stands above the caller, and undefined for callers without a step.
  return {
    id: report.id,
    insId: own?.id,
    report_name: report.name,
    report_type: report.kind,
    report_time: report.happened,
    report_reason: report.course,
    report_images: report.photos,
    report_video: report.videos,
    dispose_people: report.handler,
    dispose_reason: report.handling,
    dispose_images: report.handlingPhotos,
    responsibility_people: report.responsible,
    reflection_on_experience: report.lessons,
    org_id: orgId,
    org_name: companyOf(orgId)!.orgName,
    pro_id: report.projectId,
    pro_name: projectOf(report.projectId)?.name,
    user_name: reporter.name,
    user_dept_name: reporter.department,
    user_post_name: reporter.post,
    begin_time: report.filed,
    begin_times: report.filed,
    instructions_type: state,
    is_check: state && isUnread,
    red_dot: isUnread,
    dot: isUnread,
    max: own && Number(!superiorsOf(caller, caller.account, orgId).length),
    the_end: Number(isSettled(report)),
    instructionsList: steps.map((step) => stepFor(caller, orgId, step)),
  }
}

const pageFor = (caller: Caller, reports: Report[], pageIndex: number) =>
  pageOf(
    reports.map((report) => reportFor(caller, report)),
    pageIndex,
  )

// The type is the list number of reportsFor, which heeds the company only for lists 1 and 2.
serve(eventApi.eventData, ({ type, org_id, pageIndex }, caller) => pageFor(caller, reportsFor(caller, type, org_id), pageIndex))
serve(eventApi.getIncentiveList, ({ pageIndex }, caller) => pageFor(caller, reportsFor(caller, 4), pageIndex))
serve(eventApi.getDebriefingIssuesRedDot, ({ org_id }, caller) => {
  // The first number also counts reports that wait for the caller's word; the other two count only
  // unread ones.
  const { toInstruct, own, aboutThem } = countReports(caller, org_id)
  return { num1: toInstruct, num2: own, num3: aboutThem }
})
serve(eventApi.getEVentReportDetails, ({ id }, caller) => {
  // Details are found only among the reports that one of the caller's four lists contains. A
  // report in several lists does no harm, as the first match is taken.
  const ofCaller = [1, 2, 3, 4].flatMap((list) => reportsFor(caller, list))
  return reportFor(caller, found(ofCaller.find((report) => same(report.id, id))))
})

// Filing and instructing

serve(eventApi.getAuth, ({ pro_id }, caller) => ({
  flag: subordinatesIn(caller, projectOf(pro_id)?.orgId, pro_id).length > 0,
}))
serve(eventApi.getpeople, ({ org_id, project_id }, caller) => ({
  datalist: subordinatesIn(caller, org_id, project_id).map((account) => {
    const { name, department, post } = wordsFor(account, org_id)
    return {
      employee_id: seatIn(account, org_id).employeeId,
      employee_name: name,
      dept_name: department,
      post_name: post,
      user_head_portrait: profileOf(caller, account).portrait,
    }
  }),
}))

/** The people of a request, each of whose values stands in a text of its own */
function peopleIn(form: HandledPeople): Handled[] {
  // A text that is missing gives an empty list, so a form without people yields nobody.
  const [kinds, sums, warnings] = [form.rewards_and_punishments, form.money, form.warning].map((text) => text?.split(',') ?? [])
  return (form.by_dispose_people?.split(',') ?? []).map((id, index) => {
    // Values belong together by position. People "7,9" with kinds "2,3", sums "100,0" and warnings
    // "0,1" mean a fine of 100 without a warning for 7, and a mere warning for 9.
    const kind = Number(kinds[index]) as Handled['kind']
    const money = Number(sums[index])
    // Written as a negation so that NaN, from a missing or unreadable sum, is refused as well. A
    // mere warning needs no sum.
    if (kind !== 3 && !(money > 0)) throw new Refusal('请输入有效金额')
    return { account: found(accountOfEmployee(id)), kind, money, isWarned: warnings[index] === '1' }
  })
}

serve(eventApi.addEvent, (form, caller) => {
  if (!form.report_image2.length) throw new Refusal('请上传事件经过图片')
  // A report_type other than 2 is filed as 1. The people go into the first step as a proposal,
  // which the superior who instructs may replace.
  fileReport(
    caller,
    {
      orgId: Number(form.org_id),
      projectId: form.pro_id ? Number(form.pro_id) : undefined,
      reporter: caller.account,
      kind: form.report_type === 2 ? 2 : 1,
      name: form.report_name,
      happened: form.report_time,
      course: form.report_reason,
      photos: form.report_image2,
      videos: form.report_video2,
      handler: form.dispose_people ?? undefined,
      handling: form.dispose_reason,
      handlingPhotos: form.report_treating2,
      responsible: form.responsibility_people ?? undefined,
      lessons: form.reflection_on_experience,
    },
    peopleIn(form),
  )
})

/**
 * An id of any step leads to the report, also of one that is no longer the last. Whose turn it is
 * gets checked in instruct.
 */
const reportWithStep = (caller: Caller, id: unknown) =>
  found(reportsIn(caller).find(({ steps }) => steps.some((step) => same(step.id, id))))

serve(eventApi.getInstructions, (form, caller) => {
  // An is_report of 0 asks for the next superior's word; if there is none, instruct closes the
  // report all the same.
  instruct(caller, reportWithStep(caller, form.id), form.processing_opinion, peopleIn(form), form.is_report === 0)
  return { msg: '批示成功' }
})
// For a caller whose step still waits, reading closes the report and imposes what it proposes;
// otherwise it only removes the unread mark.
serve(eventApi.readed, ({ insId }, caller) => read(caller, reportWithStep(caller, insId)))

const head = viewer('head')
/**
 * A seeded report must wait for the head and name people, or this throws while the module loads.
 * Lists start with the newest, so the burst pipe of three days ago comes before the storm of five
 * days ago.
 */
const waiting = reportFor(
  head,
  reportsFor(head, 1).find((report) => stepOf(head, report)?.state === 0 && handledIn(report).length)!,
)
openWith({
  'pages/event/eventDetail': { item: waiting, current: 0 },
  'pages/event/InstructionsList': { item: waiting },
})
