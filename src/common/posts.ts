import type { EmployeePost } from '../api/types'
import { sameId, who } from './session'
import { splicing } from './texts'

/** Somebody's posts, such as 阳光花园-工程部-水电维修工. Who works for no project works for a company. */
export function postsText(posts: EmployeePost[] | null | undefined, dedupe = false): string {
  const texts = (posts ?? []).map(({ orgId, orgName, projectName, orgDeptName, orgPostName }) => {
    const company = sameId(orgId, who().org_id) ? '总公司' : orgName
    return splicing(dedupe, [projectName || company, orgDeptName, orgPostName])
  })
  return texts.join('/')
}
