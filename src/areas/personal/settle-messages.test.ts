import { expect, test } from 'vitest'
import { patience, settle, type Message } from './settle-messages'

const own = (message: string, more?: Partial<Message>): Message => ({ message, mineMsg: '1', beginTime: '', ...more })
const row = (id: number, message: string) => own(message, { id })
const earlier = [row(2, '收到'), row(1, '好的')]
const seen = new Set([2, 1])

test('a message that the history has taken over stands once, and the same words of before are no proof of it', () => {
  const sent = own('收到', { isAtRisk: true })
  const read = (rows: Message[], now: number) => settle([sent], { rows, seen, asked: [sent], now })
  expect(read([row(3, '收到'), ...earlier], 0)).toEqual({ added: [], lost: [] })
  expect(read(earlier, 0)).toEqual({ added: [sent], lost: [] })
  expect(read(earlier, patience)).toEqual({ added: [], lost: [sent] })
})

test('one new row stands for one message, and older pages for none', () => {
  const sent = [own('收到'), own('收到')]
  const reading = { seen, asked: [], now: 0 }
  expect(settle(sent, { ...reading, rows: [row(3, '收到'), ...earlier] }).added).toHaveLength(1)
  expect(settle(sent, { ...reading, rows: [...earlier, row(0, '收到')] }).added).toHaveLength(2)
})

test('what was taken back is never called lost, nor is what may still come over an unbroken connection', () => {
  const sent = own('二')
  const messages = [own('一', { isAtRisk: true, isTakenBack: true }), sent]
  const read = (rows: Message[]) => settle(messages, { rows, seen, asked: messages, now: patience })
  expect(read(earlier)).toEqual({ added: [sent], lost: [] })
  expect(read([row(3, '**'), ...earlier])).toEqual({ added: [], lost: [] })
})
