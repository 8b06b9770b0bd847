import { showConfirmDialog, showDialog, showToast, type DialogOptions } from 'vant'
import { computed, shallowReactive } from 'vue'
import { topScreen, type Screen } from '../platform/stack'

/** Tells of a failure in the words that came with it. Some need none: the user knows already. */
export function tellFailure(error: unknown) {
  const message = error instanceof Error ? error.message : String(error)
  if (message) showToast(message)
}

/** A short notice at the top of the screen. */
export const tips = (message: string) => void showToast({ message, position: 'top', duration: 3000 })

export const noRight = '您还没有该权限，如需要请找自己上级申请！'
export const refuse = () => tips(noRight)

/** Asks a question, and answers whether the user agrees. */
export function ask(message: string, options?: DialogOptions): Promise<boolean> {
  return showConfirmDialog({ title: '提示', message, confirmButtonText: '确定', ...options }).then(
    () => true,
    () => false,
  )
}

/** Says something that the user has to confirm. */
export async function say(message: string, options?: DialogOptions): Promise<void> {
  await showDialog({ title: '提示', message, confirmButtonText: '确定', ...options })
}

interface Wait {
  message: string
  screen?: Screen
}
const waits = shallowReactive(new Map<symbol, Wait>())

/** What the screen on top is busy with. Shown over it, and nothing can be tapped meanwhile. */
export const busyWith = computed(() => [...waits.values()].findLast(({ screen }) => screen === topScreen.value)?.message)

/** Shows that the screen is busy until the work has ended. The work may change the message while it goes on. */
export async function whileLoading<Result>(
  work: (tell: (message: string) => void) => Promise<Result>,
  message = '加载中',
): Promise<Result> {
  const key = Symbol()
  const screen = topScreen.value
  const tell = (now: string) => void waits.set(key, { message: now, screen })
  tell(message)
  try {
    return await work(tell)
  } finally {
    waits.delete(key)
  }
}
