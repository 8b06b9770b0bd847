/** What colleagues ask each other. An answer stays in the library, for those whom it concerns. */
import { answerApi } from '../../src/api/index.ts'
import type { Answerer, AnswerScope, Question as QuestionFace } from '../../src/api/answerApi.ts'
import type { ChoiceNode, Id } from '../../src/api/types.ts'
import { found, nextId, numberFrom, same } from '../common.ts'
import { countBy, countOnTab } from '../counters.ts'
import { now, on } from '../dates.ts'
import { openWith, viewer } from '../examples.ts'
import { mark, markOf, unmark } from '../marks.ts'
import { accountOfEmployee, departmentsAt, employeesAt, postsAt, projectsOf, seatIn } from '../organisation.ts'
import {
  accounts,
  companyOf,
  inChargeFor,
  personOf,
  profileOf,
  projectOf,
  subordinatesOf,
  superiorsOf,
  wordsFor,
  worksFor,
  type Account,
} from '../people.ts'
import { photoOf } from '../photos.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { notify } from '../sockets.ts'
import { perWorld, type Visitor } from '../worlds.ts'

/**
 * Whether `answer` is there decides everything else: without it the question waits for its
 * answerer, with it the question belongs to the library and can't be answered again or passed on.
 */
interface Question {
  id: number
  orgId: number
  asker: Account
  answerer: Account
  title: string
  text: string
  photo: string | null
  asked: string
  answer?: { text: string; time: string; scope: AnswerScope }
}

/**
 * New questions are pushed into this same list and answers are written onto its objects, so
 * whoever changes something must work on these objects and not on copies.
 */
const questionsIn = perWorld((visitor): Question[] => {
  const question = (asker: Account, answerer: Account, title: string, text: string, more: Partial<Question> = {}): Question => ({
    id: 0,
    orgId: 12,
    asker,
    answerer,
    title,
    text,
    photo: null,
    asked: on(-1, '10:40'),
    ...more,
  })
  // With `sy_org_id_down` at 2, isFor stops as soon as the company matches, so the empty project,
  // department and post are never compared.
  const forAll: AnswerScope = {
    sy_org_id: 12,
    sy_org_id_down: 2,
    sy_project_id: null,
    sy_project_id_down: 1,
    sy_dept_id: null,
    sy_post_id: null,
  }
  const waiting = question(
    'repairer',
    'manager',
    '消防水压低于多少要上报？',
    '3号楼顶楼消防栓压力表读数 0.12 兆帕，不确定是否正常。',
    {
      photo: photoOf('gauge'),
    },
  )
  const answered = question('caretaker', 'manager', '业主要求查看监控怎么办理？', '业主的电动车被刮，想看地库监控。', {
    asked: on(-3, '15:10'),
    answer: {
      text: '请业主填写《监控查阅申请表》，\n由项目经理签字后，在监控室由值班员陪同查看，不得拷贝。',
      time: on(-2, '09:05'),
      scope: forAll,
    },
  })
  // An answered question is news only to those with a mark on it. This one gives the caretaker an
  // unread answer from the start, until they open its details.
  mark(visitor, answered, 'caretaker')
  return numberFrom(7301, [
    waiting,
    answered,
    question('cashier', 'cashier', '业主交费后多久能开发票？', '前台经常被问到。', {
      asked: on(-20, '11:30'),
      answer: { text: '到账当天即可开具电子发票，发到业主登记的手机上。', time: on(-20, '11:30'), scope: forAll },
    }),
  ])
})

/**
 * A question without an answer is in nobody's library. An answered one is shown to its asker, its
 * answerer, those within its scope, and the superiors of anybody within it.
 */
function isFor({ account, ...visitor }: Caller, { answer, answerer, asker }: Question): boolean {
  if (!answer) return false
  const { scope } = answer
  const concerns = (one: Account) => {
    const { orgId, projectId, departmentId, postId } = seatIn(one, scope.sy_org_id)
    // seatIn falls back to a person's first seat when they have none in the company. Somebody who
    // only works in company 31 would otherwise be measured by that seat against a scope for
    // company 12.
    if (!same(orgId, scope.sy_org_id)) return false
    if (scope.sy_org_id_down === 2) return true
    // The scope narrows step by step, from project to department to post. A missing project id
    // skips this check, which does no harm to a department scope, since a department's number
    // already stands for one company and project.
    if (scope.sy_project_id && !same(projectId, scope.sy_project_id)) return false
    if (scope.sy_project_id_down === 2) return true
    // Without a post the whole department is meant. With one, both the department and the post
    // have to match.
    return same(departmentId, scope.sy_dept_id) && (!scope.sy_post_id || same(postId, scope.sy_post_id))
  }
  // One concerned person below the caller is enough. Superiors are looked up in the company that
  // the answer is for, not the one where it was asked.
  const isAbove = accounts.some((one) => concerns(one) && superiorsOf(visitor, one, scope.sy_org_id).includes(account))
  return [asker, answerer].includes(account) || concerns(account) || isAbove
}

/** Whoever is asked or, once they have left, their next superior */
const answererOf = (visitor: Visitor, { answerer, orgId }: Question) => inChargeFor(visitor, answerer, orgId)
/** What waits for the caller's answer, or brings them one that they have yet to read */
const isNewsTo = (caller: Caller, question: Question) =>
  question.answer ? markOf(caller, question) !== null : answererOf(caller, question) === caller.account

/**
 * Turns a question into the row that all lists and the details share. What depends on an answer is
 * null while there is none, and the status is then 0 instead of 1. The short time falls back to
 * when it was asked.
 */
function faceFor(caller: Caller, question: Question): QuestionFace {
  const { answer } = question
  const asker = wordsFor(question.asker, question.orgId)
  const answerer = wordsFor(question.answerer, question.orgId)
  const scope = answer?.scope
  // A scope may name a department without its project, so the head office and all projects are
  // searched. departmentsOf is a constant declared further down; this works because faceFor is
  // first called at the very end, after that declaration.
  const department = scope?.sy_dept_id && departmentsOf(scope.sy_org_id).find(({ dept_id }) => same(dept_id, scope.sy_dept_id))
  const post = scope?.sy_post_id && postsAt({ dept_id: scope.sy_dept_id }).find(({ post_id }) => same(post_id, scope.sy_post_id))
  return {
    id: question.id,
    user_id: personOf(question.asker).id,
    answer_title: question.title,
    answer_describe: question.text,
    answer_images: question.photo,
    answer_status: answer ? 1 : 0,
    answer_answer_answer: answer?.text ?? null,
    begin_time: question.asked,
    answer_answer_time: answer?.time ?? null,
    answer_answer_times: (answer?.time ?? question.asked).slice(0, 16),
    user_dept_name: asker.department,
    user_post_name: asker.post,
    user_name: asker.name,
    answer_employee_name: answerer.name,
    answer_dept_name: answerer.department,
    answer_post_name: answerer.post,
    orgName: scope ? companyOf(scope.sy_org_id)?.orgName : null,
    sy_proName: scope ? (projectOf(scope.sy_project_id)?.name ?? null) : null,
    sy_dept_name: department ? department.dept_name : null,
    sy_post_name: post ? post.post_name : null,
    dot: isNewsTo(caller, question),
  }
}

/** An answer belongs to the company that it is for, wherever it was asked. */
const libraryOf = ({ orgId, answer }: Question): Id => answer?.scope.sy_org_id ?? orgId

/**
 * `names` is searched for in the title, and null finds every title. Sorting, newest first, touches
 * only the array that filter has made, so the stored order stays as it is. `home` says which
 * company a question counts towards.
 */
const ofCompany = (caller: Caller, orgId: Id, names: string | null, home = ({ orgId }: Question): Id => orgId) =>
  questionsIn(caller)
    .filter((question) => same(home(question), orgId) && question.title.includes(names ?? ''))
    .sort((one, other) => other.asked.localeCompare(one.asked))

// Filters by isFor before cutting the page, so that the total counts only what the caller may see.
// The rows go out as `dataList`, with a capital L, unlike the `datalist` that pageOf returns.
serve(answerApi.answerQueries, ({ orgId, names, pageIndex }, caller) => {
  const { datalist, total } = pageOf(
    ofCompany(caller, orgId, names, libraryOf).filter((question) => isFor(caller, question)),
    pageIndex,
  )
  return { dataList: datalist.map((question) => faceFor(caller, question)), total }
})
// Goes by the company where the question was asked, even if its answer is for another one. The
// flatMap drops other people's questions and converts the rest in one go.
serve(answerApi.myQuestion, ({ org, names, pageIndex }, caller) =>
  pageOf(
    ofCompany(caller, org, names).flatMap((question) => (question.asker === caller.account ? faceFor(caller, question) : [])),
    pageIndex,
  ),
)
/** In this list the name of whoever has asked stands in the answerer's field. */
serve(answerApi.daimyQuestion, ({ org_id, names, pageIndex }, caller) =>
  pageOf(
    ofCompany(caller, org_id, names)
      .filter((question) => answererOf(caller, question) === caller.account)
      .map((question) => ({ ...faceFor(caller, question), answer_employee_name: personOf(question.asker).name })),
    pageIndex,
  ),
)

const questionOf = (caller: Caller, id: unknown) => found(questionsIn(caller).find((question) => same(question.id, id)))

// The mark goes first, since faceFor works out `dot` from it: an answer that is being read must
// not come back as unread.
serve(answerApi.getdetalData, ({ id }, caller) => {
  const question = questionOf(caller, id)
  unmark(caller, question, caller.account)
  return faceFor(caller, question)
})

/**
 * A scope has to end somewhere: at the whole company, at a whole project, or at a department. With
 * 1, 1 and no department it is refused; with 1 and 2 it passes without one. A post is optional.
 */
function checkScope({ sy_org_id_down, sy_project_id_down, sy_dept_id }: AnswerScope) {
  if (sy_org_id_down !== 2 && sy_project_id_down !== 2 && !sy_dept_id) throw new Refusal('请选择部门')
}

/**
 * Forms carry the title, text and status beside the scope. Only these six fields are kept with the
 * answer.
 */
const scopeIn = ({ sy_org_id, sy_org_id_down, sy_project_id, sy_project_id_down, sy_dept_id, sy_post_id }: AnswerScope) => ({
  sy_org_id,
  sy_org_id_down,
  sy_project_id,
  sy_project_id_down,
  sy_dept_id,
  sy_post_id,
})

// Either files a question together with its answer, the caller then being both asker and answerer,
// or puts it to a colleague.
serve(answerApi.getnewlyData, (form, caller) => {
  const question: Question = {
    id: nextId(),
    orgId: Number(form.org_id),
    asker: caller.account,
    answerer: caller.account,
    title: form.answer_title,
    text: form.answer_describe,
    photo: form.answer_images,
    asked: now(),
  }
  if (form.answer_status === 1) {
    // Refuses before anything is stored, so a form with an incomplete scope leaves no question
    // behind.
    checkScope(form)
    question.answer = { text: form.answer_answer_answer, time: now(), scope: scopeIn(form) }
  } else {
    // The form may hold several employee ids with commas between them, and the first is taken:
    // '712,931' gives 712, which accountOfEmployee turns into the person with id 7.
    question.answerer = found(accountOfEmployee(form.answer_employee_id.split(',')[0]))
  }
  questionsIn(caller).push(question)
  notify(caller, question.answerer)
})

// Answers a waiting question or hands it on. Both checks come before any change, so a refused
// request leaves the question as it was.
serve(answerApi.getstandardData, (change, caller) => {
  const question = questionOf(caller, change.id)
  if (question.answer) throw new Refusal('该问题已回答')
  // Compares with whoever is in charge now, not with the stored answerer, so that a superior can
  // step in for somebody who has left.
  if (answererOf(caller, question) !== caller.account) throw new Refusal('该问题已转给其他同事')
  if (change.answer_status === 1) {
    checkScope(change)
    question.answer = { text: change.answer_answer_answer, time: now(), scope: scopeIn(change) }
    // The caller may be such a superior, so the name on the answer becomes theirs. The mark then
    // makes the answer news to the asker.
    question.answerer = caller.account
    mark(caller, question, question.asker)
    notify(caller, question.asker)
  } else {
    // Only the answerer changes. The question stays unanswered, leaves the caller's waiting list
    // and counts as news for the new answerer.
    question.answerer = found(accountOfEmployee(change.answer_employee_id))
    notify(caller, question.answerer)
  }
})

/**
 * Every item of news is either a read-worthy answer or a waiting question, so countAnswers and
 * countQuestions always add up to the length of this list.
 */
const newsTo = (caller: Caller, org: unknown) =>
  questionsIn(caller).filter((question) => same(question.orgId, org) && isNewsTo(caller, question))
const countAnswers = (caller: Caller, org: unknown) => newsTo(caller, org).filter(({ answer }) => answer).length
const countQuestions = (caller: Caller, org: unknown) => newsTo(caller, org).filter(({ answer }) => !answer).length

countOnTab(643, countAnswers)
countOnTab(644, countQuestions)
countBy('huiDaCount', (caller, org) => newsTo(caller, org).length)
serve(answerApi.AnswerRed, ({ org_id }, caller) => ({
  count1: 0,
  count2: countAnswers(caller, org_id),
  count3: countQuestions(caller, org_id),
}))

// Whom one can ask, and whom an answer may be for

const placesOf = (org_id: Id) => [{ project_id: undefined, project_name: '总公司' }, ...projectsOf(org_id)]
/**
 * The head office comes first, as a place without a project id; seatsAt takes that to mean seats
 * that belong to no project.
 */
const departmentsOf = (org_id: Id) => placesOf(org_id).flatMap(({ project_id }) => departmentsAt({ org_id, project_id }))

/**
 * Leaves out the caller and whoever doesn't work for the company. The employee id is the one for
 * this company, as accountOfEmployee expects when the form comes back.
 */
function candidatesOf(caller: Caller, orgId: Id): Answerer[] {
  return accounts
    .filter((account) => account !== caller.account && worksFor(caller, account, orgId))
    .map((account) => {
      const { name, company, project, department, post } = wordsFor(account, orgId)
      const { tel, portrait } = profileOf(caller, account)
      return {
        employee_id: seatIn(account, orgId).employeeId,
        employee_name: name,
        user_head_portrait: portrait,
        employee_org_id: orgId,
        org_id: orgId,
        org_name: project ?? company,
        dept_name: department,
        post_name: post,
        employee_dept_name: department,
        employee_post_name: post,
        employee_mobile: tel,
        user_tel: tel,
      }
    })
}

/** The caller's own name means everybody. */
serve(answerApi.answerQuerPeople, ({ org_id, names }, caller) => ({
  datalist: candidatesOf(caller, org_id).filter(
    ({ employee_name }) => names === caller.person.name || employee_name.includes(names ?? ''),
  ),
}))
serve(answerApi.getuserList, ({ orgId }, caller) => ({ datalist: candidatesOf(caller, orgId) }))
serve(answerApi.myEmpList, () => ({ datalist: [] }))

/** Where the caller works, and everybody below them */
serve(answerApi.adaptationUnits, ({ org_id }, caller) => {
  const below = subordinatesOf(caller, caller.account, org_id).filter((account) => worksFor(caller, account, org_id))
  const seats = [caller.account, ...below].map((account) => seatIn(account, org_id))
  // Rows made afresh are never the same object, so they are compared by their JSON text. Ten
  // people in one department thus yield one row.
  const unique = <Row>(rows: Row[]) => [...new Map(rows.map((row) => [JSON.stringify(row), row])).values()]
  return {
    orginfoList: [{ org_id }],
    projectLeader: unique(
      seats.flatMap(({ projectId }) => (projectId ? { project_id: projectId, project_name: projectOf(projectId)!.name } : [])),
    ),
    departList: unique(seats.map(({ departmentId, department }) => ({ dept_id: departmentId, dept_name: department }))),
    postList: unique(seats.map(({ postId, post }) => ({ post_id: postId, post_name: post }))),
  }
})

// Builds three levels: places, their departments, and the people in them. The head office has no
// project id and takes the company's id for its node.
serve(answerApi.getpersonnelData, ({ org_id }, caller) => {
  const node = (id: Id, nam: string, lower: ChoiceNode[]): ChoiceNode => ({ id, nam, choose: false, lower })
  return {
    datalist: placesOf(org_id).map(({ project_id, project_name }) =>
      node(
        project_id ?? org_id,
        project_name,
        departmentsAt({ org_id, project_id }).map(({ dept_id, dept_name }) =>
          node(
            dept_id,
            dept_name,
            employeesAt(caller, { dept_id }).map(({ account, employeeId }) => node(employeeId, personOf(account).name, [])),
          ),
        ),
      ),
    ),
  }
})

const viewerOfAll = viewer('manager')
/**
 * Relies on the order in questionsIn: the first must be the waiting question and the second the
 * answered one. The manager is the answerer of both.
 */
const [waiting, answered] = questionsIn(viewerOfAll).map((question) => faceFor(viewerOfAll, question))
// The first page gets its item as the waiting list delivers it, with the asker's name in the
// answerer's field.
openWith({
  'pages/answer/answerDeta': { item: { ...waiting!, answer_employee_name: waiting!.user_name } },
  'pages/answer/waitAnswer': { item: answered! },
  'pages/answer/detailsAnswer': { item: answered! },
  'pages/answer/transferAnswer': { id: waiting!.id },
})
