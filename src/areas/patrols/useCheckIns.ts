import { computed, shallowReactive, watch } from 'vue'
import { patrolApi } from '@/api'
import { isRefused, RequestError } from '@/api/endpoint'
import type { PatrolPoint } from '@/api/patrolApi'
import type { Id } from '@/api/types'
import { dateTimeText } from '@/common/dates'
import { sameId, stored, who } from '@/common/session'
import { useAction } from '@/composables/useAction'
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
const kept = stored<CheckIn[]>('patrolCheckIns')
const isOwn = ({ user_id }: CheckIn) => sameId(user_id, who().user_id)
/** What the back end doesn't know yet, in the order in which the points were reached */
const waiting = computed(() => kept.value?.filter(isOwn) ?? [])

/** What it knows since the points were read */
const done = shallowReactive(new Map<Id, Pick<PatrolPoint, 'patrol_user_id' | 'patrol_time'>>())
/** What was refused rests for a while, so that the reason can be read. */
const restUntil = new Map<Id, number>()

/** Sends every check-in until the back end has answered it, whatever the user does meanwhile. None counts before. */
export const [sendCheckIns] = useAction(async () => {
  for (let next; (next = waiting.value[0]);) await send(next)
})

async function send(checkIn: CheckIn) {
  const { id, user_id: patrol_user_id } = checkIn
  for (let wasSent = false; isOwn(checkIn); await networkOrPause()) {
    try {
      // The answer alone may have got lost.
      const isThere = wasSent && (await isVisited(checkIn))
      wasSent = true
      if (!isThere) await patrolApi.setInThePatrolSpot({ id, patrol_user_id, patro_content: nothingFound, problem: 0 })
      done.set(id, { patrol_user_id, patrol_time: dateTimeText(new Date()) })
      void speak('巡逻打卡成功')
    } catch (error) {
      if (!(error instanceof RequestError)) throw error
      if (!isRefused(error)) continue
      restUntil.set(id, Date.now() + 10_000)
    }
    kept.value = kept.value?.filter((other) => !sameId(other.id, id))
    return
  }
}

async function isVisited({ id, record_id }: CheckIn) {
  const { datalist } = await patrolApi.getPatrolClockInfo({ record_id })
  return datalist.some((point) => sameId(point.id, id) && point.patrol_user_id)
}

const networkOrPause = () =>
  new Promise((resolve) => {
    addEventListener('online', resolve, { once: true })
    setTimeout(resolve, 5000)
  })

/** The points of a round, and the way to check in there. Says when one more has been checked in. */
export function useCheckIns(record_id: Id, onCheckedIn: () => void) {
  const { record, load, refresh, loading } = useRecord(async () => {
    const { datalist } = await patrolApi.getPatrolClockInfo({ record_id }).catch((error) => {
      throw isRefused(error) ? error : new RequestError('巡逻遇到了问题')
    })
    return datalist
  })
  const points = computed(() =>
    record.value?.map((point) => (point.patrol_user_id ? point : { ...point, ...done.get(point.id) })),
  )

  watch(() => done.size, onCheckedIn)
  void sendCheckIns()

  const isWaiting = ({ id }: PatrolPoint) => waiting.value.some((checkIn) => sameId(checkIn.id, id))
  const uploading = computed(() => points.value?.filter(isWaiting).length ?? 0)
  /** Where the user can check in now */
  const findOpen = () =>
    points.value?.filter((point) => !point.patrol_user_id && !isWaiting(point) && (restUntil.get(point.id) ?? 0) < Date.now()) ??
    []

  function checkIn({ id }: PatrolPoint) {
    kept.value = [...(kept.value ?? []), { id, record_id, user_id: who().user_id }]
    void sendCheckIns()
  }

  return { points, load, refresh, loading, findOpen, uploading, checkIn }
}
