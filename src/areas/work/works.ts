import type { WorkArrangement } from '@/api/arrangementApi'
import { parseDate } from '@/common/dates'
import { splicing } from '@/common/texts'
import type { Block } from '@/components/records/WorkBlocks.vue'

/** By `work_state`, as the current screens read it */
export const states = ['待接单', '待完成', '超时待完成', '已完成', '超时完成', '已改派', '超时未完成', '已取消', '拒绝任务']

const punishments: Record<number, string> = {
  1: '虚假完成',
  2: '超时完成',
  3: '拒绝任务',
  4: '完成未达标',
  5: '超时未完成',
}
/** Whether somebody still has to do it */
const isOpen = ({ work_state }: WorkArrangement) => [0, 1, 2].includes(Number(work_state))

type Money = number | string | null | undefined
export const punishmentText = (type: number, money: Money) =>
  splicing(false, [punishments[type], money != null && `${money}元`], ' ')

/** 2天 3小时 5分 */
export const timeLeft = ({ days, hours, minutes }: WorkArrangement) =>
  days == null && hours == null && minutes == null ? '' : `${days ?? 0}天 ${hours ?? 0}小时 ${minutes ?? 0}分`

/** What the work is and what has become of it, for the current screens */
export function blocksOf(work: WorkArrangement, heading: string): (Block | false)[] {
  return [
    {
      heading,
      facts: [
        ['安排人：', splicing(false, [work.userDeptNames?.[0], work.employee_name])],
        ['安排时间：', work.begin_time],
        ['工作地点：', work.work_position_text],
      ],
    },
    {
      facts: [
        ['被安排人：', splicing(false, [work.work_employee_info, work.employee_names])],
        isOpen(work) && ['剩余时间：', timeLeft(work)],
        ['工作内容：', work.work_content],
      ],
      pictures: work.work_images,
    },
    !!work.work_complete_time && {
      heading: '完成信息',
      facts: [
        ['完成时间：', work.work_complete_time],
        ['完成说明：', work.work_complete_content],
      ],
      pictures: work.work_complete_images,
    },
    !!work.work_refuse_time && {
      heading: '拒绝信息',
      facts: [
        ['拒绝时间：', work.work_refuse_time],
        ['拒绝原由：', work.work_refuse_reason],
      ],
    },
    !!work.work_cancel_reason && {
      heading: '取消信息',
      facts: [
        ['取消时间：', work.work_cancel_time],
        ['取消原由：', work.work_cancel_reason],
      ],
    },
    !!work.punishment_type && {
      heading: '处罚信息',
      facts: [
        ['处罚类型：', punishmentText(work.punishment_type, work.timeout_punishment_money)],
        ['处罚时间：', work.punishment_time],
        ['处罚原由：', work.punishment_reason],
      ],
      pictures: work.punishment_image,
    },
    !!work.work_punish_type && {
      heading: work.punishment_type ? undefined : '处罚信息',
      facts: [
        ['处罚类型：', punishmentText(work.work_punish_type, work.work_punish_money)],
        ['处罚时间：', work.work_punish_time],
        ['处罚原由：', work.work_punish_reason],
      ],
      pictures: work.work_punish_image,
    },
    { labels: work.labelList },
  ]
}

const fixedReason = '工作安排超时处罚'

/** What taking the work away means for whoever had it: late work is punished, and a timely refusal only if the arranger wishes. */
export function punishmentFor({ work_state, work_refuse_time, work_end_time }: WorkArrangement) {
  const isLate =
    Number(work_state) === 2 || (!!work_refuse_time && !!work_end_time && parseDate(work_refuse_time) > parseDate(work_end_time))
  if (isLate) return { itIsPunish1: 'false', punishment: '1', punishment_reason: fixedReason } as const
  return { itIsPunish1: work_refuse_time ? 'true' : 'false', punishment: '0' } as const
}
