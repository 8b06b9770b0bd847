/*
 * Writes the default lines of a watermark from the session and the clock, and sorts lines back
 * into time, date and the rest. The two functions meet only in the form of the text: the sorting
 * knows a line by its pattern or its opening words, so a change to the wording on one side needs
 * the same on the other.
 */
import { timeText } from '../dates'
import { orgDeta, userData } from '../session'

/** What a watermark says. Time and date stand out from the other lines. */
export interface WatermarkSections {
  time?: string
  date?: string
  info: string[]
}

export function buildDefaultWatermarkTexts(now: Date, knownAddress = ''): string[] {
  const { userName, nickName, orgName, address, companyAddress, detailedAddress } = userData.value ?? {}
  const company = orgDeta.value
  const shooter = [company?.orgName || orgName, userName || nickName].filter(Boolean).join(' ')
  // Not padded: 3 March gives 2024-3-3, which is why `isDate` takes one or two digits.
  const date = [now.getFullYear(), now.getMonth() + 1, now.getDate()].join('-')
  const place = [
    knownAddress,
    address,
    companyAddress,
    detailedAddress,
    company?.address,
    company?.companyAddress,
    company?.orgAddress,
  ].find(Boolean)
  return [
    ...(shooter ? [`拍摄人：${shooter}`] : []),
    timeText(now),
    `${date} 星期${'日一二三四五六'[now.getDay()]}`,
    ...(place ? [`地址：${place}`] : []),
  ]
}

export function getWatermarkSections(texts: string[]): WatermarkSections {
  const isTime = (line: string) => /^\d{2}:\d{2}:\d{2}$/.test(line)
  const isDate = (line: string) => /^\d{4}-\d{1,2}-\d{1,2} 星期/.test(line)
  const info = texts.filter((line) => line && !isTime(line) && !isDate(line) && !line.startsWith('来源：'))
  const shooter = info.findIndex((line) => line.startsWith('拍摄人：'))
  const next = info[shooter + 1]
  // A line right after the shooter joins that line, unless it is the address. Without a shooter
  // the index is -1 and `next` is the first line, hence the check.
  if (shooter >= 0 && next && !next.startsWith('地址：')) info.splice(shooter, 2, `${info[shooter]} ${next}`)
  // If several lines match, the last one counts; the earlier ones are left out of `info` too.
  return { time: texts.findLast(isTime), date: texts.findLast(isDate), info }
}
