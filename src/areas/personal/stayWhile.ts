import { showToast } from 'vant'
import { onBackPress } from '@/platform/hooks'

/** Refuses the way back while something runs that must not be left half done, over all of its calls. */
export const stayWhile = (isBusy: () => boolean, message: string) =>
  onBackPress(() => {
    if (isBusy()) showToast(message)
    return isBusy()
  })
