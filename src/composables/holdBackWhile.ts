import { showToast } from 'vant'
import { watch, type Ref } from 'vue'
import { lastChange } from '../api/endpoint'
import { onBackPress } from '../platform/hooks'

/**
 * Keeps the user on a form until the answer to what it sends is there, so that a failure costs nothing of what they
 * have typed and photographed. `useFiling` does so by itself.
 */
export function holdBackWhile(sending: Ref<boolean>) {
  let startedAt = 0
  watch(sending, (isSending) => isSending && (startedAt = performance.now()), { flush: 'sync' })

  onBackPress(() => {
    const isWaiting = sending.value && lastChange < startedAt
    if (isWaiting) showToast('正在提交，请稍候')
    return isWaiting
  })
}
