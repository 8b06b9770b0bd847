/** Where people may act, and who looked up whose phone number. */
import { answerApi, chargeApi, userApi } from '../src/api/index.ts'
import { companyOf, postIn, projects } from './people.ts'
import { perWorld, Refusal, serve } from './serve.ts'

/** The head office acts in the company and all its projects, everybody else in their own project. */
serve(chargeApi.projectName, ({ orgId }, { account }) => {
  const company = companyOf(orgId)
  const { projectId } = postIn(account, orgId)
  const nodes = projects
    .filter((project) => project.orgId === company?.orgId && (!projectId || project.id === projectId))
    .map((project) => ({ node_type: 2, node_id: project.id, node_name: project.name, organize_id: project.orgId }))
  if (projectId || !company) return { datalist: nodes }
  return {
    datalist: [{ node_type: 1, node_id: company.orgId, node_name: company.orgName, organize_id: company.orgId }, ...nodes],
  }
})

const lookUpsIn = perWorld(() => [] as object[])
serve(userApi.getviewPhone, (lookUp, caller) => {
  if (!lookUp.view_reason) throw new Refusal('请输入原因')
  return { id: lookUpsIn(caller).push(lookUp) }
})

serve(answerApi.AnswerRed, () => ({ count1: 2, count2: 0, count3: 12 }))
