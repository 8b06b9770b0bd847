import type { Answerer, AnswerScope, Question } from '@/api/answerApi'
import type { Id } from '@/api/types'
import { companyName } from '@/common/scope'
import { splicing } from '@/common/texts'

/** By the answer_status */
export const answerWords = ['待回答', '已回答']
export const isWaiting = ({ answer_status }: Pick<Question, 'answer_status'>) => String(answer_status) === '0'
export const isAnswered = ({ answer_status }: Pick<Question, 'answer_status'>) => Number(answer_status) === 1

/** Whom an answer is for: the chosen units, and whether everybody below the company or project counts */
interface ScopeChoice {
  org: Id
  project: Id | null
  dept: Id | null
  post: Id | null
  wholeOrg: boolean
  wholeProject: boolean
}

/** Where everybody below a unit counts, what was chosen below it says nothing. */
export const scopeFields = ({ org, project, dept, post, wholeOrg, wholeProject }: ScopeChoice): AnswerScope => ({
  sy_org_id: org,
  sy_org_id_down: wholeOrg ? 2 : 1,
  sy_project_id: wholeOrg ? null : project,
  sy_project_id_down: wholeProject && !wholeOrg ? 2 : 1,
  sy_dept_id: wholeOrg || wholeProject ? null : dept,
  sy_post_id: wholeOrg || wholeProject ? null : post,
})

/** Without a whole company or project, a scope needs a department. */
export const needsDepartment = ({ sy_org_id_down, sy_project_id_down, sy_dept_id }: AnswerScope) =>
  sy_org_id_down === 1 && sy_project_id_down === 1 && sy_dept_id === null
export const noDepartment = '请选择部门，否则必须勾选公司以下或项目以下'

/** Where a colleague works, from the company down. Lists name most of it in one field or the other. */
export function postOf(person: Answerer): string {
  const company = person.org_name && companyName(person.employee_org_id ?? person.org_id, person.org_name)
  const department = person.dept_name || person.employee_dept_name
  return splicing(false, [company, department, person.post_name || person.employee_post_name])
}
