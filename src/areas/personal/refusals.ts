import { isRefused, RequestError } from '@/api/endpoint'

/** Tells of a refusal in words of our own. What the network has swallowed is none, and keeps its words. */
export async function orRefused<Reply>(message: string, answer: Promise<Reply>): Promise<Reply> {
  try {
    return await answer
  } catch (error) {
    throw isRefused(error) ? new RequestError(message, error.errorCode, error.data) : error
  }
}

export const wrongCode = '验证码信息不正确'
