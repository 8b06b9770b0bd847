/** How work is to be done, step by step. A superior reviews what somebody writes. */
import { workflowApi } from '../../src/api/index.ts'
import type { WorkflowRecord, WorkflowStep } from '../../src/api/workflowApi.ts'
import { found, nextId, numberFrom, same } from '../common.ts'
import { minutesAgo, now, on } from '../dates.ts'
import { viewer } from '../examples.ts'
import { choicesAt } from '../organisation.ts'
import { companyOf, personOf, projectOf, superiorsOf, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { notifyAll } from '../sockets.ts'
import { perWorld } from '../worlds.ts'

/**
 * The stored form of a procedure, which `faceFor` turns into what pages get. `orgId` decides who
 * reviews it and which list it is in, while `names` is only shown.
 */
interface Procedure {
  id: number
  orgId: number
  author: Account
  name: string
  category: number
  /** Where it applies: the company, and maybe a project, department and post of it */
  names: Pick<WorkflowRecord, 'workflow_org_name' | 'workflow_pro_name' | 'workflow_depa_name' | 'workflow_post_name'>
  place: string
  /**
   * A text that is compared as a text in `isDeletable`, so its format has to sort in the order of
   * time.
   */
  created: string
  /** 1 待审核, 2 已发布, 3 未通过 */
  state: number
  /**
   * Kept as parsed objects. They are JSON text only on the way in and out, in the handlers and
   * `faceFor`.
   */
  steps: WorkflowStep[]
}

const categories: Record<number, string> = { 1: '客户服务', 2: '工程维修', 3: '秩序维护', 4: '环境保洁' }
const [key, broom, drop] = ['key', 'broom', 'drop'].map(photoOf)

const step = (textarea: string, ...photos: string[]): WorkflowStep => ({ textarea, imgArr: photos.map((url) => ({ url })) })

const published: [name: string, category: number, place: string][] = [
  ['业主报修接待流程', 1, '客服中心'],
  ['装修申请受理流程', 1, '客服中心'],
  ['水泵房巡检流程', 2, '工程部'],
  ['电梯困人应急处置流程', 3, '监控室'],
  ['大堂保洁流程', 4, '各单元大堂'],
  ['垃圾分类清运流程', 4, '垃圾房'],
  ['访客登记流程', 3, '南门岗亭'],
  ['钥匙借用流程', 1, '客服中心'],
  ['高压配电房停送电操作及安全监护标准作业流程', 2, '配电房'],
  ['消防控制室值班流程', 3, '消防控制室'],
]

/**
 * The handlers add to and remove from the returned array in place, so they rely on getting the
 * same array for the same world each time.
 */
const proceduresIn = perWorld(() => {
  const project = { workflow_org_name: '绿源物业管理有限公司', workflow_pro_name: '阳光花园' }
  const guards = { ...project, workflow_depa_name: '秩序部', workflow_post_name: '巡逻岗' }
  // `more` is spread last and so replaces any default, such as state 2 or the three standard
  // steps.
  const procedure = (
    author: Account,
    name: string,
    category: number,
    place: string,
    more: Partial<Procedure> = {},
  ): Procedure => ({
    id: 0,
    orgId: 12,
    author,
    name,
    category,
    names: project,
    place,
    created: on(-30, '10:20'),
    state: 2,
    steps: [
      step('核对人员、工具和防护用品。', key!),
      step('按现场提示逐项完成，发现异常先拍照再处理。', broom!, drop!),
      step('清理现场，填写记录并签字。'),
    ],
    ...more,
  })
  // The guard's procedure has to stay first, because `exampleProcedure` takes element 0. The
  // published ones rotate through three authors: index 0 is the caretaker's, 1 the repairer's, 2
  // the manager's, 3 the caretaker's again.
  return numberFrom(1801, [
    procedure('guard', '夜间巡逻交接流程', 3, '北门岗亭', {
      names: guards,
      created: minutesAgo(20),
      state: 1,
      steps: [
        step('提前十分钟到岗，核对对讲机和钥匙。', key!),
        step('与上一班共同巡视一圈，确认无遗留问题。'),
        step('双方签字。'),
      ],
    }),
    procedure('caretaker', '空置房巡查流程', 1, '各楼栋', { created: on(-1, '14:30'), state: 1 }),
    procedure('caretaker', '快递代收流程', 1, '客服中心', { created: on(-12, '09:45'), state: 3 }),
    ...published.map(([name, category, place], index) =>
      procedure((['caretaker', 'repairer', 'manager'] as const)[index % 3]!, name, category, place),
    ),
  ])
})

/** Whoever has no superior reviews their own. */
const mayReview = ({ author, orgId }: Procedure, caller: Caller) => {
  // Anyone in the list of superiors may review, not just the nearest one.
  const superiors = superiorsOf(caller, author, orgId)
  return superiors.length ? superiors.includes(caller.account) : author === caller.account
}
/**
 * Worked out afresh on each call, so the right to delete runs out by itself: a procedure written
 * 20 minutes ago has 40 minutes left.
 */
const isDeletable = ({ created }: Procedure) => created > minutesAgo(60)

/**
 * The result depends on who looks. `delete` is true for the author at any time, but `falg` is 1
 * only while the author can still delete it.
 */
const faceFor = ({ account }: Caller, procedure: Procedure): WorkflowRecord => ({
  id: procedure.id,
  user_id: personOf(procedure.author).id,
  create_person: personOf(procedure.author).name,
  workflow_name: procedure.name,
  category_name: categories[procedure.category],
  ...procedure.names,
  workflow_working_position: procedure.place,
  create_time: procedure.created,
  create_times: procedure.created.slice(0, 16),
  workflow_state: procedure.state,
  workflow_step: JSON.stringify(procedure.steps),
  delete: procedure.author === account,
  falg: Number(procedure.author === account && isDeletable(procedure)),
})

/**
 * A snapshot taken on loading. Later changes to the stored procedure do not reach it.
 */
export const exampleProcedure = faceFor(viewer('head'), proceduresIn(viewer('head'))[0]!)

// A query with `workflow_state` asks for what the caller may review and ignores the company.
// Otherwise `type` picks from a list: 1 the caller's own, 2 those whose author has the caller as
// first superior, 3 the whole company's. Another number picks undefined, which filters everything
// out.
serve(workflowApi.workflowList, (query, caller) => {
  const { account } = caller
  const wanted = proceduresIn(caller).filter((procedure) => {
    if ('workflow_state' in query) return procedure.state === query.workflow_state && mayReview(procedure, caller)
    if (!same(procedure.orgId, query.org_id)) return false
    const [superior] = superiorsOf(caller, procedure.author, procedure.orgId)
    return [procedure.author === account, superior === account, true][query.type - 1]
  })
  return pageOf(
    wanted.map((procedure) => faceFor(caller, procedure)),
    query.pageIndex,
  )
})

serve(workflowApi.workflowAdd, (form, caller) => {
  const steps = JSON.parse(form.workflow_step) as WorkflowStep[]
  // Each step needs a text, but its photos are optional.
  if (!form.workflow_name || !steps.length || steps.some(({ textarea }) => !textarea)) throw new Refusal('流程填写不完整')
  const procedures = proceduresIn(caller)
  // A taken name comes back as an ordinary answer with code 1 instead of a `Refusal`. The check
  // covers all procedures of the world, whatever their company or state.
  if (procedures.some(({ name }) => name === form.workflow_name)) return { code: 1, msg: '该流程名称已存在' }
  const place = { org_id: form.workflow_org_id, project_id: form.workflow_pro_id, dept_id: form.workflow_depa_id }
  const departments = choicesAt(caller, 3, { org_id: place.org_id, project_id: place.project_id })
  const posts = choicesAt(caller, 4, place)
  // The form sends ids, but the names are stored. An id that is not among the choices leaves its
  // name undefined.
  const procedure: Procedure = {
    id: nextId(),
    orgId: Number(form.org_id),
    author: caller.account,
    name: form.workflow_name,
    category: Number(form.workflow_id),
    names: {
      workflow_org_name: companyOf(form.workflow_org_id)?.orgName,
      workflow_pro_name: projectOf(form.workflow_pro_id)?.name,
      workflow_depa_name: departments.find(({ dept_id }) => same(dept_id, form.workflow_depa_id))?.dept_name,
      workflow_post_name: posts.find(({ post_id }) => same(post_id, form.workflow_post_id))?.post_name,
    },
    place: form.workflow_working_position,
    created: now(),
    state: 1,
    steps,
  }
  procedures.unshift(procedure)
  notifyAll(caller)
  return { code: 0 }
})

// The fields present tell the requests apart: `state` means deletion, `workflow_step` means new
// steps, and otherwise `workflow_state` carries the decision.
serve([workflowApi.workflowQueRen, workflowApi.deleteDetail], (change, caller) => {
  const procedures = proceduresIn(caller)
  const procedure = found(procedures.find(({ id }) => same(id, change.id)))
  if ('state' in change) {
    // Checks again what `falg` told the page, since the hour may have run out after the list was
    // loaded.
    if (procedure.author !== caller.account || !isDeletable(procedure)) throw new Refusal('只能在一小时之内删除自己的流程')
    procedures.splice(procedures.indexOf(procedure), 1)
    notifyAll(caller)
    return 0
  }
  if (!mayReview(procedure, caller)) throw new Refusal('只有上级可以审核')
  // Once one superior has decided, the others are refused. Changing the steps leaves the state at
  // 1, so a decision can still follow.
  if (procedure.state !== 1) throw new Refusal('该流程已审核，请刷新后再试')
  if ('workflow_step' in change) procedure.steps = JSON.parse(change.workflow_step)
  else procedure.state = change.workflow_state
  notifyAll(caller)
  return 0
})

// Object keys are texts, so they are turned back into numbers.
serve(workflowApi.workFlCha, () => ({
  datalist: Object.entries(categories).map(([id, name]) => ({
    workflow_classify_id: Number(id),
    workflow_classify_name: name,
  })),
}))
