import { expect, test, vi } from 'vitest'
import { connect } from '../api/endpoint'
import { loadCounters } from './counters'
import { orgDeta, userData } from './session'

vi.stubGlobal('localStorage', { setItem() {} })

test('only counters of the current user and company are answered, however late they come', async () => {
  const answers: ((counters: object) => void)[] = []
  const ask = () => new Promise<unknown>((resolve) => answers.push(resolve))
  connect({ $get: ask, $post: ask, $put: ask, $lock: ask })
  const loadFor = (userId: number, orgId: number) => {
    userData.value = { userId, userName: '', userTel: '' }
    orgDeta.value = { orgId, orgName: '' }
    return loadCounters('yuangong_home', [559])
  }

  const loads = [loadFor(1, 12), loadFor(1, 31), loadFor(2, 31)]
  orgDeta.value = { orgId: '31', orgName: '' }
  for (const [workCount, answer] of answers.entries()) answer({ workCount })
  expect(await Promise.all(loads)).toEqual([undefined, undefined, { workCount: 2 }])
})
