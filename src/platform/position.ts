import { Geolocation } from '@capacitor/geolocation'
import { BackgroundGeolocation } from '@capgo/background-geolocation'
import { refusalTexts } from './permissions'
import { onPhone, PhoneError, system } from './system'

export interface Position {
  latitude: number
  longitude: number
}

/** A position, and how far off it may be, in metres */
export interface Fix extends Position {
  accuracy: number
}

/** Refused, or switched off: a browser's code, then those of the phones */
const offCodes = [1, 'OS-PLUG-GLOC-0003', 'OS-PLUG-GLOC-0007', 'OS-PLUG-GLOC-0008', 'OS-PLUG-GLOC-0009', 'OS-PLUG-GLOC-0017']

const isOff = (error: unknown) => offCodes.includes((error as { code: number | string }).code)

/** Whether the user has to allow positions, or switch them on, before `getPosition` can answer again. */
export const needsPermission = (error: PhoneError) => isOff(error.cause)

/** Whether positions come without a question to the user. Browsers ask once. */
export async function mayLocate(): Promise<boolean> {
  if (!onPhone) return true
  const { location } = await Geolocation.checkPermissions().catch(() => ({ location: 'denied' }))
  return location === 'granted'
}

/** Where the phone is now, in WGS-84. */
export async function getPosition(): Promise<Position> {
  try {
    const { coords } = await Geolocation.getCurrentPosition({ enableHighAccuracy: true, timeout: 15_000, maximumAge: 5000 })
    return { latitude: coords.latitude, longitude: coords.longitude }
  } catch (error) {
    const message = isOff(error) ? refusalTexts['android.permission.ACCESS_FINE_LOCATION'] : '没有获取到位置，请到开阔的地方重试'
    throw new PhoneError(message, { cause: error })
  }
}

/** The coordinates of Chinese maps */
export async function toGcj02({ latitude, longitude }: Position): Promise<Position> {
  const { default: gcoord } = await import('gcoord')
  const [x, y] = gcoord.transform([longitude, latitude], gcoord.WGS84, gcoord.GCJ02)
  return { latitude: y, longitude: x }
}

/** A browser's code, or that of the phones */
const failures: Record<string, string> = {
  2: '位置信息不可用',
  3: '定位超时',
  'OS-PLUG-GLOC-0002': '位置信息不可用',
  'OS-PLUG-GLOC-0010': '定位超时',
}

/**
 * Tells where the phone is as it moves, in WGS-84, while the app is in front of the user. Returns what ends it. Without
 * a permission it ends by itself; whatever else fails, it goes on trying and says so once.
 */
export function followPosition(tell: (fix: Fix) => void, onFailure: (words: string, isOff: boolean) => void): () => void {
  const options = { enableHighAccuracy: true, timeout: 15_000, maximumAge: 5000 }
  let hasEnded = false
  let isKnown = false
  let retry: ReturnType<typeof setTimeout>
  let watching = Promise.resolve('')

  function take({ coords }: { coords: Fix }) {
    const { latitude, longitude, accuracy } = coords
    if (hasEnded || document.hidden) return
    isKnown = true
    tell({ latitude, longitude, accuracy: accuracy || 50 })
  }
  function fail(error: unknown) {
    if (hasEnded) return
    if (isOff(error)) {
      end()
      return onFailure('请授予定位权限', true)
    }
    if (!isKnown) onFailure(failures[(error as { code: string }).code] ?? '定位失败', false)
    isKnown = true
  }
  function watch() {
    watching = Geolocation.watchPosition(options, (position, error) => {
      if (position) return take(position)
      fail(error)
      if (hasEnded) return
      stopWatching()
      clearTimeout(retry)
      retry = setTimeout(watch, 1500)
    })
    watching.catch(fail)
  }
  const stopWatching = () => void watching.then((id) => Geolocation.clearWatch({ id })).catch(() => {})
  // Some web views fall silent while the phone lies still.
  const asking = setInterval(() => Geolocation.getCurrentPosition(options).then(take, () => {}), 10_000)
  function end() {
    hasEnded = true
    clearInterval(asking)
    clearTimeout(retry)
    stopWatching()
  }
  watch()
  return end
}

let lastTurn = Promise.resolve()
/** The phone follows for the latest of them, and then for the one before. */
const followers: (() => void)[] = []

/**
 * The same with the display off and other apps in front, for which the phone shows a notification. Ask `askToFollow` first:
 * without the permission, or with positions switched off, nothing comes until the user has mended that. Only phones can
 * do it: in a browser nothing ever comes.
 */
export function followInBackground(backgroundTitle: string, backgroundMessage: string, tell: (fix: Fix) => void): () => void {
  if (!onPhone) return () => {}
  // An iPhone waits for the permission by itself. Android says no at once, and has to be asked again.
  const options = { backgroundTitle, backgroundMessage, minIntervalMs: 3000, requestPermissions: system === 'ios' }
  let hasEnded = false
  let retry: ReturnType<typeof setTimeout>
  const stop = () => BackgroundGeolocation.stop().catch(() => {})

  async function start() {
    if (begin !== followers.at(-1)) return
    // The phone may still follow for an app that was closed without a word.
    await stop()
    if (hasEnded) return
    await BackgroundGeolocation.start(options, (position, error) => {
      // The user may have allowed it only after they had left.
      if (hasEnded) return void stop()
      if (error && system === 'android') retry = setTimeout(begin, 5000)
      if (position?.latitude && position.longitude) tell({ ...position, accuracy: position.accuracy || 30 })
    })
  }
  const begin = () => void (lastTurn = lastTurn.then(start).catch(() => {}))

  followers.push(begin)
  begin()
  return () => {
    hasEnded = true
    clearTimeout(retry)
    followers.splice(followers.indexOf(begin), 1)
    lastTurn = lastTurn.then(stop)
    followers.at(-1)?.()
  }
}

/** Asks for the permission to follow the phone: always, if need be on the phone's own settings, or while the app is in front. */
export async function askToFollow(always = false) {
  if (!onPhone) return
  await BackgroundGeolocation.requestPermissions(always ? {} : { permissions: ['location', 'notification'] }).catch(() => {})
}

/** Whether the phone may be followed while other apps are in front. */
export async function mayFollowInBackground(): Promise<boolean> {
  if (!onPhone) return true
  const { backgroundLocation = '' } = await BackgroundGeolocation.checkPermissions()
  return ['granted', 'always'].includes(backgroundLocation)
}
