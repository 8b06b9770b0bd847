import { expect, test, vi } from 'vitest'
import { connect } from '../api/endpoint'
import { mayOpen, useGuardedTabs } from './rights'

const refuse = vi.hoisted(() => vi.fn())
vi.mock('./feedback', () => ({ refuse }))
vi.mock('./session', () => ({ uuid: { value: 'session' }, who: () => ({ user_id: 1, org_id: 12 }) }))

const answer = vi.fn()
const call = () => Promise.resolve(answer())
connect({ $get: call, $post: call, $put: call, $lock: call })

test.each([
  [{ data: 'true' }, true],
  [{ data: 'false' }, false],
  [{ data: true }, false],
  [{}, false],
  [undefined, false],
])('the answer %j to a menu check opens the function: %s', async (reply, opens) => {
  answer.mockReturnValueOnce(reply)
  expect(await mayOpen(559)).toBe(opens)
})

test('a guarded tab is chosen only once the back end has granted it', async () => {
  const load = vi.fn()
  const list = [
    { name: '未领取', menuId: '661' },
    { name: '已领取', menuId: '661' },
  ]
  const { tabs, current, checkTabs, chooseTab } = useGuardedTabs(list, load)
  chooseTab(1)
  expect(refuse).toHaveBeenCalledOnce()

  answer.mockReturnValueOnce({ datalist: list.map((tab, index) => ({ ...tab, state: index === 1 })) })
  await checkTabs()
  chooseTab(0)
  expect(refuse).toHaveBeenCalledTimes(2)
  expect(load).not.toHaveBeenCalled()
  chooseTab(1)
  expect(load).toHaveBeenCalledOnce()
  expect([current.value, tabs.value[1]?.name]).toEqual([1, '已领取'])
})
