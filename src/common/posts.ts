import type { EmployeePost } from '../api/types'
import { companyName } from './scope'
import { splicing } from './texts'

/** Somebody's posts, such as 阳光花园-工程部-水电维修工. Who works for no project works for a company. */
export function postsText(posts: EmployeePost[] | null | undefined, dedupe = false): string {
  const texts = (posts ?? []).map(({ orgId, orgName, projectName, orgDeptName, orgPostName }) => {
    return splicing(dedupe, [projectName || companyName(orgId, orgName ?? ''), orgDeptName, orgPostName])
  })
  return texts.join('/')
}
