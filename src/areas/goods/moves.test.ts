import { expect, test } from 'vitest'
import { RequestError } from '@/api/endpoint'
import { moved } from './moves'

const refusal = (code: unknown) => Promise.reject(new RequestError('库存不足', code, { code }))

test.each<[string, () => Promise<unknown>]>([
  ['an answer without data', async () => null],
  ['an inner code 0', async () => ({ code: 0 })],
  ['an inner code 200', async () => ({ code: 200, msg: '操作成功' })],
  ['a failure with code 200', () => refusal(200)],
  ['a failure with code 0', () => refusal(0)],
])('goods have moved after %s', (_, call) => expect(moved(call())).resolves.toBeUndefined())

test.each<[string, () => Promise<unknown>, string]>([
  ['an inner code 500', async () => ({ code: 500, msg: '库存不足' }), '库存不足'],
  ['an inner code without words', async () => ({ code: 1 }), '操作失败'],
  ['a failure with another code', () => refusal(500), '库存不足'],
  ['a lost answer', () => Promise.reject(new RequestError('网络错误', undefined, undefined, true)), '网络错误'],
])('they have not after %s', (_, call, words) => expect(moved(call())).rejects.toThrow(words))
