/** The watermark that says when, where and by whom a photo was taken. */
import { getPosition } from '../platform/position'
import { timeText } from './dates'
import { addressOf } from './geocoder'
import { compress, readPicture, toJpeg } from './photos'
import { orgDeta, userData } from './session'
import { within } from './timing'
import { drawWatermark, type Sections, type WatermarkLook } from './watermark-drawing'

export interface WatermarkOptions extends WatermarkLook {
  /** These lines instead of the usual ones */
  watermarkTexts?: string[]
  /** Stands in where the position gives no address. */
  watermarkAddress?: string
  locationKey?: string
}

/** Answers with the stamped photo, or the photo alone where the phone can't draw on it. */
export async function addWatermark(photo: Blob, options: WatermarkOptions = {}): Promise<Blob> {
  const sections = getWatermarkSections(await getWatermarkTexts(options))
  const picture = await readPicture(photo)
  try {
    return await toJpeg(picture, 1280, 0.85, async (context) => {
      const logo = new Image()
      logo.src = '/static/index1/logo.png'
      await logo.decode()
      drawWatermark(context, logo, sections, options)
    })
  } catch {
    return compress(photo)
  }
}

async function getWatermarkTexts({ watermarkTexts, watermarkAddress, locationKey }: WatermarkOptions): Promise<string[]> {
  if (watermarkTexts?.length) return watermarkTexts
  const address = await within(6000, getCurrentAddress(locationKey)).catch(() => '')
  return buildDefaultWatermarkTexts(new Date(), address || watermarkAddress)
}

async function getCurrentAddress(key?: string): Promise<string> {
  const { longitude, latitude } = await getPosition()
  return addressOf(longitude, latitude, key)
}

export function buildDefaultWatermarkTexts(now: Date, knownAddress = ''): string[] {
  const { userName, nickName, orgName, address, companyAddress, detailedAddress } = userData.value ?? {}
  const company = orgDeta.value
  const shooter = [company?.orgName || orgName, userName || nickName].filter(Boolean).join(' ')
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

/** Sorts out time and date, which stand out from the other lines. */
export function getWatermarkSections(texts: string[]): Sections {
  const isTime = (line: string) => /^\d{2}:\d{2}:\d{2}$/.test(line)
  const isDate = (line: string) => /^\d{4}-\d{1,2}-\d{1,2} 星期/.test(line)
  const info = texts.filter((line) => line && !isTime(line) && !isDate(line) && !line.startsWith('来源：'))
  const shooter = info.findIndex((line) => line.startsWith('拍摄人：'))
  const next = info[shooter + 1]
  if (shooter >= 0 && next && !next.startsWith('地址：')) info.splice(shooter, 2, `${info[shooter]} ${next}`)
  return { time: texts.findLast(isTime), date: texts.findLast(isDate), info }
}
