import { ref } from 'vue'
import { arrangementApi } from '@/api'
import type { WorkArrangement, WorkArrangementRow } from '@/api/arrangementApi'
import { dayOf } from '@/common/dates'
import { sameId, who } from '@/common/session'
import { splicing } from '@/common/texts'
import type { Block } from '@/components/records/WorkBlocks.vue'
import { useRecord } from '@/composables/useRecord'
import { onLoad, useNavigation, useScreen } from '@/screens/hooks'
import { pageUrl } from '@/screens/url'
import { useDeeds, type Deed } from '@/composables/useDeeds'
import { timeLeft } from '../works'

/** The earlier screens have states of their own, and each names them in its own words. */
export type Words = Record<number, string | Record<number, string>>
/** In state 1, `work_approval_type` tells what the arranger is asked for. */
export const wishes = { 1: '修改时间', 2: '拒绝安排' }

export function wordOf(words: Words, work: WorkArrangement | undefined): string | undefined {
  const word = work && words[work.work_state]
  return typeof word === 'object' ? word[work?.work_approval_type ?? 0] : word
}

type Time = string | null | undefined
export const span = (start: Time, end: Time, between = '~') => splicing(false, [start, end], between)

/** The work that an earlier screen's address names by its id alone, and the ways on from there */
export function useEarlierWork({ byDay = false, asUser = false } = {}) {
  const { navigateTo, redirectTo } = useNavigation()
  const { id = '' } = useScreen().query
  const {
    record: work,
    load,
    refresh,
  } = useRecord(async () => {
    const found = await arrangementApi.getDetailsData({ id, ...(asUser && { work_user_id: who().user_id }) })
    if (!byDay) return found
    const { work_start_time, work_end_time, work_updatetime_starttime, work_updatetime_endtime } = found
    return {
      ...found,
      work_start_time: dayOf(work_start_time),
      work_end_time: dayOf(work_end_time),
      work_updatetime_starttime: dayOf(work_updatetime_starttime),
      work_updatetime_endtime: dayOf(work_updatetime_endtime),
    }
  })
  if (id) onLoad(load)

  /** What a sheet asks the reason for */
  const asksFor = ref<'refusal' | 'end'>()
  const [act, acting] = useDeeds(work, refresh, { close: () => (asksFor.value = undefined) })
  const isOwn = (user: WorkArrangement['user_id'] | null | undefined) => sameId(user, who().user_id)

  /** The current forms go by both ids, where the work has them. */
  const key = () => (work.value!.pid ? { pid: work.value!.pid, work_detail_id: work.value!.id } : { id })
  const completionForm = () =>
    pageUrl('pages/arrangement/completed/complete', { ...key(), project_id: work.value!.project_id || null })

  return {
    id,
    work,
    act,
    acting,
    asksFor,
    complete: () => navigateTo(completionForm()),
    completeInstead: () => redirectTo(completionForm()),
    handOn() {
      const { org_id, project_id, work_name } = work.value!
      return navigateTo(
        pageUrl('pages/arrangement/hang/upReassignment', { ...key(), org_id, project_id: project_id || null, name: work_name }),
      )
    },
    /** From the executor it asks the arranger to agree, from the arranger it cancels the work. */
    refuse: (work_refuse_reason: string | null, words?: string, way?: Deed['way']) =>
      act({
        async send() {
          const work_refuse_person = who().user_id
          const answer = await arrangementApi.updateWork({ id, operation: 2, work_refuse_person, work_refuse_reason })
          return words ?? (answer?.msg || '取消成功')
        },
        traceIn: ({ user_id, work_cancel_time, work_refuse_time }) => (isOwn(user_id) ? work_cancel_time : work_refuse_time),
        way,
      }),
    end: (work_end_reason: string | null, way: Deed['way']) =>
      act({
        async send() {
          await arrangementApi.endWork({ id, operation: 3, work_end_person: who().user_id, work_end_reason })
          return '当前工作已结束成功'
        },
        traceIn: ({ work_end_person, work_end_times }) => isOwn(work_end_person) && work_end_times,
        way,
      }),
  }
}

// Who has to do with it, on the lists

export const arrangerOf = ({ user_dept_name, user_post_name, user_name }: WorkArrangementRow) =>
  splicing(false, [user_dept_name, user_post_name, user_name], '~')
export const executorOf = (row: WorkArrangementRow, between = '~') =>
  splicing(
    false,
    [row.work_chooseperson_dept_name, row.work_chooseperson_post_name, row.work_chooseperson_employee_name],
    between,
  )

// What the records show, in blocks

export const arranged = (work: WorkArrangement): Block => ({
  facts: [
    ['安排人：', splicing(false, [work.arrangerDeptName, work.arrangerPostName, work.user_name], '~')],
    ['安排时间：', work.begin_time],
    ['工作地点：', work.work_position_text],
  ],
})

export const executorsOf = ({ dept_names, post_names, employee_names }: WorkArrangement) =>
  splicing(false, [dept_names, post_names, employee_names])

/** Whether somebody still has to do it: as it was arranged, once the arranger has answered a wish, or late */
const isOpen = ({ work_state }: WorkArrangement) => [0, 1, 6].includes(Number(work_state))

/** Who does what until when. The label of the time says which one: 剩余时间 is what is left, as long as that matters. */
export function task(work: WorkArrangement, executorLabel: string, timeLabel: '剩余时间：' | '执行时间：' | '任务时间：'): Block {
  const left = timeLabel === '剩余时间：'
  const time = left ? timeLeft(work) : span(work.work_start_time, work.work_end_time)
  return {
    facts: [[executorLabel, executorsOf(work)], (!left || isOpen(work)) && [timeLabel, time], ['工作内容：', work.work_content]],
    pictures: work.work_images,
  }
}

/** Another time limit, or another person */
export const change = (work: WorkArrangement, who = '改派人：', why = '改派原因：'): Block => ({
  facts: [
    [who, work.work_updatetime_name],
    ['开始时间：', work.work_updatetime_starttime],
    ['结束时间：', work.work_updatetime_endtime],
    [why, work.work_updatetime_reason],
  ],
})

export const refusal = (work: WorkArrangement): Block => ({
  facts: [
    ['拒绝人：', work.work_refuse_name],
    ['拒绝时间：', work.work_refuse_time],
    ['拒绝原因：', work.work_refuse_reason],
  ],
})

export const cancellation = (work: WorkArrangement): Block => ({
  facts: [
    ['取消人：', work.work_cancel_name],
    ['取消时间：', work.work_cancel_time],
    ['取消原因：', work.work_cancel_reason],
  ],
})

export const ending = (work: WorkArrangement, deed = '结束'): Block => ({
  facts: [
    [`${deed}人：`, work.work_end_name],
    [`${deed}时间：`, work.work_end_times],
    [`${deed}原因：`, work.work_end_reason],
  ],
})

export const completion = (work: WorkArrangement, person = work.work_complete_name, label = '完成内容：'): Block => ({
  facts: [
    ['完成人：', person],
    ['完成时间：', work.work_complete_time],
    [label, work.work_complete_content],
  ],
  pictures: work.work_complete_images,
})
