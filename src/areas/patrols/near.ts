/** Where somebody who patrols is near a point. */
import type { PatrolPoint } from '@/api/patrolApi'
import { calcTiandituDistance } from '@/common/maps/distance'
import { sameId } from '@/common/session'
import type { Fix, Position } from '@/platform/position'

/** How near to a point, and how sure of its own place, a phone has to be: in metres */
export const reach = 30

/** Whether a position says too little to be near anything. */
export const isVague = ({ accuracy }: Fix) => accuracy > reach

const metresTo = ({ lat, lng }: PatrolPoint, here: Position) =>
  calcTiandituDistance(Number(lat), Number(lng), here.latitude, here.longitude)[0]

/** The nearest point within reach, if there is one. Of two just as near, the earlier one. */
export function findNear<Point extends PatrolPoint>(points: Point[], fix: Fix): { point: Point; distance: number } | undefined {
  if (isVague(fix)) return undefined
  return points
    .map((point) => ({ point, distance: metresTo(point, fix) }))
    .filter(({ distance }) => distance <= reach)
    .sort((one, other) => one.distance - other.distance)[0]
}

/**
 * Positions that come in the background jump about: only the second in a row beside the same point counts as being there.
 * Gives a function that takes them and answers whether it is one to go by, and at which of the open points one is.
 */
export function useBackgroundRule() {
  let last: Fix | undefined
  let taken = 0
  let near: PatrolPoint | undefined
  let restsUntil = 0

  return (fix: Fix, open: PatrolPoint[]): { counts: boolean; reached?: PatrolPoint } => {
    const moved = last && calcTiandituDistance(last.latitude, last.longitude, fix.latitude, fix.longitude)[0]
    if (fix.accuracy > 50 || (moved !== undefined && moved < 5)) return { counts: false }
    last = fix
    const isWarm = ++taken > 2
    if (!isWarm || fix.accuracy > reach || Date.now() < restsUntil) return { counts: true }

    const point = findNear(open, fix)?.point
    const isThere = point !== undefined && sameId(point.id, near?.id)
    near = isThere ? undefined : point
    if (!isThere) return { counts: true }
    restsUntil = Date.now() + 10_000
    return { counts: true, reached: point }
  }
}
