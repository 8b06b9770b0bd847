/** The earlier screens see the same work in states of their own, and know who has done what by other fields. */
import type { WorkArrangementRow, WorkQuery } from '../../src/api/arrangementApi.ts'
import { now } from '../dates.ts'
import { markOf } from '../marks.ts'
import { accountOf, personOf, superiorsOf, wordsFor } from '../people.ts'
import type { Caller } from '../serve.ts'
import { partsOf, stateOf, type Work } from './store.ts'

/** 0 待完成, 1 a wish waits for the arranger, 2 已完成, 3 超时完成, 4 已结束, 5 取消任务, 6 超时待完成 */
function earlierState(work: Work): number {
  // The exceptions have to come before the table, which knows only the number of the state and not
  // who ended the work or whether a wish is pending.
  const state = stateOf(work)
  if (state === 7 && work.cancellation!.endedBy) return 4
  if (state === 8 && work.refusal!.isRequest) return 1
  // A wish counts only while the work is open; once it is completed, say, the table decides.
  if (state < 3 && work.wish) return 1
  // Indexed by `stateOf`: 2 gives 6, 3 gives 2, and a plain refusal, 8, gives 4.
  return [0, 0, 6, 2, 3, 5, 6, 5, 4][state]!
}

export function earlierFace(caller: Caller, work: Work): Partial<WorkArrangementRow> {
  const { orgId, arranger, executor, refusal, wish, completion, cancellation } = work
  const by = wordsFor(arranger, orgId)
  const to = wordsFor(executor, orgId)
  // The latest other part that was handed on. If A's work went to B and then to C, C's row shows
  // the reason B's part was handed on.
  const takenFrom = partsOf(caller, work.pid).findLast((part) => part !== work && part.handedOn)
  const state = earlierState(work)
  const handle = stateOf(work) < 3 && work.start <= now()
  // In state 4 without `endedBy` the work was refused, so the executor is the one who ended it.
  const ender = state === 4 ? (cancellation?.endedBy ?? executor) : undefined
  // Approval type 2 stands for a refusal that waits, 1 for a wish. If the work was both handed
  // over and has a wish, the wish is spread last and its times win.
  return {
    work_state: state,
    work_approval_type: state === 1 ? (refusal ? 2 : 1) : 0,
    dot: Number(markOf(caller, work) !== null),
    replyDot: Number(markOf(caller, work) !== null && !!wish),
    arrangerDeptName: by.department,
    arrangerPostName: by.post,
    dept_name: by.department,
    post_name: by.post,
    handle,
    notHandle: !handle,
    work_complete_person: completion && personOf(executor).id,
    work_complete_name: completion && to.name,
    work_refuse_name: refusal && to.name,
    work_cancel_name: cancellation && by.name,
    work_end_person: ender && personOf(ender).id,
    work_end_name: ender && personOf(ender).name,
    work_end_times: ender && (cancellation ?? refusal)?.time,
    work_end_reason: ender && (cancellation ?? refusal)?.reason,
    ...(takenFrom && {
      work_updatetime_name: by.name,
      work_updatetime_starttime: work.start,
      work_updatetime_endtime: work.end,
      work_updatetime_reason: takenFrom.handedOn!.reason,
    }),
    ...(wish && {
      work_updatetime_name: to.name,
      work_updatetime_starttime: wish.start,
      work_updatetime_endtime: wish.end,
    }),
  }
}

export function isInEarlierList(caller: Caller, work: Work, query: WorkQuery): boolean {
  const { user_idS, iAudit, iArrange, MyUser_id, work_name, work_state, withCom, notCom } = query
  // When reviewing, `iArrange` 2 means work whose arranger has the caller as a superior; otherwise
  // the arranger is the one `MyUser_id` names. Without review it is the caller's own work, by
  // role.
  const isMeant = () => {
    if (iAudit && iArrange === 2) return superiorsOf(caller, work.arranger, work.orgId).includes(caller.account)
    if (iAudit) return work.arranger === accountOf(MyUser_id)
    return work[user_idS ? 'executor' : 'arranger'] === caller.account
  }
  // These are states of `earlierState`. `withCom` goes before `notCom`, and both before
  // `work_state`, where 0 also takes in overdue work (6). Other values, or none, find no entry and
  // leave the state open.
  const states = withCom ? [2, 3] : notCom ? [4, 5, 6] : { 0: [0, 6], 1: [1] }[work_state ?? -1]
  return isMeant() && (!states || states.includes(earlierState(work))) && work.name.includes(work_name ?? '')
}
