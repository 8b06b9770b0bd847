import type { CycleWorkDetail, EarlierCycleWorkDetail, PlanWindow } from '@/api/cycleplanApi'
import { begunInPassing, isRefused } from '@/api/endpoint'
import { upToMinutes } from '@/common/dates'
import { parseJson, phrase } from '@/common/texts'
import type { Block } from '@/components/records/WorkBlocks.vue'

/** By `cycleState` */
export const states = ['待完成', '未完成', '已完成', '超时', '超时已完成']
export const isDone = ({ cycleState }: { cycleState: number }) => [2, 4].includes(Number(cycleState))

/** By `punishType` */
export const grades = ['正常', '未达标', '虚假完成', '未审批']

/** 1周3次 */
export const rhythm = (period: string | null, count: number | string | null) => (period && count ? `1${period}${count}次` : '')

function windowsOf(text: string | null | undefined): PlanWindow[] {
  const windows = parseJson(text ?? '')
  return Array.isArray(windows) ? windows : []
}

const weekday = (day: unknown) => '一二三四五六日'[Number(day) - 1] ?? ''
const windowTexts: Record<string, (window: PlanWindow) => string> = {
  日: ({ startTime, endTime }) => phrase`每天${startTime}点到${endTime}点；`,
  周: ({ startTime, endTime }) => phrase`每周周${weekday(startTime)}至周${weekday(endTime)}；`,
  月: ({ startTime, endTime }) => phrase`每月${startTime}号到${endTime}号；`,
  季: ({ startMonth, startTime, endMonth, endTime }) =>
    phrase`每季度第${startMonth}个月${startTime}号到第${endMonth}个月${endTime}号；`,
  年: ({ startMonth, startTime, endMonth, endTime }) => phrase`每年${startMonth}月${startTime}号到${endMonth}月${endTime}号；`,
}
windowTexts['天'] = windowTexts['日']!

/** What the other of the two services knows of a work, which may be nothing: then nobody has to hear of that. */
export const ifKnown = <Work>(read: () => Promise<Work>): Promise<Work | undefined> =>
  begunInPassing(read).catch((error) => {
    if (!isRefused(error)) throw error
    return undefined
  })

/** What the work is and what has become of it. `earlier` is the same work as the earlier screens read it. */
export function blocksOf(work: CycleWorkDetail, earlier?: EarlierCycleWorkDetail): (Block | false)[] {
  const windows = windowsOf(work.cycleSpecific)
  return [
    {
      facts: [
        ['编号：', work.id],
        ['创建人：', work.userName],
        ['创建时间：', work.beginTime],
        ['工作地点：', work.cyclePositionText],
      ],
    },
    {
      facts: [
        !!work.executor && ['执行岗位(人)：', work.executor],
        ['应执行时间：', [upToMinutes(work.cycleStartTime), upToMinutes(work.cycleOverTime)]],
        ['计划循环周期：', rhythm(work.unitCyclePeriod, work.cyclePeriod)],
        ['工作内容：', work.cycleContent],
      ],
      pictures: work.cycleImage,
    },
    windows.length > 0 && {
      facts: [
        ['提示时间：', windows.map((window) => windowTexts[work.unitCyclePeriod]?.(window)).join(' ')],
        !!work.cycleEndTime && ['拒绝时间：', work.cycleEndTime.slice(0, 13)],
        !!work.cycleEndTime && ['拒绝原因：', earlier?.cycle_end_reason],
      ],
    },
    isDone(work) && {
      facts: [
        ['完成人：', work.cycleCompletePersonName],
        ['完成时间：', work.cycleCompleteTime],
        ['完成内容：', work.cycleCompleteContent],
      ],
      pictures: earlier?.cycle_complete_images,
    },
    { labels: work.label },
  ]
}
