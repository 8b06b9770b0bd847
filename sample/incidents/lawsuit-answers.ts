/*
 * Turns stored lawsuits into the flat records that the pages ask for, and takes in the steps that
 * move a case on. A query filters lawsuitsIn and sends each match through lawsuitFor, which merges
 * parties, hearing and outcome into one object. A step looks up the stored lawsuit, demands a
 * fitting stage and hands its changes to moveOn, so later answers show them. The stage is not
 * stored: stageOf derives it from outcome, hearing and acceptance, and both the filter and the
 * steps rely on that. Last, two of the seeded lawsuits become examples for the detail pages.
 */
import { fileApi, reimApi } from '../../src/api/index.ts'
import type { LawsuitParty } from '../../src/api/reimApi.ts'
import { found, same } from '../common.ts'
import { countBy } from '../counters.ts'
import { openWith, viewer } from '../examples.ts'
import { markOf } from '../marks.ts'
import { accountOf, companyOf, personOf, postIn, profileOf, projectOf, superiorsOf, wordsFor } from '../people.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { lawsuitsIn, moveOn, stageOf, type Lawsuit, type Party } from './lawsuits.ts'

function partyFor({ kind, name, tel, address, number, pictures, person, company }: Party): LawsuitParty {
  const [front, back] = pictures
  // Whether there is company data decides the shape of the answer, not the kind of party.
  if (company)
    return {
      defendant_people: kind,
      identity: 1,
      outsourcing_unit_company_name: name,
      business_license_number: number,
      outsourcing_unit_director_name: company.director,
      outsourcing_unit_director_phone: tel,
      corporate_office_address: address,
      the_business_license: front,
      enterprise_information: company.document,
    }
  return {
    defendant_people: kind,
    identity: 0,
    name,
    national: person?.nation,
    age: person?.age,
    gender: person?.sex,
    phone: tel,
    certificate_id: number,
    to_live: address,
    id_card_positive: front,
    id_card_reverse: back,
  }
}

/** What has come of a lawsuit, each outcome in fields of its own */
function outcomeFor({ outcome }: Lawsuit) {
  // An open lawsuit gets no close_state at all.
  if (!outcome) return {}
  const { state: close_state, day, reason, document } = outcome
  if (close_state === 3) return { close_state, mediate_time: day, mediate_reason: reason, mediate_image: document }
  if (close_state === 5) return { close_state, charges_time: day, charges_reason: reason }
  if (close_state === 6) return { close_state, rejected_time: day, rejected_reason: reason, rejected_images: document }
  // States 1, 2 and 4 end up here and share the judgement's fields, which have no place for a
  // reason.
  return { close_state, sentence_time: day, sentence_images: document }
}

function lawsuitFor(caller: Caller, lawsuit: Lawsuit) {
  const { hearing, others } = lawsuit
  const redDotId = markOf(caller, lawsuit)
  // An unknown company makes this throw, while a missing project only leaves its name out. Without
  // a hearing the spread adds nothing. Of several parties the first gives defendant_people, and
  // sentence_times holds the day of whatever outcome there is, not just of a judgement.
  return {
    id: lawsuit.id,
    org_id: lawsuit.orgId,
    org_name: companyOf(lawsuit.orgId)!.orgName,
    pro_name: projectOf(lawsuit.projectId)?.name,
    liti_name: lawsuit.name,
    case_state: stageOf(lawsuit),
    case_count: lawsuit.proceeding,
    book_org_iden: lawsuit.side,
    filing_method: lawsuit.filedBy,
    user_name: personOf(lawsuit.registrar).name,
    submission_time: lawsuit.submitted,
    filing_money: lawsuit.amount,
    cause_ofaction: lawsuit.cause,
    cause_request: lawsuit.claims,
    liti_remarks: lawsuit.facts,
    liti_images: lawsuit.documents,
    defendant_people: others[0]?.kind,
    information: others.map(partyFor),
    case_number: lawsuit.number,
    register_time: lawsuit.accepted,
    ...(hearing && {
      open_court_time: hearing.day,
      open_court: hearing.court,
      open_court_s: hearing.room,
      court_address: hearing.address,
      judge_name: hearing.judge,
      judge_number: hearing.judgeTel,
      remind_people_name: hearing.reminded.map((account) => personOf(account).name),
      before_day_remind: hearing.daysBefore,
    }),
    ...outcomeFor(lawsuit),
    sentence_times: lawsuit.outcome?.day,
    dot: Number(redDotId !== null),
    redDotId,
  }
}

serve([fileApi.sentenceList, reimApi.litigation], (query, caller) => {
  const { case_state, org_id, pageIndex } = query
  // Two requests share this handler and call their search text differently. The presence of the
  // key tells them apart, and the one with a name cannot filter by project.
  const [text, projectId] = 'name' in query ? [query.name, null] : [query.case_number_or_name, query.project_id]
  const meant = lawsuitsIn(caller).filter(
    (lawsuit) =>
      (!org_id || same(lawsuit.orgId, org_id)) &&
      (!projectId || same(lawsuit.projectId, projectId)) &&
      (!case_state || same(stageOf(lawsuit), case_state)) &&
      (!text || `${lawsuit.name} ${lawsuit.number}`.includes(text)),
  )
  return pageOf(
    meant.map((lawsuit) => lawsuitFor(caller, lawsuit)),
    pageIndex,
  )
})

/**
 * This hands out the stored object itself, which moveOn then changes in place.
 */
const lawsuitWith = (caller: Caller, id: unknown) => found(lawsuitsIn(caller).find((lawsuit) => same(lawsuit.id, id)))
serve(reimApi.getDraloOaLitigationById, ({ id }, caller) => lawsuitFor(caller, lawsuitWith(caller, id)))

// Counts per company what is marked for the caller. moveOn sets such marks for all concerned
// except whoever made the step.
countBy(
  'litigationEmployeeTotal',
  (caller, orgId) => lawsuitsIn(caller).filter((lawsuit) => lawsuit.orgId === orgId && markOf(caller, lawsuit)).length,
)

// How a lawsuit moves on

serve(reimApi.update_event, (step, caller) => {
  const lawsuit = lawsuitWith(caller, step.id)
  const stage = stageOf(lawsuit)
  // Each branch below calls this before it changes anything, so a page that shows an outdated
  // stage cannot repeat or skip a step.
  const demand = (...stages: number[]) => {
    if (!stages.includes(stage)) throw new Refusal('诉讼阶段已变更，请刷新后重试')
  }
  if (step.case_state === 4) {
    demand(1)
    const { register_time: accepted, filing_money, case_number } = step
    // An empty or unreadable sum becomes 0, and a court number of null becomes undefined, as the
    // stored field is optional.
    moveOn(caller, lawsuit, { accepted, amount: Number(filing_money) || 0, number: case_number ?? undefined })
  } else if (step.case_state === 5) {
    demand(4)
    // With a hearing today or later the lawsuit goes to stage 5, and with an earlier day straight
    // to 2. The reminded people are part of the hearing, so moveOn marks the lawsuit for them too.
    moveOn(caller, lawsuit, {
      number: step.case_number,
      hearing: {
        day: step.open_court_time,
        court: step.open_court,
        room: step.open_court_s,
        address: step.court_address,
        judge: step.judge_name,
        judgeTel: step.judge_number,
        reminded: step.remind_people.map((id) => found(accountOf(id))),
        daysBefore: step.before_day_remind,
      },
    })
  } else if (step.close_state === 3) {
    // A settlement can end a lawsuit at each stage but 3, where it is closed already.
    demand(1, 4, 5, 2)
    const { mediate_time: day, mediate_reason: reason, mediate_image: document } = step
    moveOn(caller, lawsuit, { outcome: { state: 3, day, reason, document } })
  } else if (step.close_state === 5) {
    demand(5, 2)
    moveOn(caller, lawsuit, { outcome: { state: 5, day: step.charges_time, reason: step.charges_reason } })
  } else if (step.close_state === 6) {
    // On the day of the hearing the stage is still 5; from the next day it is 2, and this is
    // refused.
    demand(5)
    const { rejected_time: day, rejected_reason: reason, rejected_images: document } = step
    moveOn(caller, lawsuit, { outcome: { state: 6, day, reason, document } })
  } else {
    // Whatever close_state is left counts as a judgement, which needs a hearing whose day has
    // passed.
    demand(2)
    const { close_state: state, sentence_time: day, sentence_images: document } = step
    moveOn(caller, lawsuit, { outcome: { state, day, document } })
  }
})

/** Whoever looks after a lawsuit may want to be reminded, too. */
serve(reimApi.getDirectSuperiors, ({ name, org_id }, caller) =>
  [caller.account, ...superiorsOf(caller, caller.account, org_id)]
    .filter((account) => !name || personOf(account).name.includes(name))
    .map((account) => {
      const { company, project, department, post } = wordsFor(account, org_id)
      const { id, name: admin_user_name, sex } = personOf(account)
      return {
        admin_user_id: id,
        admin_user_name,
        avatar: profileOf(caller, account).portrait,
        sex,
        org_id,
        org_name: company,
        employee_project_id: postIn(account, org_id).projectId,
        project_name: project,
        dept_name: department,
        post_name: post,
      }
    }),
)

const head = viewer('head')
/**
 * The seeds must keep a lawsuit at stage 2 and one at stage 3, or lawsuitFor throws while the
 * module loads. The one whose hearing was three days ago and has no outcome gives the first.
 */
const [toClose, closed] = [2, 3].map((stage) => lawsuitsIn(head).find((lawsuit) => stageOf(lawsuit) === stage)!)
openWith({
  'pages/litigation/detail': { item: lawsuitFor(head, toClose) },
  'pages/data/judgmentDetail': { item: lawsuitFor(head, closed) },
})
