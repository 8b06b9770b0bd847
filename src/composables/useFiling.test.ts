import { beforeEach, expect, test, vi } from 'vitest'
import { connect, post, record, RequestError, begunInPassing, type Client } from '../api/endpoint'
import { useFiling } from './useFiling'

const { ask, navigateTo, reread, tellFailure, backPress, screen } = vi.hoisted(() => ({
  ask: vi.fn(),
  navigateTo: vi.fn(),
  reread: vi.fn(),
  tellFailure: vi.fn(),
  backPress: { refuses: (): boolean => false },
  screen: { actions: 0 },
}))
vi.mock('vant', () => ({ showToast: vi.fn() }))
vi.mock('../common/feedback', () => ({ ask, say: vi.fn(), tellFailure }))
vi.mock('../screens/hooks', () => ({
  useReread: () => reread,
  useNavigation: () => ({ navigateTo }),
  onRetry: vi.fn(),
  findScreen: () => screen,
  useScreen: () => screen,
  onBackPress: (refuses: () => boolean) => (backPress.refuses = refuses),
}))
vi.mock('../screens/stack', () => ({ topScreen: {} }))

const $post = vi.fn()
connect({ $post } as unknown as Client)
const check = record('/check')
const file = post('/file')
const calls = () => $post.mock.calls.map(([path]) => path)
const lost = new RequestError('网络错误', undefined, undefined, true)

beforeEach(() => void vi.resetAllMocks())

test('a form whose answer got lost offers the list, and sends nothing again without the user’s word', async () => {
  const [submit] = useFiling(() => file({}), 'pages/apply/buka')
  $post.mockRejectedValueOnce(lost).mockResolvedValue(null)
  ask.mockResolvedValueOnce(true)
  await submit()
  expect(navigateTo).toHaveBeenCalledWith('pages/apply/buka')

  for (const [agrees, sent] of [
    [false, 1],
    [true, 2],
  ] as const) {
    ask.mockResolvedValueOnce(agrees)
    await submit()
    expect(calls()).toHaveLength(sent)
  }
  await submit()
  expect(ask).toHaveBeenCalledTimes(3)
})

test('a check that got lost ahead of it has filed nothing', async () => {
  const [submit] = useFiling(async () => (await check({}), await file({})))
  $post.mockRejectedValueOnce(lost).mockResolvedValue({})
  await submit()
  expect(tellFailure).toHaveBeenCalledWith(lost)
  await submit()
  expect(calls()).toEqual(['/check', '/check', '/file'])
  expect(ask).not.toHaveBeenCalled()
})

test('what the app does in passing meanwhile is no filing, and a doubt lasts until something is sent', async () => {
  let isComplete = true
  const [submit] = useFiling(async () => {
    if (!isComplete) return
    await check({})
    await file({})
  })
  $post.mockImplementationOnce(async () => {
    await begunInPassing(() => post('/mark')({}))
    throw lost
  })
  $post.mockResolvedValueOnce(null)
  await submit()
  expect(tellFailure).toHaveBeenCalledWith(lost)

  $post.mockResolvedValueOnce({}).mockRejectedValueOnce(lost).mockResolvedValue({})
  await submit()
  ask.mockResolvedValue(true)
  isComplete = false
  await submit()
  isComplete = true
  await submit()
  expect(ask).toHaveBeenCalledTimes(2)
})

test('after a refusal the form reads again what there is to choose', async () => {
  const refusal = new RequestError('值班安排已变化', 500, {})
  const [submit] = useFiling(() => file({}))
  $post.mockRejectedValueOnce(refusal).mockResolvedValue(null)
  await submit()
  expect(tellFailure).toHaveBeenCalledExactlyOnceWith(refusal)
  expect(reread).toHaveBeenCalledOnce()
  await submit()
  expect(reread).toHaveBeenCalledOnce()
})

test('the way back waits for the answer, and not for what comes after it', async () => {
  const refusals: boolean[] = []
  const look = () => refusals.push(backPress.refuses())
  $post.mockImplementationOnce(async () => look())
  const [submit] = useFiling(() => file({}).then(look))
  await submit()
  expect(refusals).toEqual([true, false])
})
