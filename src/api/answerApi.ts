import { list, locked, post, record } from './endpoint.ts'
import type { ChoiceNode, DataListPage, Id, ListPage, OrganisationUnit, Who } from './types.ts'

/** A question. Once answered, it is a standard answer. */
export interface Question {
  id: Id
  answer_title: string
  answer_describe: string
  /** The address of a picture */
  answer_images?: string | null
  /** 0 待回答, 1 已回答 */
  answer_status: number
  /** Who asked, and when */
  user_id?: Id
  user_dept_name?: string | null
  user_post_name?: string | null
  user_name?: string | null
  begin_time: string
  answer_answer_answer?: string | null
  /** Who is to answer; in the list 我的回答, who asked */
  answer_employee_name?: string | null
  answer_dept_name?: string | null
  answer_post_name?: string | null
  /** When it was answered, with an s in lists */
  answer_answer_time?: string | null
  answer_answer_times?: string | null
  /** Whom the answer is for */
  orgName?: string | null
  sy_proName?: string | null
  sy_dept_name?: string | null
  sy_post_name?: string | null
  /** Set where it is unread */
  dot?: number | boolean | null
}

/** Whom a standard answer is for. Without a 2 it needs a department. */
export interface AnswerScope {
  sy_org_id: Id
  sy_project_id: Id | null
  sy_dept_id: Id | null
  sy_post_id: Id | null
  /** 1 the departments of the company or project itself, 2 everybody below it */
  sy_org_id_down: 1 | 2
  sy_project_id_down: 1 | 2
}

interface QuestionForm extends Who {
  answer_title: string
  answer_describe: string
  answer_images: string | null
}

export interface NewQuestion extends QuestionForm {
  answer_status: 0
  /** Who is to answer: employee ids, joined with commas */
  answer_employee_id: string
  answer_dept_id: null
  answer_post_id: null
}

export interface NewStandardAnswer extends QuestionForm, AnswerScope {
  answer_status: 1
  answer_answer_answer: string
}

/** The answer to a question that others have asked. Its org_id is that of the scope. */
export interface Answer extends AnswerScope {
  id: Id
  answer_status: 1
  answer: 1
  answer_answer_answer: string
  answer_answer_user_id: Id
  answer_answer_org_id: Id
  org_id: Id
}

/** Hands a question over to another colleague. */
export interface QuestionTransfer {
  id: Id
  answer_employee_id: Id
  answer_status?: undefined
}

/** A colleague who might answer */
export interface Answerer {
  employee_id: Id
  employee_name: string
  user_head_portrait?: string | null
  /** The company has its id in one of these, as the list has it. */
  employee_org_id?: Id
  org_id?: Id
  org_name?: string | null
  dept_name?: string | null
  post_name?: string | null
  employee_dept_name?: string | null
  employee_post_name?: string | null
  employee_mobile?: string | null
  user_tel?: string | null
}

/** The user's own companies, projects, departments and posts */
export interface AnswerUnits {
  orginfoList?: OrganisationUnit[]
  projectLeader?: OrganisationUnit[]
  departList?: OrganisationUnit[]
  postList?: OrganisationUnit[]
}

// Questions

/** The library of standard answers */
export const answerQueries = list<
  { answer_yon: 1; pageIndex: number; orgId: Id; status: null; names: string | null; user_id: Id },
  DataListPage<Question>
>('/rest/v1/draloOaAnswerService/getDraloOaViewAnswerLibrary', 'dataList')
export const myQuestion = list<{ org: Id; pageIndex: number; myAsk: Id; names: string | null }, ListPage<Question>>(
  '/rest/v1/draloOaAnswerService/getDraloOaAnswerListPageByCondition',
)
export const getanswerData = myQuestion
/** What the user is to answer, or has answered. The company goes out under both names. */
export const daimyQuestion = list<
  { orgId: Id; org_id: Id; myAnswer: Id; status: 0; type: 1; pageIndex: number; names: string | null },
  ListPage<Question>
>('/rest/v1/draloOaAnswerService/getDaiWoHuiDalist')
export const getDaiWoHuiDa = daimyQuestion
export const getdetalData = record<{ id: Id; user_id?: Id }, Question>('/rest/v1/draloOaAnswerService/getDraloOaAnswerIdCdo')
export const getnewlyData = locked<NewQuestion | NewStandardAnswer>('/rest/v1/draloOaAnswerService/addDraloOaAnswer')
export const getstandardData = locked<Answer | QuestionTransfer>('/rest/v1/draloOaAnswerService/updateDraloOaAnswerById')
/** Declares a standard answer void, with the reason. */
export const getZuoFei = locked<Who & { id: Id; anLibrary_cancel_content: string }>(
  '/rest/v1/draloOaAnswerService/getMyselfReply',
)
export const AnswerRed = record<Who & { selectType: number }, { count1: number; count2: number; count3: number }>(
  '/rest/v1/draloUserCenterRemindServiceImpl/getHuiDaWenidChaXun',
)
export const getZiWenZiDa = post('/rest/v1/draloOaAnswerService/addSelfReply')
export const Answerbank = post('/rest/v1/draloOaAnswerService/getDraloOaAnswerListShiYin')

// Who answers, and for whom

export const getuserList = list<{ orgId: Id; user_id: Id }, ListPage<Answerer>>(
  '/rest/v1/draloOaAnswerService/getUserListByUserIdAndOrgIdTest',
)
export const answerQuerPeople = list<Who & { names: string | null }, ListPage<Answerer>>(
  '/rest/v1/draloOaAnswerService/getDraloOaAnswerQueryPeople',
)
/** A tree with employees at its third level */
export const getpersonnelData = list<{ org_id: Id }, ListPage<ChoiceNode>>('/rest/v1/draloOaAnswerService/transferProblems')
export const adaptationUnits = record<Who & { ty: '1' }, AnswerUnits>(
  '/rest/v1/draloOaAnswerService/getDraloOaBelongsAdaptationUnit',
)
export const myEmpList = post<Who>('/rest/v1/draloOaAnswerService/getDraloOaAnswerEmpList')
export const getchaXun = post('/rest/v1/draloOaAnswerService/getDraloRyListChaXun?org_id=53&user_id=3770')
export const Answerproject = post('/rest/v1/draloOaAnswerService/getRyProject')
export const Answerdept = post('/rest/v1/draloOaAnswerService/getRyDeptLis')
export const Answerpost = post('/rest/v1/draloOaAnswerService/getRyPostList')
