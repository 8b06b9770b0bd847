/*
 * Answers the requests about company rules, the form for new ones, and the duties of a post. Each
 * handler is registered with serve while the module loads. Rules come from rules.ts, which decides
 * whom they concern and records who has read them, and ruleRow turns them into the fields that
 * phones know. Duties have no store of their own: a post is found through the seats of the
 * accounts, and its text is looked up by the name of the post.
 */
import { regulationsApi } from '../../src/api/index.ts'
import type { Regulation } from '../../src/api/regulationsApi.ts'
import { found, same } from '../common.ts'
import { openWith, viewer } from '../examples.ts'
import { companiesOf, projectsOf, seatIn } from '../organisation.ts'
import { accounts, companies, companyOf, personOf, postIn, projectOf } from '../people.ts'
import { pageOf, serve } from '../serve.ts'
import { currentCompany } from '../shell/store.ts'
import { publishRule, read, rulesFor, rulesIn, type Rule } from './rules.ts'

/**
 * Shared by the list, the detail and the example page. What a rule leaves open becomes empty text.
 */
const ruleRow = ({ id, name, kind, orgId, projectId, department, post, publisher, published }: Rule): Regulation => ({
  id,
  regulations_name: name,
  rules_type: kind ?? '',
  org_name: companyOf(orgId)!.orgName,
  project_name: projectOf(projectId)?.name ?? '',
  dept_name: department ?? '',
  post_name: post ?? '',
  user_name: personOf(publisher).name,
  begin_times: published,
})

// Type 3, as a number, asks for the rules of the caller's subordinates; any other value asks for
// the caller's own.
serve(regulationsApi.getDet, ({ pageIndex, org_id, type }, caller) =>
  pageOf(rulesFor(caller, org_id, type === 3).map(ruleRow), pageIndex),
)
serve(regulationsApi.getRegulationDetail, ({ id }, caller) => {
  // Opening the detail counts as reading, and this comes before the readers are counted. With two
  // readers so far, a third person already sees 3.
  const rule = read(caller, id)
  // The detail calls this field begin_time where the list says begin_times, so it is taken out of
  // the row and added under the other name.
  const { begin_times: begin_time, ...row } = ruleRow(rule)
  return {
    ...row,
    begin_time: begin_time!,
    open_rules: rule.isForOwners ? 2 : 1,
    see: rule.readers.size,
    regulations_remarks: rule.content,
  }
})
serve(regulationsApi.getSeePerson, ({ id }, caller) => {
  // Looks the rule up without read, so that viewing the list of readers doesn't make the caller
  // one of them.
  const { readers, orgId } = found(rulesIn(caller).find((rule) => same(rule.id, id)))
  return {
    datalist: [...readers].map(([account, time]) => {
      const { department, post } = postIn(account, orgId)
      return { dept_name: department, post_name: post, user_name: personOf(account).name, begin_time: time }
    }),
  }
})

// New rules

serve(regulationsApi.companyData, (_, caller) => ({
  datalist: companiesOf(caller).map(({ orgId, orgName }) => ({ org_id: orgId, org_name: orgName })),
}))
// Without a company, the projects of all companies are offered.
serve(regulationsApi.projectData, ({ org_id }) => ({
  datalist: org_id ? projectsOf(org_id) : companies.flatMap(({ orgId }) => projectsOf(orgId)),
}))
// If the form names no company, the rule goes to the one the caller is currently in.
serve(regulationsApi.newlyData, (form, caller) => publishRule(caller, form, Number(form.company_id ?? currentCompany(caller))))

// Duties

const duties: Record<string, string> = {
  楼栋管家:
    '一、每日巡查所管楼栋一次，记录并上报公共设施的损坏。\n二、受理业主的报修、咨询与投诉，30 分钟内回复。\n三、每月上门催缴物业费，并做好记录。',
  夜班门岗: '一、22:00 至次日 6:00 值守大门，登记来访人员与车辆。\n二、每两小时巡查一次地库出入口。',
  水电维修工: '一、接单后按约定时间上门维修，完工后请业主签字。\n二、每周检查水泵房、配电房各一次。',
  收费员: '一、收取物业费、停车费，当面开具票据。\n二、当日现金在下班前转存，并登记现金转存记录。',
  项目经理: '一、负责项目的全面管理，审批员工的各项申请。\n二、每周召开一次项目例会，每月向总经理汇报。',
  总经理: '一、主持公司的经营与管理工作。\n二、审批各项目的重大支出与合同。',
  巡逻岗: '一、按路线与时间巡逻，在各点位签到。\n二、发现险情立即上报，并守在现场。',
}

// The list has a single row, the caller's own post in the company asked for.
serve(regulationsApi.getPostList, ({ org_id, pageIndex }, { account }) => {
  const { postId, projectId, department, post } = seatIn(account, org_id)
  const row = {
    post_id: postId,
    org_name: companyOf(org_id)!.orgName,
    pro_name: projectOf(projectId)?.name ?? '',
    dept_name: department,
    post_name: post,
  }
  return pageOf([row], pageIndex)
})
serve(regulationsApi.getDetail, ({ post_id }) => {
  // The request brings nothing but the id of a post, so the seats of all accounts in all companies
  // are searched. If several people share the post, the first one found will do.
  const seats = accounts.flatMap((account) => companies.map(({ orgId }) => seatIn(account, orgId)))
  const { department, post } = found(seats.find(({ postId }) => same(postId, post_id)))
  // The text depends on the post's name alone. A post without an entry in duties gets undefined.
  return { dept_name: department, post_name: post, post_education: duties[post] }
})

// The third rule, number 913, is the one with a table, a list and pictures. Reordering rulesIn
// changes the example.
openWith({ 'pages/regulations/detailsRegulations': { item: ruleRow(rulesIn(viewer('head'))[2]) } })
