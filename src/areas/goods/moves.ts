import { isRefused, RequestError } from '@/api/endpoint'
import type { InnerAnswer } from '@/api/types'

/** By which the back end says that something was done */
const doneCodes: unknown[] = [0, 200]

/**
 * Waits for what changes or asks for goods: `await moved(goodsApi.submitTransfer(…))`. The back end may answer a success like
 * a failure, by a code 200, and a refusal like a success, by another code within the answer.
 */
export async function moved(call: Promise<unknown>): Promise<void> {
  const answer = (await call.catch((error: unknown) => {
    if (!isRefused(error) || !doneCodes.includes(error.errorCode)) throw error
  })) as InnerAnswer | null | undefined
  if (answer?.code != null && !doneCodes.includes(Number(answer.code))) {
    throw new RequestError(answer.msg || '操作失败', answer.code, answer)
  }
}
