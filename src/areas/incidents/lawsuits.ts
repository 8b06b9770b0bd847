import type { LawsuitClosing } from '@/api/reimApi'
import { dateText, parseDate } from '@/common/dates'
import { who } from '@/common/session'
import type { State } from '@/components/records/StateTag.vue'

/** The stages of a lawsuit, by their case_state */
export const [toFile, toSchedule, toHear, toClose, closed] = [1, 4, 5, 2, 3]

/** How they look in a list */
export const stageStates: Record<number, State> = {
  [toFile]: 'waiting',
  [toSchedule]: 'running',
  [toHear]: 'running',
  [toClose]: 'running',
  [closed]: 'passed',
}

/** The day of a time, or nothing where it is none */
export function dayOf(time: string | null | undefined): string {
  const date = parseDate(time)
  return Number.isNaN(date.getTime()) ? '' : dateText(date)
}

/** What is entered where a lawsuit ends */
export interface Ending {
  day: string
  reason: string
  /** The address of a document */
  paper: string
  /** 1 胜诉, 2 败诉, 4 其他 */
  outcome: 1 | 2 | 4
}

/** A way in which a lawsuit ends: the stages that offer it, its words, and what it sends */
export interface Closing {
  stages: number[]
  button: string
  title: string
  confirmText: string
  dayLabel: string
  reason?: { label: string; placeholder: string }
  paper?: { label: string; missing: string }
  /** Whether there is an outcome to choose */
  isJudgement?: boolean
  stepOf: (ending: Ending) => LawsuitClosing
}

/** In the order of their buttons */
export const closings: Closing[] = [
  {
    stages: [toHear],
    button: '驳回',
    title: '诉讼驳回',
    confirmText: '确认驳回',
    dayLabel: '驳回时间：',
    reason: { label: '驳回原因：', placeholder: '请输入驳回原因' },
    paper: { label: '点击上传驳回文书', missing: '请上传驳回文书' },
    stepOf({ day, reason, paper }) {
      const { user_id: rejected_user_id, org_id } = who()
      const told = { rejected_time: day, rejected_reason: reason, rejected_images: paper }
      return { ...told, org_id, rejected_user_id, close_state: 6, case_state: 3 }
    },
  },
  {
    stages: [toHear, toClose],
    button: '撤诉',
    title: '诉讼撤回',
    confirmText: '确认撤诉',
    dayLabel: '撤诉时间：',
    reason: { label: '撤诉原因：', placeholder: '请输入撤诉原因' },
    stepOf: ({ day, reason }) => ({ charges_time: day, charges_reason: reason, ...who(), close_state: 5, case_state: 3 }),
  },
  {
    stages: [toFile, toSchedule, toHear, toClose],
    button: '调解',
    title: '诉讼调解',
    confirmText: '确认调解',
    dayLabel: '调解时间：',
    reason: { label: '调解说明：', placeholder: '请输入调解说明' },
    paper: { label: '点击上传调解书', missing: '请上传调解书' },
    stepOf: ({ day, reason, paper }) => ({
      mediate_time: day,
      mediate_reason: reason,
      mediate_image: paper,
      close_state: 3,
      case_state: 3,
    }),
  },
  {
    stages: [toClose],
    button: '上传裁判书',
    title: '上传裁判书',
    confirmText: '确认结案',
    dayLabel: '判决时间：',
    paper: { label: '点击上传裁判书', missing: '请上传裁判书' },
    isJudgement: true,
    stepOf({ day, paper, outcome }) {
      const { user_id: upload_user_id, org_id } = who()
      return { sentence_time: day, org_id, upload_user_id, sentence_images: paper, close_state: outcome, case_state: 3 }
    },
  },
]
