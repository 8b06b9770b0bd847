/*
 * Answers the requests about making finished work public to owners, and counts what still waits
 * for a decision. A work waits while its period is 0 and is public once the period is above 0.
 * Decisions go through ownDecision, which checks the work, the caller's right and the state,
 * before anything changes. The changes are made in the list from publicityIn itself, and notifyAll
 * follows them.
 */
import { organizationApi, workflowApi } from '../../src/api/index.ts'
import type { PublicityItem } from '../../src/api/workflowApi.ts'
import { found, nextId, same } from '../common.ts'
import { countBy } from '../counters.ts'
import { now } from '../dates.ts'
import { projectOf, wordsFor } from '../people.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { notifyAll } from '../sockets.ts'
import { handlerIn, mayPublish, publicityIn, type Publicity } from './store.ts'

// What owners see of finished work

function itemFor(caller: Caller, work: Publicity): PublicityItem {
  const { id, kind, name, projectId, worker, content, photos, completed, period, published } = work
  // The company comes from the project, not from the caller, since the worker's post depends on
  // it.
  const { company, project, department, post, ...who } = wordsFor(worker, projectOf(projectId)!.orgId)
  return {
    id,
    work_name: name,
    work_type: kind,
    user_name: who.name,
    org_name: company,
    pro_name: project,
    dept_name: department,
    post_name: post,
    work_content: content,
    work_complete_images: photos.join(','),
    work_complete_time: completed,
    work_public_time: published,
    labelList: [period ? '已公示' : '已申请公示'],
    dot: !period && mayPublish(caller, projectId),
    work_category: period || null,
    flag: period > 0 && mayPublish(caller, projectId),
  }
}

/** What the caller may decide about */
function ownDecision(caller: Caller, id: unknown, isPublished: boolean): Publicity {
  const work = found(publicityIn(caller).find((work) => same(work.id, id)))
  if (!mayPublish(caller, work.projectId)) throw new Refusal('只有第一处理岗位及其上级可以操作')
  // Refuses a decision made on an outdated page, such as approving a work that somebody else has
  // just approved.
  if (work.period > 0 !== isPublished) throw new Refusal('该工作的公示状态已变化，请刷新后再试')
  return work
}

function remove(caller: Caller, work: Publicity) {
  const all = publicityIn(caller)
  // The work has to be the object from this list, not a copy: indexOf would give -1 for a copy,
  // and splice would then take out the last one.
  all.splice(all.indexOf(work), 1)
  notifyAll(caller)
}

/** The longest of the periods, which come joined with commas */
function longest(periods: string): number {
  // '7,30,15' gives 30. An empty text gives 0 and a part that isn't a number gives NaN, and both
  // are refused.
  const period = Math.max(0, ...periods.split(',').map(Number))
  if (!period) throw new Refusal('请选择公示时间')
  return period
}

serve(organizationApi.getPublicity, ({ pro_id }, caller) => {
  // This is just a check: with a handler set, nothing is returned.
  if (!handlerIn(caller, pro_id)) throw new Refusal('该项目还没有设置工作公示的第一处理人')
})
serve(workflowApi.waitWorkPublicity, ({ pageIndex, project_id }, caller) =>
  pageOf(
    publicityIn(caller)
      .filter(({ projectId, period }) => same(projectId, project_id) && !period)
      .map((work) => itemFor(caller, work)),
    pageIndex,
  ),
)
serve(workflowApi.alreadyWorkPublicity, ({ pageIndex, work_pro_id, work_category }, caller) =>
  pageOf(
    publicityIn(caller)
      .filter(({ projectId, period }) => same(projectId, work_pro_id) && period >= work_category)
      .map((work) => itemFor(caller, work)),
    pageIndex,
  ),
)
serve(workflowApi.getPublicityDetails, ({ id }, caller) =>
  itemFor(caller, found(publicityIn(caller).find((work) => same(work.id, id)))),
)
serve(workflowApi.waitYesPublicity, ({ id, work_category }, caller) => {
  // Both calls can refuse, and they run before anything is assigned, so a refusal leaves the work
  // waiting.
  Object.assign(ownDecision(caller, id, false), { period: longest(work_category), published: now() })
  notifyAll(caller)
})
serve(workflowApi.waitNoPublicity, ({ id }, caller) => remove(caller, ownDecision(caller, id, false)))
serve(workflowApi.alreadyDelPublicity, ({ id }, caller) => {
  remove(caller, ownDecision(caller, id, true))
  return { msg: '撤销成功' }
})
serve(workflowApi.updateDraloOaWorkPublic, ({ id, work_category }, caller) => {
  const work = ownDecision(caller, id, true)
  // The work gets a new id along with its period, so the old one no longer finds it and the answer
  // has to tell the new one.
  Object.assign(work, { id: nextId(), period: longest(work_category) })
  notifyAll(caller)
  return { id: work.id }
})

// Counts under the same conditions as the dot in itemFor, within one company.
countBy(
  'workPublicRedDot',
  (caller, orgId) =>
    publicityIn(caller).filter(
      ({ projectId, period }) => !period && projectOf(projectId)!.orgId === orgId && mayPublish(caller, projectId),
    ).length,
)
