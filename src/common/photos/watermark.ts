/** The watermark that says when, where and by whom a photo was taken. */
import { getPosition } from '@/platform/position'
import { addressOf } from '../maps/geocoder'
import { compress, readPicture, toJpeg } from './photos'
import { mapKey } from '../settings'
import { within } from '../timing'
import { drawWatermark, type WatermarkLook } from './watermark-drawing'
import { buildDefaultWatermarkTexts, getWatermarkSections } from './watermark-texts'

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

async function getCurrentAddress(key = mapKey): Promise<string> {
  if (!key) return ''
  const { longitude, latitude } = await getPosition()
  return addressOf(longitude, latitude, key)
}
