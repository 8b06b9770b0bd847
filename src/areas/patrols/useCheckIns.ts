import { computed, shallowReactive } from 'vue'
import { patrolApi } from '@/api'
import { begunInPassing, isRefused, lacksNetwork, RequestError } from '@/api/endpoint'
import type { PatrolPoint } from '@/api/patrolApi'
import type { Id } from '@/api/types'
import { dateTimeText } from '@/common/dates'
import { tellFailure } from '@/common/feedback'
import { sameId, signedInUser, stored, unsent, who } from '@/common/session'
import { networkOrPause, oneByOne } from '@/common/timing'
import { useButton } from '@/composables/useButton'
import { useRecord } from '@/composables/useRecord'
import { speak } from '@/platform/signals'
import { nothingFound } from './rounds'

/** That somebody was at a point of a round */
interface CheckIn {
  id: Id
  record_id: Id
  user_id: Id
}

/** Many points lie in cellars, and cheap phones end the app as soon as the camera needs room: the phone keeps them. */
const kept = unsent<CheckIn[]>('patrolCheckIns')
const isOwn = ({ user_id }: CheckIn) => sameId(user_id, signedInUser.value)
const isSame = (one: CheckIn, other?: CheckIn) => sameId(one.id, other?.id) && sameId(one.user_id, other?.user_id)
/** What the back end doesn't know yet */
const waiting = computed(() => kept.value?.filter(isOwn) ?? [])
/** Where this phone came last */
const latest = stored<CheckIn>('patrolLatestPoint')

/** Who has been where, as far as it became known after a map had read its points */
const visits = shallowReactive(new Map<Id, Partial<PatrolPoint>>())
/** What was refused rests for a while, so that the reason can be read. */
const restUntil = new Map<Id, number>()

/** Sends every check-in until the back end has answered it, whatever the user does meanwhile. None counts before. */
export const [sendCheckIns] = useButton(async () => {
  while (waiting.value[0]) {
    const checkIn = waiting.value[0]
    const isAnswered = await tellInTurn(() => send(checkIn))
    const others = kept.value?.filter((other) => !isSame(checkIn, other)) ?? []
    // One that never gets an answer must not hold up the others.
    kept.value = isAnswered ? others : [...others, checkIn]
    if (!isAnswered) await networkOrPause(5000)
  }
})

/** Tells what was found at points, one call after the other: a slow check-in would cover a problem that was reported after it. */
export const tellInTurn = oneByOne(<Answer>(tell: () => Promise<Answer>) => tell())

/** Answers whether the back end has. */
async function send(checkIn: CheckIn): Promise<boolean> {
  const { id, record_id, user_id: patrol_user_id } = checkIn
  try {
    // An earlier answer may have got lost. And where a colleague was first, "nothing found" would cover what they found.
    const { datalist } = await patrolApi.getPatrolClockInfo({ record_id })
    for (const point of datalist) if (point.patrol_user_id) visits.set(point.id, point)
    if (!datalist.some((point) => sameId(point.id, id) && point.patrol_user_id)) {
      if (!isOwn(checkIn)) return false
      // Whatever button the user has tapped by then, this isn't what it has sent.
      await begunInPassing(() => patrolApi.setInThePatrolSpot({ id, patrol_user_id, patro_content: nothingFound, problem: 0 }))
      visits.set(id, { patrol_user_id, patrol_time: dateTimeText(new Date()) })
    }
    if (sameId(visits.get(id)?.patrol_user_id, patrol_user_id)) void speak('巡逻打卡成功')
  } catch (error) {
    if (!(error instanceof RequestError)) throw error
    if (!isRefused(error)) return false
    tellFailure(error)
    restUntil.set(id, Date.now() + 10_000)
  }
  return true
}

/** The points of a round, and the way to check in there. */
export function useCheckIns(record_id: Id) {
  const { record, load, refresh, loading } = useRecord(async () => {
    const { datalist } = await patrolApi.getPatrolClockInfo({ record_id }).catch((error) => {
      throw lacksNetwork(error) ? new RequestError('巡逻遇到了问题', undefined, undefined, true) : error
    })
    return datalist
  })
  const points = computed(() =>
    record.value?.map((point) => (point.patrol_user_id ? point : { ...point, ...visits.get(point.id) })),
  )
  void sendCheckIns()

  const isWaiting = ({ id }: PatrolPoint) => waiting.value.some((checkIn) => sameId(checkIn.id, id))
  const uploading = computed(() => points.value?.filter(isWaiting).length ?? 0)
  /** Where the user can check in now */
  const findOpen = () =>
    points.value?.filter((point) => !point.patrol_user_id && !isWaiting(point) && (restUntil.get(point.id) ?? 0) < Date.now()) ??
    []

  /** The user has come to a point: they are checked in there, unless that is done. Answers whether it had to be. */
  function reach(point: PatrolPoint): boolean {
    const checkIn = { id: point.id, record_id, user_id: who().user_id }
    // Where a colleague was first, one has come all the same.
    if (!sameId(point.patrol_user_id, checkIn.user_id) && !isSame(checkIn, latest.value)) latest.value = checkIn
    if (!findOpen().includes(point)) return false
    kept.value = [...(kept.value ?? []), checkIn]
    void sendCheckIns()
    return true
  }

  /** Where the user has come last: what this phone knows, whatever the clocks say, or else the latest check-in of all. */
  function findLatest(): PatrolPoint | undefined {
    const own = latest.value && isOwn(latest.value) ? latest.value.id : undefined
    const visited = points.value?.filter(({ patrol_user_id }) => patrol_user_id) ?? []
    return (
      points.value?.find(({ id }) => sameId(id, own)) ??
      visited.sort((one, other) => (one.patrol_time ?? '').localeCompare(other.patrol_time ?? '')).at(-1)
    )
  }

  return { points, load, refresh, loading, findOpen, uploading, reach, findLatest }
}
