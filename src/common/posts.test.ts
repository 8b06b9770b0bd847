import { expect, test, vi } from 'vitest'
import { postsText } from './posts'
import { orgDeta } from './session'

vi.stubGlobal('localStorage', { setItem() {} })

test('a post names the project, or else the company, and leaves out what is missing', () => {
  orgDeta.value = { orgId: 12, orgName: '绿源物业' }
  const own = { orgId: '12', orgName: '绿源物业', orgDeptName: '工程部', orgPostName: '维修工' }
  const ofProject = { ...own, projectName: '工程部' }
  const elsewhere = { orgId: 31, orgName: '安居乐物业', orgPostName: '门岗' }
  expect(postsText([own, ofProject, elsewhere])).toBe('总公司-工程部-维修工/工程部-工程部-维修工/安居乐物业-门岗')
  expect(postsText([ofProject], true)).toBe('工程部-维修工')
  expect(postsText(undefined)).toBe('')
})
