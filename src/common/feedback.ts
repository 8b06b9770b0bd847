import { showConfirmDialog, showDialog, showToast, type DialogOptions } from 'vant'
import { shallowReactive } from 'vue'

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

/** What the app is busy with. The last message is shown over everything, and nothing can be tapped meanwhile. */
export const busyWith = shallowReactive(new Map<symbol, string>())

/** Shows that the app is busy until the work has ended. The work may change the message while it goes on. */
export async function whileLoading<Result>(
  work: (tell: (message: string) => void) => Promise<Result>,
  message = '加载中',
): Promise<Result> {
  const key = Symbol()
  const tell = (now: string) => void busyWith.set(key, now)
  tell(message)
  try {
    return await work(tell)
  } finally {
    busyWith.delete(key)
  }
}
