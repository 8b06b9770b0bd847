import { AppLauncher } from '@capacitor/app-launcher'
import { Camera } from '@capacitor/camera'
import { registerPlugin } from '@capacitor/core'
import { Geolocation } from '@capacitor/geolocation'
import { onPhone, system } from './system'

/** What the app asks permission for, on iPhones too, and what to say when the user has refused it. */
export const refusalTexts = {
  'android.permission.ACCESS_FINE_LOCATION': '获取定位权限失败，请手动打开授权或检查系统定位开关',
  'android.permission.READ_EXTERNAL_STORAGE': '获取相册权限失败，请手动打开授权',
  'android.permission.CAMERA': '获取拍摄权限失败，请手动打开授权',
  'android.permission.CALL_PHONE': '获取拨打电话权限失败，请手动打开授权',
}

export type Permission = keyof typeof refusalTexts

const states = {
  'android.permission.ACCESS_FINE_LOCATION': async () => (await Geolocation.checkPermissions()).location,
  'android.permission.READ_EXTERNAL_STORAGE': async () => (await Camera.checkPermissions()).photos,
  'android.permission.CAMERA': async () => (await Camera.checkPermissions()).camera,
  // The phone's own dialling screen opens, and the user calls from there.
  'android.permission.CALL_PHONE': async () => 'granted',
}

export async function isGranted(permission: Permission): Promise<boolean> {
  if (!onPhone) return true
  // With the phone's location services off, asking for the state fails.
  const state = await states[permission]().catch(() => 'denied')
  return state === 'granted' || state === 'limited'
}

/** Android's half is a plugin of our own in its project. */
const AppSettings = registerPlugin<{
  open(): Promise<void>
  openAutoStart(): Promise<void>
  exemptFromBatterySaving(): Promise<{ granted: boolean }>
  getBrand(): Promise<{ brand: string }>
}>('AppSettings')

/** Opens what the system lets the user set for this app. */
export async function openAppSettings() {
  if (system === 'android') await AppSettings.open()
  if (system === 'ios') await AppLauncher.openUrl({ url: 'app-settings:' })
}

/** Opens where some makers of Android phones let the user say which apps may start by themselves. */
export async function openAutoStartSettings() {
  if (system === 'android') await AppSettings.openAutoStart()
}

/** Asks the user to let the app work on while the phone saves power. Answers whether they have just agreed. */
export async function askForBatteryExemption(): Promise<boolean> {
  return system === 'android' && (await AppSettings.exemptFromBatterySaving()).granted
}

/** Who made the phone, such as xiaomi, as far as that matters for its settings */
export async function phoneBrand(): Promise<string> {
  return system === 'android' ? (await AppSettings.getBrand()).brand.toLowerCase() : ''
}
