import { Camera, MediaTypeSelection, type MediaResult } from '@capacitor/camera'
import { refusalTexts } from './permissions'
import { onPhone, PhoneError } from './system'

/** Takes a photo. Nothing if the user has thought better of it. */
export async function takePhoto(): Promise<Blob | undefined> {
  return onPhone ? capture(Camera.takePhoto({})) : (await chooseFiles('image/*', 1, true))[0]
}

export async function recordVideo(): Promise<Blob | undefined> {
  return onPhone ? capture(Camera.recordVideo({ isPersistent: false })) : (await chooseFiles('video/*', 1, true))[0]
}

/** Lets the user choose up to so many photos from the album. */
export function choosePhotos(count: number): Promise<Blob[]> {
  return onPhone ? chooseFromGallery(MediaTypeSelection.Photo, count) : chooseFiles('image/*', count)
}

export async function chooseVideo(): Promise<Blob | undefined> {
  const [video] = await (onPhone ? chooseFromGallery(MediaTypeSelection.Video, 1) : chooseFiles('video/*', 1))
  return video
}

/** Lets the user choose a PDF among the files of the phone. Screens take `uploadPdf`. */
export async function choosePdf(): Promise<File | undefined> {
  const [file] = await chooseFiles('.pdf,application/pdf', 1)
  // Some phones offer all files.
  if (file && !/\.pdf$/i.test(file.name)) throw new PhoneError('仅限PDF格式')
  return file
}

async function capture(result: Promise<MediaResult>): Promise<Blob | undefined> {
  const [blob] = await blobsOf(result.then((one) => [one]))
  return blob
}

async function chooseFromGallery(mediaType: MediaTypeSelection, count: number): Promise<Blob[]> {
  const choice = Camera.chooseFromGallery({ mediaType, allowMultipleSelection: count > 1, limit: count })
  // Before Android 13 the album knows no limit.
  return blobsOf(choice.then(({ results }) => results.slice(0, count)))
}

const cancelled = ['OS-PLUG-CAMR-0006', 'OS-PLUG-CAMR-0017', 'OS-PLUG-CAMR-0020']
const messages: Record<string, string> = {
  'OS-PLUG-CAMR-0003': refusalTexts['android.permission.CAMERA'],
  'OS-PLUG-CAMR-0005': refusalTexts['android.permission.READ_EXTERNAL_STORAGE'],
  'OS-PLUG-CAMR-0007': '这台设备没有可用的相机',
}

async function blobsOf(media: Promise<MediaResult[]>): Promise<Blob[]> {
  try {
    return await Promise.all((await media).map(readMedia))
  } catch (error) {
    const { code = '' } = error as { code?: string }
    if (cancelled.includes(code)) return []
    throw new PhoneError(messages[code] ?? '没有取得照片或视频，请重试', { cause: error })
  }
}

async function readMedia({ webPath = '' }: MediaResult): Promise<Blob> {
  // With the host in front, the phones' own HTTP would look for the file on the network.
  const response = await fetch(webPath.replace(location.origin, ''))
  return response.blob()
}

function chooseFiles(accept: string, count: number, withCamera = false): Promise<File[]> {
  const input = document.createElement('input')
  input.type = 'file'
  input.accept = accept
  input.multiple = count > 1
  if (withCamera) input.setAttribute('capture', 'environment')
  input.hidden = true
  // Safari forgets an input that is not on the page while the user still chooses.
  document.body.append(input)
  return new Promise<File[]>((resolve) => {
    input.onchange = () => resolve([...input.files!].slice(0, count))
    input.oncancel = () => resolve([])
    // Web views before version 113 don't tell that the user has chosen nothing. Whoever taps on the screen again is back from there.
    addEventListener('pointerdown', () => resolve([]), { once: true, capture: true })
    input.click()
  }).finally(() => input.remove())
}
