import { ref } from 'vue'
import { repairApi } from '@/api'
import { RequestError } from '@/api/endpoint'
import type { RepairDetail } from '@/api/repairApi'
import { emit } from '@/common/events'
import { whileLoading } from '@/common/feedback'
import { useAction } from '@/composables/useAction'
import { onLoad, onUnload, useScreen } from '@/platform/hooks'
import type { ViewType } from './orders'

interface Options {
  /** Some states say nothing about how to view an order: then the view stays. */
  viewTypeFor: (info: RepairDetail) => ViewType | null
  /** What else there is to read, once the order is there. */
  readMore?: () => Promise<unknown>
}

/** The order that the screen's address names, and the steps that the user takes with it. */
export function useRepairOrder({ viewTypeFor, readMore }: Options) {
  const { query } = useScreen()
  const id = query.id!
  const info = ref<RepairDetail>()
  const type = ref(Number(query.type) || null)

  /** Counts readings and steps: each makes the answers to earlier readings worthless. */
  let round = 0

  async function read(mine = ++round) {
    const reply = await repairApi.repairDetail({ type: type.value, repairsId: id })
    if (mine !== round) return
    info.value = reply
    type.value = viewTypeFor(reply) ?? type.value
    await readMore?.()
  }
  const getData = () => whileLoading(() => read())

  /** Finds out how the order stands, as soon as the network allows. */
  function recheck() {
    const mine = ++round
    setTimeout(async () => {
      if (mine !== round) return
      await read(mine).catch((error) => {
        const isRefused = error instanceof RequestError && error.data
        if (isRefused) throw error
        if (mine === round) recheck()
      })
    }, 2000)
  }

  /** One step at a time: what is tapped meanwhile counts for nothing. */
  const [take, taking] = useAction(async (step: () => Promise<unknown>) => {
    round++
    try {
      await step()
    } catch (error) {
      // The back end may have taken it all the same, with only the answer lost.
      if (!hasLeft) recheck()
      throw error
    } finally {
      if (hasLeft) tellList()
    }
  })
  onLoad(() => take(getData))

  /** Whether the order has left the user's list */
  const isGone = ref(false)
  let hasLeft = false
  const tellList = () => emit(isGone.value ? 'deleteFlag' : 'updataFlag', id)
  onUnload(() => {
    hasLeft = true
    round++
    tellList()
  })

  return { id, info, type, getData, take, taking, isGone }
}
