import gcoord from 'gcoord'
import type { Position } from '@/platform/position'

/** How far the phone is from a point in BD-09, in whole metres. */
export function distanceInBd09(latitude: number, longitude: number, here: Position): number {
  const [hereLongitude, hereLatitude] = gcoord.transform([here.longitude, here.latitude], gcoord.WGS84, gcoord.BD09)
  return ellipsoidDistance(latitude, longitude, hereLatitude, hereLongitude)
}

const equator = 6_378_137
const flattening = 1 / 298.257

/** Andoyer's formula */
export function ellipsoidDistance(latitude: number, longitude: number, latitude2: number, longitude2: number): number {
  const f = squaredSine((latitude + latitude2) / 2)
  const g = squaredSine((latitude - latitude2) / 2)
  const l = squaredSine((longitude - longitude2) / 2)
  const s = g * (1 - l) + (1 - f) * l
  const c = (1 - g) * (1 - l) + f * l
  if (s === 0) return 0
  const angle = Math.atan(Math.sqrt(s / c))
  const r = Math.sqrt(s * c) / angle
  const correction = ((3 * r - 1) / (2 * c)) * f * (1 - g) - ((3 * r + 1) / (2 * s)) * (1 - f) * g
  return Math.floor(2 * angle * equator * (1 + flattening * correction))
}

const squaredSine = (degrees: number) => Math.sin((degrees * Math.PI) / 180) ** 2
