import { expect, test, vi } from 'vitest'
import { connect, lacksNetwork, RequestError } from '../api/endpoint'
import { storage } from '../platform/storage'
import { agreeOnCompany, enterCompany } from './company'
import { orgDeta } from './session'

vi.mock('../screens/stack', () => ({}))
vi.stubGlobal('localStorage', { setItem() {}, removeItem() {} })
vi.useFakeTimers()

const former = { orgId: 12, orgName: '绿源物业' }
const other = { orgId: 31, orgName: '安居乐物业' }

/** Lets a switch end so many milliseconds later, and gives the companies that the back end hears of from then on. */
function answerAfter(time: number, failure?: Error) {
  storage.clear()
  orgDeta.value = former
  const told: unknown[] = []
  const $post = async (_: string, { org_id }: { org_id?: unknown }) => {
    if (told.push(org_id) > 1) return
    await new Promise((resolve) => setTimeout(resolve, time))
    if (failure) throw failure
  }
  connect({ $post } as never)
  return told
}

test.each([
  ['has hung, before each call until it can’t arrive any more', 15_000, [31, 12, 12, 12]],
  ['got lost, once', 100, [31, 12]],
])('the back end hears again where the phone is after a switch that %s', async (_, time, companies) => {
  const told = answerAfter(time, new RequestError('网络错误', undefined, undefined, true))
  const failed = expect(enterCompany(other)).rejects.toThrow('网络错误')
  await vi.advanceTimersByTimeAsync(time)
  await failed
  for (const pause of [0, 30_000, 31_000, 0]) {
    await vi.advanceTimersByTimeAsync(pause)
    await agreeOnCompany()
  }
  expect(told).toEqual(companies)
})

test('what was asked in a company that the user has left meanwhile can be read anew', async () => {
  answerAfter(100)
  const entered = enterCompany(other)
  await vi.advanceTimersByTimeAsync(0)
  const asked = agreeOnCompany().catch(lacksNetwork)
  await vi.advanceTimersByTimeAsync(100)
  await entered
  expect(await asked).toBe(true)
})
