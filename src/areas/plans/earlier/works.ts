import { cycleplanApi } from '@/api'
import type { EarlierCycleWorkDetail } from '@/api/cycleplanApi'
import { upToMinutes } from '@/common/dates'
import { splicing } from '@/common/texts'
import type { Block } from '@/components/records/WorkBlocks.vue'
import { useRecord } from '@/composables/useRecord'
import { onLoad, useScreen } from '@/screens/hooks'
import { rhythm } from '../works'

/** By `cycle_state`, for works and plans */
export const earlierStates = ['待完成', '超时待完成', '已完成', '超时完成']

/** The work that the screen's address names, as the earlier screens read it, and what else a screen has to know with it */
export function useEarlierWork<More = unknown>(readMore?: (work: EarlierCycleWorkDetail) => Promise<More>) {
  const { id = '' } = useScreen().query
  const {
    record: work,
    load,
    refresh,
  } = useRecord(async () => {
    const found = await cycleplanApi.getdetailData({ id, pageIndex: 1 })
    return { ...found, more: await readMore?.(found) }
  })
  onLoad(load)
  return { id, work, refresh }
}

export const creatorOf = ({ user_dept_name, user_post_name, user_name }: EarlierCycleWorkDetail) =>
  splicing(false, [user_dept_name, user_post_name, user_name])
export const executorOf = ({ dept_name, post_name, employee_name }: EarlierCycleWorkDetail) =>
  splicing(false, [dept_name, post_name, employee_name])
export const spanOf = ({ cycle_start_time, cycle_over_time }: EarlierCycleWorkDetail): [string, string] => [
  upToMinutes(cycle_start_time),
  upToMinutes(cycle_over_time),
]

/** What there is to do, as both details of unfinished work show it */
export const taskOf = (work: EarlierCycleWorkDetail, executor = executorOf(work)): Block[] => [
  {
    facts: [
      ['计划创建人：', creatorOf(work)],
      ['工作位置：', work.cycle_position_text],
    ],
  },
  {
    facts: [
      ['执行岗位(人)：', executor],
      ['应执行时间：', spanOf(work)],
      ['计划循环周期：', rhythm(work.unit_cycle_period, work.cycle_period)],
      ['计划工作内容：', work.cycle_content],
    ],
    pictures: work.cycle_image,
  },
]
