import mitt from 'mitt'
import { onUnmounted } from 'vue'
import type { Id } from './session'

/** What screens tell each other, with the id of the record that it is about. */
type Events = {
  /** The back end has something new, such as another count on a badge. What the user sees reads again. */
  getOwnerAppRedDotsInfo: void
  getUserList: void
  /** A repair order has changed, or has left its list. */
  updataFlag: Id
  deleteFlag: Id
  /** An incident report */
  eventUpdata: Id
  /** Cycle work: finished ones leave the list, punished ones lose their red dot. */
  workComplete: Id
  workPunish: Id
}

const bus = mitt<Events>()
export const { emit } = bus

/** Listens for as long as the calling component lives. */
export function onEvent<Name extends keyof Events>(name: Name, callback: (about: Events[Name]) => void) {
  bus.on(name, callback)
  onUnmounted(() => bus.off(name, callback))
}
