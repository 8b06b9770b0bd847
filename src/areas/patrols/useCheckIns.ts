import { computed, shallowReactive } from 'vue'
import { patrolApi } from '@/api'
import { isRefused, RequestError } from '@/api/endpoint'
import type { PatrolPoint } from '@/api/patrolApi'
import type { Id } from '@/api/types'
import { dateTimeText } from '@/common/dates'
import { isCurrent, sameId, who } from '@/common/session'
import { useAction } from '@/composables/useAction'
import { useRecord } from '@/composables/useRecord'
import { nothingFound } from './rounds'

/**
 * The points of a round, and the way to check in there. Many lie in cellars: a check-in is sent until the back end has
 * answered it, also after the screen has closed, and none counts before.
 */
export function useCheckIns(record_id: Id, onCheckedIn: () => void) {
  const { record, load, refresh, loading } = useRecord(async () => {
    const { datalist } = await patrolApi.getPatrolClockInfo({ record_id }).catch((error) => {
      throw isRefused(error) ? error : new RequestError('巡逻遇到了问题')
    })
    return datalist
  })

  /** What has been checked in since the points were read, and when */
  const done = shallowReactive(new Map<Id, string>())
  const points = computed(() =>
    record.value?.map((point): PatrolPoint => {
      const patrol_time = done.get(point.id)
      return point.patrol_user_id || !patrol_time ? point : { ...point, patrol_time, patrol_user_id: who().user_id }
    }),
  )

  /** On their way, in the order in which they were reached */
  const waiting = shallowReactive(new Set<Id>())
  const restUntil = new Map<Id, number>()
  /** Where the user can check in now. What was refused rests for a while, so that its reason can be read. */
  const findOpen = () =>
    points.value?.filter(
      ({ id, patrol_user_id }) => !patrol_user_id && !waiting.has(id) && (restUntil.get(id) ?? 0) < Date.now(),
    ) ?? []

  const [sendAll] = useAction(async () => {
    for (const id of waiting) await send(id).finally(() => waiting.delete(id))
  })

  async function send(id: Id) {
    const asked = who()
    for (let wasSent = false; isCurrent(asked); await networkOrPause()) {
      try {
        // The answer alone may have got lost.
        const isThere = wasSent && (await isVisited(id))
        wasSent = true
        if (!isThere)
          await patrolApi.setInThePatrolSpot({ id, patrol_user_id: asked.user_id, patro_content: nothingFound, problem: 0 })
        done.set(id, dateTimeText(new Date()))
        return onCheckedIn()
      } catch (error) {
        if (!(error instanceof RequestError)) throw error
        if (isRefused(error)) return void restUntil.set(id, Date.now() + 10_000)
      }
    }
  }

  async function isVisited(id: Id) {
    const { datalist } = await patrolApi.getPatrolClockInfo({ record_id })
    return datalist.some((point) => sameId(point.id, id) && point.patrol_user_id)
  }

  function checkIn({ id }: PatrolPoint) {
    waiting.add(id)
    void sendAll()
  }

  return { points, load, refresh, loading, findOpen, waiting, checkIn }
}

const networkOrPause = () =>
  new Promise((resolve) => {
    addEventListener('online', resolve, { once: true })
    setTimeout(resolve, 5000)
  })
