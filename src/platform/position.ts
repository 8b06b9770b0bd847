import { Geolocation } from '@capacitor/geolocation'
import { refusalTexts } from './permissions'
import { PhoneError } from './system'

export interface Position {
  latitude: number
  longitude: number
}

/** Refused, or switched off: a browser's code, then those of the phones */
const offCodes = [1, 'OS-PLUG-GLOC-0003', 'OS-PLUG-GLOC-0007', 'OS-PLUG-GLOC-0008', 'OS-PLUG-GLOC-0009', 'OS-PLUG-GLOC-0017']

/** Where the phone is now, in WGS-84. */
export async function getPosition(): Promise<Position> {
  try {
    const { coords } = await Geolocation.getCurrentPosition({ enableHighAccuracy: true, timeout: 15_000, maximumAge: 5000 })
    return { latitude: coords.latitude, longitude: coords.longitude }
  } catch (error) {
    const isOff = offCodes.includes((error as { code: number | string }).code)
    const message = isOff ? refusalTexts['android.permission.ACCESS_FINE_LOCATION'] : '没有获取到位置，请到开阔的地方重试'
    throw new PhoneError(message, { cause: error })
  }
}

/** The coordinates of Chinese maps */
export async function toGcj02({ latitude, longitude }: Position): Promise<Position> {
  const { default: gcoord } = await import('gcoord')
  const [x, y] = gcoord.transform([longitude, latitude], gcoord.WGS84, gcoord.GCJ02)
  return { latitude: y, longitude: x }
}
