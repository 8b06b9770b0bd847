import { expect, test, vi } from 'vitest'
import { setTabBarBadge, tabBar } from '../../screens/tab-bar'
import { listenToNotifications, moveNotifications } from './push'
import { checkUpdater } from '../updates'

const { signedInUser, setPushAlias, deletePushAlias, onNotification, openLink, openAddress, askDirectly } = vi.hoisted(() => ({
  signedInUser: { value: 1001 as number | undefined },
  setPushAlias: vi.fn(),
  deletePushAlias: vi.fn(),
  onNotification: vi.fn(),
  openLink: vi.fn(),
  openAddress: vi.fn(async () => true),
  askDirectly: vi.fn(),
}))
vi.mock('../../platform/push', () => ({ setPushAlias, deletePushAlias, onNotification }))
vi.mock('../../screens/stack', () => ({ openLink }))
vi.mock('../../platform/signals', () => ({ setLauncherBadge: vi.fn() }))
vi.mock('../../platform/links', () => ({ openAddress }))
vi.mock('../../platform/system', () => ({ onPhone: true, installedApp: async () => ({ id: 'com.example', version: '3.4.8' }) }))
vi.mock('../direct', () => ({ askDirectly }))
vi.mock('../session', () => ({ signedInUser }))
vi.mock('../feedback', () => ({ ask: async () => true }))

test('notifications and badges come for the signed-in user, and end with the session', async () => {
  await moveNotifications(undefined, undefined)
  expect(deletePushAlias).not.toHaveBeenCalled()
  await moveNotifications(1001, undefined)
  expect(setPushAlias).toHaveBeenCalledExactlyOnceWith('JG_1001')
  setTabBarBadge(0, 5)
  await moveNotifications('', 1001)
  expect(deletePushAlias).toHaveBeenCalledOnce()
  expect(tabBar.badges).toEqual(['', '', '', ''])
})

test.each([
  ['{"toUrl":"/pages/repair/index"}', '/pages/repair/index'],
  ['{}', undefined],
  ['null', undefined],
  ['维修', undefined],
])('a tap on a notification with the extras %s opens %s', async (extras, url) => {
  openLink.mockClear()
  await listenToNotifications()
  const [, opened] = onNotification.mock.lastCall!
  opened(extras)
  expect(openLink.mock.calls).toEqual(url ? [[url]] : [])
})

test('a tap on a notification opens nothing for somebody who is not signed in', async () => {
  openLink.mockClear()
  signedInUser.value = undefined
  await listenToNotifications()
  onNotification.mock.lastCall![1]('{"toUrl":"/pages/repair/index"}')
  expect(openLink).not.toHaveBeenCalled()
})

test.each([
  ['3.4.10', 1],
  ['3.4.8', 0],
  ['3.3.9', 0],
  [undefined, 0],
])('with %s in the store, an app of version 3.4.8 leads there %d times', async (edition_number, times) => {
  openAddress.mockClear()
  askDirectly.mockResolvedValue({ data: { edition_number } })
  await checkUpdater()
  expect(openAddress).toHaveBeenCalledTimes(times)
})
