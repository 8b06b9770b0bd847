/** The road of every photo to the back end: picked, compressed, uploaded one after another. */
import { closeToast } from 'vant'
import { isRefused, RequestError } from '@/api/endpoint'
import * as uploadApi from '@/api/uploadApi'
import { choosePhotos, takePhoto } from '@/platform/camera'
import { topScreen } from '@/screens/stack'
import { choose } from '../choose'
import { ask, say, whileLoading } from '../feedback'
import { pathToBase64 } from '../files'

export type Source = 'camera' | 'album'

/** Lets the user take a photo or choose up to so many, and tells where they come from. */
export async function pickPhotos(
  count: number,
  allowed: Source[] = ['camera', 'album'],
): Promise<{ source?: Source; photos: Blob[] }> {
  const source = allowed.length > 1 ? await chooseSource() : (allowed[0] ?? 'album')
  if (source === 'album') return { source, photos: await choosePhotos(count) }
  const photo = source && (await takePhoto())
  return { source, photos: photo ? [photo] : [] }
}

async function chooseSource(): Promise<Source | undefined> {
  const choice = await choose(['拍照', '从相册选择'])
  return choice && (choice === '拍照' ? 'camera' : 'album')
}

/**
 * Does something with one photo after another while the user sees how far it is. One dialog sums up the failures, and
 * offers to try again those that only the network has stopped. The results of all others come back in order. All of it
 * shows on the screen that the photos are for, whatever the user has opened over it since.
 */
export async function handlePhotos<Result>(
  photos: Blob[],
  doing: '上传' | '处理',
  handle: (photo: Blob) => Promise<Result>,
  screen = topScreen.value,
): Promise<Result[]> {
  const results = new Map<Blob, Result>()

  async function handleAll(open: Blob[]): Promise<unknown> {
    const failures = new Map<Blob, Error>()
    const handleOpen = async (tell: (message: string) => void) => {
      for (const [index, photo] of open.entries()) {
        tell(`${doing}中 ${index + 1}/${open.length}...`)
        await handle(photo).then(
          (result) => results.set(photo, result),
          (failure) => failures.set(photo, failure),
        )
      }
    }
    await whileLoading(handleOpen, `${doing}中 0/${open.length}...`, screen)
    if (!failures.size) return
    closeToast() // the client's own notice of a refusal, which would lie over the dialog
    const errors = [...failures.values()]
    const message = errors[0]!.message || '未知错误'
    const title = `${failures.size}张${doing}失败`
    if (!errors.some(isUnanswered)) return void say(message, { title }, screen)
    if (await ask(message, { title, confirmButtonText: '重试' }, screen)) await handleAll([...failures.keys()])
  }

  await handleAll(photos)
  return photos.filter((photo) => results.has(photo)).map((photo) => results.get(photo)!)
}

const isUnanswered = (error: Error) => error instanceof RequestError && !isRefused(error)

/** Uploads a picture and answers with its address. */
export const uploadSingleImage = async (picture: Blob) => uploadApi.uploadImage({ imageBase64: await pathToBase64(picture) })

/** Lets the user pick up to so many photos, uploads them and answers with their addresses. */
export async function uploadPhotos(count: number, allowed?: Source[]): Promise<string[]> {
  const screen = topScreen.value
  const { photos } = await pickPhotos(count, allowed)
  return handlePhotos(photos, '上传', async (photo) => uploadSingleImage(await compress(photo)), screen)
}

/** A lighter copy of a photo, or the photo itself where that can't be made. */
export async function compress(photo: Blob): Promise<Blob> {
  try {
    // Documents can be read at this size, and a cheap phone can show ten of them.
    return await toJpeg(await readPicture(photo), 2048, 0.8)
  } catch {
    return photo
  }
}

export function readPicture(photo: Blob): Promise<ImageBitmap> {
  return createImageBitmap(photo).catch(() => {
    throw new Error('无法读取这张照片')
  })
}

/** Uses the picture up: a cheap phone has no memory for several of them. */
export async function toJpeg(
  picture: ImageBitmap,
  longestSide: number,
  quality: number,
  drawOver?: (context: CanvasRenderingContext2D) => Promise<void>,
): Promise<Blob> {
  const canvas = document.createElement('canvas')
  const scale = Math.min(1, longestSide / Math.max(picture.width, picture.height))
  canvas.width = Math.round(picture.width * scale)
  canvas.height = Math.round(picture.height * scale)
  try {
    const context = canvas.getContext('2d')!
    // JPEG would turn what is transparent black.
    context.fillStyle = '#fff'
    context.fillRect(0, 0, canvas.width, canvas.height)
    context.imageSmoothingQuality = 'high'
    context.drawImage(picture, 0, 0, canvas.width, canvas.height)
    picture.close()
    await drawOver?.(context)
    const jpeg = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', quality))
    if (!jpeg) throw new Error('无法保存这张照片')
    return jpeg
  } finally {
    // Safari keeps the pixels long after the canvas is gone.
    canvas.width = 0
  }
}
