/** Lists of lawsuits, of which this area shows the closed ones */
import type { Defendant, Judgment } from '../../src/api/fileApi.ts'
import { fileApi, reimApi } from '../../src/api/index.ts'
import { openWith, viewer } from '../examples.ts'
import { lawsuitsIn, stageOf, type Lawsuit, type Party } from '../incidents/lawsuits.ts'
import { markOf } from '../marks.ts'
import { companyOf, personOf, projectOf } from '../people.ts'
import { pageOf, serve, type Caller } from '../serve.ts'

/**
 * The presence of company decides which set of fields is filled, not kind, which is passed on
 * unchanged. Identity 1 stands for a company and 0 for a person, and the two share hardly any
 * field names.
 */
function partyRow({ kind, name, tel, address, number, pictures, person, company }: Party): Defendant {
  // The meaning of the pictures depends on their order: for a person the two sides of the identity
  // card, for a company the licence first, while a second one isn't passed on.
  const [front, back] = pictures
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
  // The details of a person may be missing, in which case nation, age and sex stay undefined while
  // the rest of the row is still filled.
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
function outcomeFields({ outcome }: Lawsuit): Partial<Judgment> {
  // An empty object adds nothing when lawsuitRow spreads it, so an open lawsuit has none of these
  // fields.
  if (!outcome) return {}
  const { state, day, reason, document } = outcome
  // The day goes into sentence_times whatever the outcome, and once more into the field of the
  // particular outcome below. State 6, for example, gives the same day as sentence_times and as
  // rejected_time.
  const closed = { close_state: state, sentence_times: day }
  if (state === 3) return { ...closed, mediate_time: day, mediate_reason: reason, mediate_image: document }
  // This outcome passes on no document, even if there is one.
  if (state === 5) return { ...closed, charges_time: day, charges_reason: reason }
  if (state === 6) return { ...closed, rejected_time: day, rejected_reason: reason, rejected_images: document }
  // Whatever isn't 3, 5 or 6 ends up here and counts as a sentence.
  return { ...closed, sentence_time: day, sentence_images: document }
}

/**
 * Turns a lawsuit into the flat row that both the lists and the detail page use. The caller
 * matters just for the red dot; the rest is the same for everybody. The company has to exist,
 * while a project or a hearing may be missing: without a hearing its whole group of fields is left
 * out.
 */
function lawsuitRow(caller: Caller, lawsuit: Lawsuit) {
  const { hearing, others } = lawsuit
  // Compared with null below, so that dot is 1 for any mark there is, and 0 without one.
  const redDotId = markOf(caller, lawsuit)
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
    information: others.map(partyRow),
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
    ...outcomeFields(lawsuit),
    dot: Number(redDotId !== null),
    redDotId,
  } satisfies Judgment
}

// Two requests share this answer, and their queries name the search text differently. The one with
// name in it knows no project, so null switches that condition off.
serve([fileApi.sentenceList, reimApi.litigation], (query, caller) => {
  const { case_state, org_id, pageIndex } = query
  const [text, projectId] = 'name' in query ? [query.name, null] : [query.case_number_or_name, query.project_id]
  // A condition whose value is empty lets everything pass. Ids and states are turned into numbers
  // first, because strict comparison with text would never match. The search text may be part of
  // the name or of the number.
  const shown = lawsuitsIn(caller).filter(
    (lawsuit) =>
      (!org_id || lawsuit.orgId === Number(org_id)) &&
      (!projectId || lawsuit.projectId === Number(projectId)) &&
      (!case_state || stageOf(lawsuit) === Number(case_state)) &&
      (!text || `${lawsuit.name} ${lawsuit.number}`.includes(text)),
  )
  return pageOf(
    shown.map((lawsuit) => lawsuitRow(caller, lawsuit)),
    pageIndex,
  )
})

const head = viewer('head')
/**
 * The example needs a closed lawsuit that has a document, so the sample data must keep at least
 * one that the head can see.
 */
const closed = lawsuitsIn(head).find(({ outcome }) => outcome?.document)!
openWith({ 'pages/data/judgmentDetail': { item: lawsuitRow(head, closed) } })
