import { expect, test, vi } from 'vitest'
import { connect } from '../api/endpoint'
import { loadCounters } from './counters'

const here = vi.hoisted(() => ({ org_id: 12 as number | string }))
vi.mock('./session', async (original) => ({
  sameId: (await original<typeof import('./session')>()).sameId,
  uuid: { value: 'session' },
  who: () => ({ user_id: 1, ...here }),
}))

test('counters of a company that the user has left meanwhile are dropped', async () => {
  const answers: ((counters: object) => void)[] = []
  const ask = () => new Promise<unknown>((resolve) => answers.push(resolve))
  connect({ $get: ask, $post: ask, $put: ask, $lock: ask })

  const first = loadCounters('yuangong_home', [559])
  here.org_id = 31
  const second = loadCounters('yuangong_home', [559])
  here.org_id = '31'
  answers[1]!({ workCount: 1 })
  answers[0]!({ workCount: 3 })
  expect(await Promise.all([first, second])).toEqual([undefined, { workCount: 1 }])
})
