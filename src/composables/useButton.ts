import { useDeafness } from './base/useDeafness'

/**
 * For a button whose work takes a while: what it does, deaf to further taps meanwhile, and whether it is at work. The user hears of
 * a failure. A change whose answer may get lost takes `useAction`, which finds out what has become of it.
 */
export function useButton<Args extends unknown[]>(work: (...args: Args) => Promise<unknown>) {
  const { running, whileDeaf, atWork } = useDeafness()
  return [(...args: Args) => whileDeaf(() => atWork(() => work(...args))), running] as const
}
