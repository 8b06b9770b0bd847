import { expect, test, vi } from 'vitest'
import { RequestError } from '../api/endpoint'
import type { Option } from '../common/options'
import { onlyOne, useChain } from './useChain'

const [told, tellOn] = vi.hoisted(() => [vi.fn(), vi.fn()])
vi.mock('../common/feedback', () => ({ tellFailure: told, tellOn, whileLoading: (work: () => unknown) => work() }))

const optionsOf = (...values: number[]): Option[] => values.map((value) => ({ value, text: String(value) }))

test('whoever chooses anew empties what stands below, and a late answer to the former choice is dropped', async () => {
  const answers: Record<string, (projects: Option[]) => void> = {}
  const chain = useChain({
    org: { label: '公司', read: async () => optionsOf(12, 31) },
    project: { label: '项目', read: ({ org }) => new Promise<Option[]>((answer) => (answers[org!] = answer)) },
    dept: { label: '部门', read: async () => optionsOf(7) },
  })
  await chain.reload()
  void chain.choose('org', 12)
  answers[12]!(optionsOf(101))
  await vi.waitFor(() => expect(chain.options.project).toHaveLength(1))
  await chain.choose('project', 101)
  await chain.choose('dept', 7)
  expect(chain.ids).toEqual({ org: 12, project: 101, dept: 7 })

  void chain.choose('org', 12)
  const late = answers[12]!
  void chain.choose('org', 31)
  expect(chain.ids).toEqual({ org: 31, project: null, dept: null })
  expect(chain.options).toEqual({ org: optionsOf(12, 31) })
  answers[31]!(optionsOf(301))
  late(optionsOf(101))
  await vi.waitFor(() => expect(chain.options.project).toEqual(optionsOf(301)))
})

test('lone options choose themselves all the way down, past a level that need not be chosen', async () => {
  const read = vi.fn(async () => optionsOf(1, 2))
  const chain = useChain({
    org: { label: '公司', start: onlyOne, read: async () => optionsOf(12) },
    project: { label: '项目', optional: true, start: onlyOne, read },
    dept: { label: '部门', start: onlyOne, read: async ({ project }) => optionsOf(project ? 8 : 7) },
    post: { label: '岗位', start: onlyOne, read: async () => optionsOf(9) },
  })
  await chain.reload()
  expect(chain.ids).toEqual({ org: 12, project: null, dept: 7, post: 9 })
  await chain.choose('project', 2)
  expect(chain.ids).toEqual({ org: 12, project: 2, dept: 8, post: 9 })
  await chain.choose('post', null)
  expect(chain.ids.post).toBeNull()
})

test('a level that need not be chosen holds up nothing below, and takes its late answer without emptying that', async () => {
  let answer: (projects: Option[]) => void = () => {}
  const chain = useChain({
    project: { label: '项目', optional: true, read: () => new Promise<Option[]>((resolve) => (answer = resolve)) },
    dept: { label: '部门', start: onlyOne, read: async ({ project }) => optionsOf(project ? 8 : 7) },
    post: { label: '岗位', read: async () => optionsOf(9, 10) },
  })
  const isRead = chain.reload()
  await vi.waitFor(() => expect(chain.options.post).toHaveLength(2))
  await chain.choose('post', 9)
  answer(optionsOf(101))
  await isRead
  expect(chain.options.project).toEqual(optionsOf(101))
  expect(chain.ids).toEqual({ project: null, dept: 7, post: 9 })
  await chain.choose('project', 101)
  expect(chain.ids).toEqual({ project: 101, dept: 8, post: null })
})

test('a tap on an empty level reads again what failed, or says what is missing', async () => {
  const readProjects = vi.fn(async () => optionsOf()).mockRejectedValueOnce(new RequestError('网络错误'))
  const chain = useChain({
    org: { label: '选择公司：', read: async () => optionsOf(12) },
    project: { label: '选择项目：', read: readProjects },
  })
  await chain.reload()
  await chain.supply('project')
  expect(tellOn).toHaveBeenLastCalledWith(undefined, '请先选择公司')
  await chain.choose('org', 12)
  expect(told).toHaveBeenCalledOnce()
  expect(chain.options.project).toBeUndefined()
  await chain.supply('project')
  expect(chain.options.project).toEqual([])
  expect(tellOn).toHaveBeenLastCalledWith(undefined, '暂无数据')
})

test('what was chosen before its level could be read stays once that is read', async () => {
  const projects = vi.fn(async () => optionsOf(101, 102)).mockRejectedValueOnce(new RequestError('网络错误'))
  const chain = useChain({
    org: { label: '公司', read: async () => optionsOf(12, 31) },
    project: { label: '项目', optional: true, start: ([first]) => first, read: projects },
  })
  await chain.reload()
  await chain.choose('org', 12)
  await chain.choose('project', 102)
  await chain.refresh()
  expect(chain.options.project).toHaveLength(2)
  expect(chain.ids.project).toBe(102)
})

test('a tap on a level that lacks an optional choice above it asks for that', async () => {
  const chain = useChain({
    dept: { label: '部门', optional: true, read: async () => optionsOf(7, 8) },
    post: { label: '岗位', read: async ({ dept }) => optionsOf(...(dept ? [9] : [])) },
  })
  await chain.reload()
  await chain.supply('post')
  expect(tellOn).toHaveBeenLastCalledWith(undefined, '请先选择部门')
})

test('read again, it empties only what is gone, and lets nothing choose itself in its place', async () => {
  const days = { own: [6, 13], theirs: [9, 16] }
  const chain = useChain({
    own: { label: '日期', start: ([first]) => first, read: async () => optionsOf(...days.own) },
    person: { label: '同事', read: async () => optionsOf(1003) },
    theirs: { label: '对方日期', read: async () => optionsOf(...days.theirs) },
  })
  await chain.refresh()
  expect(chain.options).toEqual({})
  await chain.reload()
  await chain.choose('person', 1003)
  await chain.choose('theirs', 16)

  days.theirs = [9]
  await chain.refresh()
  expect(chain.ids).toEqual({ own: 6, person: 1003, theirs: null })
  expect(chain.gone).toEqual({ theirs: true })
  await chain.choose('theirs', 9)
  expect(chain.gone).toEqual({})

  days.own = [13]
  await chain.refresh()
  expect(chain.ids).toEqual({ own: null, person: null, theirs: null })
  expect(chain.gone).toEqual({ own: true })
})
