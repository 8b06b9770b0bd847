import { ref, watch } from 'vue'
import type { RepairDetail } from '@/api/repairApi'
import { emit } from '@/common/events'
import { useRecord } from '@/composables/useRecord'
import { onLoad, onShow, onUnload, useScreen } from '@/screens/hooks'
import { readOrder, type ViewType } from './orders'
import { useSteps, type Step } from './useSteps'

interface Options {
  /** Some states say nothing about how to view an order: then the view stays. */
  viewTypeFor: (info: RepairDetail) => ViewType | null
  /** Finds out what has to be known of an order before it shows. */
  prepare?: (info: RepairDetail) => Promise<unknown>
  /** What else there is to read, each time that the order has been. Answers whether it could. */
  readMore?: () => Promise<boolean>
}

/** The order that the screen's address names, and the steps that the user takes with it. */
export function useRepairOrder({ viewTypeFor, prepare, readMore }: Options) {
  const { query } = useScreen()
  const id = query.id!
  const type = ref((Number(query.type) || null) as ViewType | null)

  async function read() {
    const order = await readOrder(id, type.value)
    await prepare?.(order)
    return order
  }
  const { record: info, load, refresh, loading } = useRecord(read, { readMore })
  watch(info, (order) => (type.value = viewTypeFor(order!) ?? type.value), { flush: 'sync' })
  const getData = async () => hasLeft || load()
  onLoad(getData)
  // The order may have moved on while the user looked at something else.
  onShow(() => info.value && !taking.value && refresh())

  /** One step at a time: what is tapped meanwhile counts for nothing. A step that has changed the order finishes with getData. */
  const { take: takeStep, taking, closeUnless } = useSteps(getData)
  const take = (step: Step) => takeStep(step).finally(() => hasLeft && tellList())

  /** Whether the order has left the user's list */
  const isGone = ref(false)
  let hasLeft = false
  const tellList = () => emit(isGone.value ? 'deleteFlag' : 'updataFlag', id)
  onUnload(() => {
    hasLeft = true
    tellList()
  })

  return { id, info, type, getData, loading, take, taking, closeUnless, isGone }
}
