/** Runs the action once its calls have paused for so many milliseconds. */
export function debounce<Args extends unknown[]>(action: (...args: Args) => void, delay: number) {
  let timer: ReturnType<typeof setTimeout>
  return (...args: Args) => {
    clearTimeout(timer)
    timer = setTimeout(action, delay, ...args)
  }
}

/** Runs the action at once, then ignores further calls for so many milliseconds. */
export function throttle<Args extends unknown[]>(action: (...args: Args) => void, interval: number) {
  let last = -Infinity
  return (...args: Args) => {
    if (Date.now() - last < interval) return
    last = Date.now()
    action(...args)
  }
}

/** Leaves out the answers that come after the one to a later question. */
export function inOrder<Args extends unknown[], Answer>(ask: (...args: Args) => Promise<Answer>) {
  let asked = 0
  let answered = 0
  return async (...args: Args): Promise<Answer | undefined> => {
    const mine = ++asked
    const answer = await ask(...args)
    if (mine < answered) return undefined
    answered = mine
    return answer
  }
}

/** Lets each call wait for the end of those before, however they end. So an action that is deaf while it runs misses none. */
export function oneByOne<Args extends unknown[], Answer>(act: (...args: Args) => Promise<Answer>) {
  let last: Promise<unknown> = Promise.resolve()
  return (...args: Args): Promise<Answer> => {
    const turn = last.then(() => act(...args))
    last = turn.catch(() => {})
    return turn
  }
}

/** Waits until there is a network again, and so many milliseconds at most: a weak one loses calls without ever being gone. */
export const networkOrPause = (pause: number) =>
  new Promise<void>((resolve) => {
    const goOn = () => {
      clearTimeout(timer)
      removeEventListener('online', goOn)
      resolve()
    }
    const timer = setTimeout(goOn, pause)
    addEventListener('online', goOn)
  })

/** Waits for something so many milliseconds at most, and fails then. */
export function within<Result>(limit: number, work: Promise<Result>): Promise<Result> {
  const timeout = new Promise<never>((_, reject) => setTimeout(reject, limit, new Error('Timeout')))
  return Promise.race([work, timeout])
}
