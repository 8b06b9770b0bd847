import type { Ref } from 'vue'
import { useAction } from './useAction'
import { useLeaveWith } from './useLeaveWith'

/** Something that a user does to a record before leaving the screen */
export interface Deed<Seen = unknown> {
  /** Answers with the words of success. */
  send: () => Promise<string>
  /**
   * What this very deed changes, such as its time, and only if it is the user's, where others can do the same. Never the bare
   * state: that changes through other people and the clock too, and sometimes not at all.
   */
  traceIn: (seen: Seen) => unknown
  /** Where to, if not back */
  way?: number | (() => Promise<unknown>)
}

/**
 * What the user can do on a screen, one thing at a time, and whether it runs. `seen` is the reading in which deeds leave
 * their traces. Where an answer gets lost, a new trace in it tells that the deed has got through. Without a reading from
 * before, nothing is sent. `close` takes away the sheet that has asked for the deed, once it is done. Where no sheet has, but
 * fields that go with the deed, `entries` tells what they hold.
 */
export function useDeeds<Seen>(
  seen: Ref<Seen | undefined>,
  refresh: () => Promise<boolean>,
  { close, entries }: { close?: () => void; entries?: () => unknown } = {},
) {
  const leaveWith = useLeaveWith()
  let before: unknown
  const traceOf = (deed: Deed<Seen>) => deed.traceIn(seen.value!)

  async function act(deed: Deed<Seen>) {
    if (seen.value === undefined && !(await refresh())) return
    before = traceOf(deed)
    return deed.send()
  }
  return useAction(act, {
    read: refresh,
    isDone: (deed) => traceOf(deed) && traceOf(deed) !== before,
    close,
    finish: (words, { way }) => leaveWith(words, way),
    entries,
  })
}
