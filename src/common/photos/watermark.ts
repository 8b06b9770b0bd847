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

/**
 * Answers with the stamped photo, or the photo alone where the phone can't draw on it. The first call has to come as soon
 * as the photo is taken: whatever is tried again later bears the time and place of that.
 */
export async function addWatermark(photo: Blob, options: WatermarkOptions = {}): Promise<Blob> {
  const sections = getWatermarkSections(await getWatermarkTexts(photo, options))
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

async function getWatermarkTexts(photo: Blob, options: WatermarkOptions): Promise<string[]> {
  const { watermarkTexts, watermarkAddress, locationKey = mapKey } = options
  if (watermarkTexts?.length) return watermarkTexts
  const { time, findAddress } = shots.get(photo) ?? noteShot(photo, locationKey)
  const address = locationKey && (await within(6000, findAddress()).catch(() => ''))
  return buildDefaultWatermarkTexts(time, address || watermarkAddress)
}

/** When a photo was taken, and where, as soon as that can be found out */
interface Shot {
  time: Date
  findAddress: () => Promise<string>
}
const shots = new WeakMap<Blob, Shot>()

function noteShot(photo: Blob, key: string): Shot {
  const findPosition = untilFound(getPosition)
  const findAddress = untilFound(async () => {
    const { longitude, latitude } = await findPosition()
    return addressOf(longitude, latitude, key)
  })
  const shot = { time: new Date(), findAddress }
  shots.set(photo, shot)
  return shot
}

/** Looks for something anew only if that has failed before. */
function untilFound<Found>(find: () => Promise<Found>) {
  let finding: Promise<Found> | undefined
  return () =>
    (finding ??= find().catch((error) => {
      finding = undefined
      throw error
    }))
}
