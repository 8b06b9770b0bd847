import { showToast } from 'vant'
import { computed, onScopeDispose, ref, watch, type Ref } from 'vue'
import { ownChangesUnderWay, lastOwnChange } from '../api/endpoint'
import { onBackPress, useScreen } from '../screens/hooks'

/**
 * Keeps the user on a form until the answer to what it sends is there, so that a failure costs nothing of what they
 * have typed and photographed. Until then the form takes nothing new, as that would not go along. Where the answer got
 * lost, nobody has to wait for the look at what has become of it. `useFiling` does so by itself.
 */
export function holdBackWhile(sending: Ref<boolean>) {
  const screen = useScreen()
  const isHeld = computed(() => sending.value && screen.actions > 0)
  let startedAt = 0
  watch(
    isHeld,
    (held) => {
      screen.tellToWait = held ? tellToWait : undefined
      if (held) startedAt = performance.now()
    },
    { flush: 'sync' },
  )
  onScopeDispose(() => (screen.tellToWait = undefined), true)

  /** Once the answer is there, the user is reading it. */
  function tellToWait(): boolean {
    // What the app sends by itself, such as a check-in at a point, may have its answer earlier.
    const isWaiting = isHeld.value && (lastOwnChange < startedAt || ownChangesUnderWay > 0)
    if (isWaiting) showToast('正在提交，请稍候')
    return isWaiting
  }
  onBackPress(tellToWait)
}

/** The same for a sheet or dialog of a screen that may be as busy with a step for which nothing was entered. */
export function holdBackFrom(isOpen: () => boolean, isBusy: () => boolean | undefined) {
  const sending = ref(false)
  watch(isBusy, (busy) => (sending.value = !!busy && isOpen()))
  holdBackWhile(sending)
}
