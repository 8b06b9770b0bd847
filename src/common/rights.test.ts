import { expect, test, vi } from 'vitest'
import { connect } from '../api/endpoint'
import { mayOpen, useGuardedTabs } from './rights'

const { refuse, tellFailure } = vi.hoisted(() => ({ refuse: vi.fn(), tellFailure: vi.fn() }))
vi.mock('./feedback', () => ({ refuse, tellFailure }))
vi.mock('./session', () => ({ uuid: { value: 'session' }, who: () => ({ user_id: 1, org_id: 12 }) }))

const answer = vi.fn()
const call = () => Promise.resolve(answer())
connect({ $get: call, $post: call, $put: call, $lock: call })

test.each([
  [{ data: 'true' }, true],
  [{ data: 'false' }, false],
  ['true', true],
  ['false', false],
  [{ data: true }, false],
  [{}, false],
  [undefined, false],
])('the answer %j to a menu check opens the function: %s', async (reply, opens) => {
  answer.mockReturnValueOnce(reply)
  expect(await mayOpen(559)).toBe(opens)
})

test('whoever taps an entry without a network hears of it', async () => {
  const failure = new Error('网络错误')
  answer.mockRejectedValueOnce(failure)
  await expect(mayOpen(559)).rejects.toBe(failure)
  expect(tellFailure).toHaveBeenCalledExactlyOnceWith(failure)
})

test('a guarded tab is chosen only once the back end has granted it', async () => {
  const load = vi.fn()
  const list = [
    { name: '未领取', menuId: '661' },
    { name: '已领取', menuId: '661' },
  ]
  const { tabs, current, chooseTab } = useGuardedTabs(list, load)
  answer.mockReturnValueOnce({ datalist: list.map((tab, index) => ({ ...tab, state: index === 1 })) })
  await chooseTab(0)
  expect(refuse).toHaveBeenCalledOnce()
  expect(load).not.toHaveBeenCalled()
  await chooseTab(1)
  expect(load).toHaveBeenCalledOnce()
  expect([current.value, tabs.value[1]?.name]).toEqual([1, '已领取'])
})

test('of two tabs tapped while their rights are on the way, the later one counts', async () => {
  const load = vi.fn()
  const list = ['我的', '全部流程'].map((name) => ({ name, menuId: '710' }))
  const { current, chooseTab } = useGuardedTabs(list, load)
  let letGo: (answer: object) => void = () => {}
  answer.mockReturnValueOnce(new Promise((resolve) => (letGo = resolve)))
  answer.mockReturnValueOnce({ datalist: list.map((tab) => ({ ...tab, state: true })) })
  const earlier = chooseTab(1)
  await chooseTab(0)
  letGo({ datalist: list.map((tab) => ({ ...tab, state: true })) })
  await earlier
  expect(current.value).toBe(0)
  expect(load).toHaveBeenCalledOnce()
})
