/*
 * Answers the requests about using company seals: what can be applied for, the lists for
 * applicants, superiors and keepers, and the detail and actions of one application. The state
 * lives in seals.ts and approvals.ts; here it is filtered for the caller and put into the fields
 * that phones know. Lists and counters share their filters, so that a number on a badge fits the
 * list behind it. Actions look the application up by id first and then hand it on, and a decision
 * is followed by goOn, which passes the application along.
 */
import { userApi, usingChapter } from '../../src/api/index.ts'
import type { SealApplication, SealApplicationDetail } from '../../src/api/userApi.ts'
import { timeDiff } from '../../src/common/dates.ts'
import { countTurns, countWaiting, decide, listFor, newestFirst, turnOf } from '../approvals.ts'
import { found, same } from '../common.ts'
import { countBy } from '../counters.ts'
import { dayFromNow } from '../dates.ts'
import { openWith, viewer } from '../examples.ts'
import { markOf, unmark } from '../marks.ts'
import { companiesOf, projectsOf, seatIn } from '../organisation.ts'
import { personOf, postIn, profileOf, superiorsOf, wordsFor } from '../people.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { currentCompany } from '../shell/store.ts'
import {
  applicationsIn,
  file,
  goOn,
  keeperOf,
  keepersOf,
  seals,
  stamp,
  statusOf,
  withdraw,
  type Application,
  type Seal,
} from './seals.ts'

// What there is to apply for

serve(usingChapter.getDeptInfo, ({ org_id }, { account }) => {
  // A list of one, since people apply for the department in which they sit. Somebody without a
  // project gets null.
  const { departmentId, department, projectId } = seatIn(account, org_id)
  return [{ id: departmentId, name: department, org_id, project_id: projectId ?? null }]
})

/** Who works for a project applies there, and who works for the company wherever it has somebody. */
serve(usingChapter.getOrgAndPro, ({ org_id, project_id }, caller) => {
  // With a project, just the given company and that one project remain. Without one, all companies
  // of the caller and all their projects are offered.
  const companies = companiesOf(caller).filter(({ orgId }) => !project_id || same(orgId, org_id))
  return {
    orgList: companies.map(({ orgId, orgName }) => ({ org_id: orgId, org_name: orgName })),
    projectList: companies
      .flatMap(({ orgId }) => projectsOf(orgId))
      .filter((project) => !project_id || same(project.project_id, project_id)),
  }
})

const rowOf = ({ id, name, photo }: Seal) => ({ id, stamp_type: name, seal_photo: photo })
/**
 * The seals of the company itself, without those of its projects: for company 12 these are 61, 62
 * and 63, but not 64 and 65.
 */
const sealsAt = (orgId: unknown) => seals.filter((seal) => same(seal.orgId, orgId) && !seal.projectId).map(rowOf)

serve(usingChapter.getSealTypes, ({ org_id, pro_id }, caller) => {
  // A project gets its own seals alone, and none of the company lists below.
  if (pro_id) return { stampProList: seals.filter(({ projectId }) => same(projectId, pro_id)).map(rowOf) }
  const own = currentCompany(caller)
  // The company the caller is in counts as head office and another one as branch. From 12 asking
  // for 31, the lists hold 61 to 63 and 66. If both are the same, the second list stays empty so
  // that no seal is offered twice.
  return { stampHeadOfficeList: sealsAt(own), stampBranchOfficeList: same(org_id, own) ? [] : sealsAt(org_id) }
})

serve(userApi.getsearchFrom, (form, caller) => {
  // An application without seals would count as fully stamped once it was approved, because
  // statusOf asks whether every stamping is done, which is true of an empty list.
  if (!form.stamp_ids.length) throw new Refusal('请选择印章类型')
  // Seal ids are turned into numbers because they are looked up with strict comparison. The
  // company of the chosen department goes before that of the form.
  return file(caller, {
    orgId: Number(form.dept_info.org_id ?? form.org_id),
    sealIds: form.stamp_ids.map(Number),
    name: form.stamp_file_name,
    purpose: form.stamp_purpose,
    file: form.stamp_file,
    places: form.stamp_position,
  })
})

// Lists

/** Whose seals they are: of the company where the applicant works, of another one, or of a project */
function groupOf({ orgId }: Application, seal: Seal) {
  // The project is checked first: its seal also carries the id of a company and would otherwise
  // count as one of the company's.
  if (seal.projectId) return '项目'
  return seal.orgId === orgId ? '总公司' : '分公司'
}

/**
 * Recent applications show how long ago they were filed, older ones the time itself. The
 * comparison is one of text, so both sides need the year first.
 */
const filedText = (filed: string) => (filed > dayFromNow(-3) ? timeDiff(filed) : filed)

/**
 * The row that all lists and the example pages use. Each group of seals is named once: seals 63
 * and 64 in an application from company 12 give 总公司、项目, and two seals of one project would give 项目
 * a single time.
 */
function applicationRow(application: Application): SealApplication {
  const { applicant, orgId, stampings } = application
  const words = wordsFor(applicant, orgId)
  return {
    id: application.id,
    stamp_file_name: application.name,
    stamp_file: application.file,
    stamp_position: application.places,
    stamp_purpose: application.purpose,
    stamp_type: [...new Set(stampings.map(({ seal }) => groupOf(application, seal)))].join('、'),
    apply_status: statusOf(application),
    org_id: orgId,
    org_name: words.company,
    pro_name: words.project ?? '',
    user_dept_name: words.department,
    user_post_name: words.post,
    user_name: words.name,
    begin_times: filedText(application.filed),
  }
}

/**
 * Leaves out withdrawn applications and nothing else. Refused and stamped ones stay, as the list
 * of decisions already taken needs them.
 */
const stillOpen = (caller: Caller) => applicationsIn(caller).filter(({ isWithdrawn }) => !isWithdrawn)

serve(userApi.getUsing, ({ pageIndex, isSelectAll, head_office_id }, caller) => {
  // Starts from all applications, so withdrawn ones are shown too. With isSelectAll the caller
  // sees those of people they are a superior of, and otherwise their own.
  const shown = applicationsIn(caller).filter(({ applicant, orgId }) => {
    if (!same(orgId, head_office_id)) return false
    return isSelectAll ? superiorsOf(caller, applicant, orgId).includes(caller.account) : applicant === caller.account
  })
  return pageOf(newestFirst(shown).map(applicationRow), pageIndex)
})

serve(userApi.getListUsing, ({ pageIndex, org_id, approved_by, actual_approver }, caller) => {
  // There are three views: with approved_by, what waits for the caller's decision; with
  // actual_approver, what the caller has decided; with neither, all that listFor yields. If both
  // are given, approved_by wins.
  const shown = listFor(caller, stillOpen(caller), org_id, !approved_by && !actual_approver).filter(({ steps }) => {
    if (approved_by) return turnOf(steps)?.approver === caller.account
    return !actual_approver || steps.some(({ approver, state }) => approver === caller.account && state)
  })
  return pageOf(shown.map(applicationRow), pageIndex)
})

/**
 * What the caller has to stamp now. keepersOf is empty before all superiors have agreed and after
 * the last stamp, so no check of the status is needed here.
 */
const toStamp = (caller: Caller, orgId: unknown) =>
  applicationsIn(caller).filter(
    (application) => same(application.orgId, orgId) && keepersOf(caller, application).includes(caller.account),
  )

serve(userApi.waitStamped, ({ pageIndex, org_id }, caller) => {
  // toStamp lets through the states 4 and 5 alone, so this gives 0 if nothing is stamped yet and 1
  // if some seals are done.
  const rows = newestFirst(toStamp(caller, org_id)).map((application) => ({
    ...applicationRow(application),
    stamped_status: statusOf(application) - 4,
    redDot: Number(!!markOf(caller, application)),
  }))
  return pageOf(rows, pageIndex)
})

countWaiting('stampApplicationCount', (caller, orgId) => countTurns(caller, stillOpen(caller), orgId))
// Counts the same list that waitStamped answers with.
countBy('waitStampedTotal', (caller, orgId) => toStamp(caller, orgId).length)
// Counts the caller's own applications that carry a mark for them. stamp sets such a mark, and
// updateStampRed takes it away again.
countBy(
  'stampedTotal',
  (caller, orgId) =>
    applicationsIn(caller).filter(
      (application) =>
        application.applicant === caller.account && application.orgId === orgId && markOf(caller, application) !== null,
    ).length,
)

// One application

const applicationWith = (caller: Caller, id: unknown) => found(applicationsIn(caller).find((one) => same(one.id, id)))

/** 0 下级未审批, 1 待审批, 2 同意, 3 拒绝 */
function stepState({ steps }: Application, step: Application['steps'][number]) {
  // A decided step holds 1 or 2, which phones know as 2 and 3.
  if (step.state) return step.state + 1
  // Compares the objects themselves, so the step has to come from the application's own list and
  // not be a copy.
  return step === turnOf(steps) ? 1 : 0
}

/**
 * Puts together the three parts of the detail page: the application with its seals by group, the
 * steps of the superiors, and the stampings. The last part stays empty until all superiors have
 * agreed. The caller matters for the button and for who keeps a seal in their world.
 */
function detailOf(caller: Caller, application: Application): SealApplicationDetail {
  const { applicant, orgId, steps, stampings } = application
  const words = wordsFor(applicant, orgId)
  const status = statusOf(application)
  const chosen = (group: string) =>
    stampings
      .filter(({ seal }) => groupOf(application, seal) === group)
      .map(({ seal, keeper }) => {
        // Whoever has stamped stays named, even if somebody else keeps the seal by now. Before
        // that, it is the present keeper.
        const custodian = personOf(keeper ?? keeperOf(caller, seal)).name
        return { stamp_type: seal.name, custodian_name: custodian, stamp_name_custodian_name: `${seal.name}(${custodian})` }
      })
  // Withdrawn or refused: no further decision will come, so open steps are left out of the list
  // and the button is hidden.
  const isDecided = status === 0 || status === 3
  return {
    baseInfo: {
      stamp_file_name: application.name,
      apply_status: status,
      stamp_purpose: application.purpose,
      stamp_position: application.places,
      dept_name: words.department,
      post_name: words.post,
      employee_name: words.name,
      begin_time: application.filed,
      headquartersStampList: chosen('总公司'),
      branchOfficeStampList: chosen('分公司'),
      projectStampList: chosen('项目'),
      show_audit_button: Number(!isDecided && turnOf(steps)?.approver === caller.account),
    },
    // Whoever need not decide any more isn't listed.
    auditList: steps
      .filter(({ state }) => state || !isDecided)
      .map((step) => {
        // The post is the one in the application's company, as an approver may have another
        // elsewhere.
        const { department, post } = postIn(step.approver, orgId)
        return {
          user_head_portrait: profileOf(caller, step.approver).portrait,
          employee_name: personOf(step.approver).name,
          dept_name: department,
          post_name: post,
          approve_time: step.time,
          approvel_state: stepState(application, step),
          opinion: step.opinion,
        }
      }),
    stampedList: [4, 5, 6].includes(status)
      ? stampings.map(({ seal, time, photos, keeper = keeperOf(caller, seal) }) => {
          // The default for keeper applies while nobody has stamped. Whether time is set then
          // decides between 2 and 0, and whether the fields about the stamping are there at all.
          const { department, post } = postIn(keeper, orgId)
          return {
            stamp_name: seal.name,
            custodian_dept_name: department,
            custodian_post_name: post,
            custodian_employee_name: personOf(keeper).name,
            stamped_status: time ? 2 : 0,
            ...(time && { stamp_time: time, stamp_dept_name: department, stamp_post_name: post, stamp_image: photos }),
          }
        })
      : [],
  }
}

serve(userApi.getUsingDetail, ({ id }, caller) => {
  const application = applicationWith(caller, id)
  // Those who keep the seals have no other way to clear their mark.
  if (application.applicant !== caller.account) unmark(caller, application, caller.account)
  // An applicant's own mark survives opening the detail; it goes when the phone calls
  // updateStampRed.
  return detailOf(caller, application)
})
serve(userApi.updateStampRed, ({ id }, caller) => unmark(caller, applicationWith(caller, id), caller.account))
serve(userApi.getRevoke, ({ id }, caller) => withdraw(caller, applicationWith(caller, id)))
serve(userApi.sureStamped, ({ id, stamp_image }, caller) => stamp(caller, applicationWith(caller, id), stamp_image))

serve(userApi.getApproval, ({ application_id, approvel_state, opinion }, caller) => {
  const application = applicationWith(caller, application_id)
  // Withdrawing leaves the steps as they were, and decide gets just the steps, so it couldn't tell
  // by itself.
  if (application.isWithdrawn) throw new Refusal('该申请已撤回')
  // Phones send 2 for agreement and 3 for refusal, while steps store 1 and 2; stepState does the
  // reverse.
  decide(application.steps, caller, approvel_state - 1, opinion ?? '')
  // Has to come after the decision, since the next person is found by looking at the steps.
  goOn(caller, application)
})

const head = viewer('head')
/**
 * Picked by position: the second application has one approval, the third one of its two seals
 * stamped, and the sixth, used below, its only seal stamped. Reordering the samples changes what
 * these pages show.
 */
const [, waiting, atSealing] = applicationsIn(head)
const item = applicationRow(waiting)
openWith({
  'pages/using/usingDetaild': { item: applicationRow(applicationsIn(head)[5]) },
  'pages/using/approvalDetail': { item },
  'pages/using/waitStampedDetail': { item: applicationRow(atSealing) },
})
