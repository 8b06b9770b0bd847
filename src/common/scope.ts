import * as chargeApi from '../api/chargeApi'
import type { Id } from '../api/types'
import { orgDeta, sameId, userData, who, type ScopeNode } from './session'

export type SelectType = 'all' | 'pro' | 'org'

/** What a company is called: among others, the user's own is 总公司. */
export const companyName = (id: Id | null | undefined, name: string) => (sameId(id, who().org_id) ? '总公司' : name)

export const isCompany = (node: ScopeNode) => sameId(node.node_type, 1)

/** The company of a node, and its project if it is one: what requests about it name. */
export const scopeOf = (node: ScopeNode) =>
  isCompany(node) ? { org_id: node.node_id, project_id: null } : { org_id: node.organize_id!, project_id: node.node_id }

/** The companies and projects of the current company in which the user may act, or only the one kind of them. */
export async function loadScopeNodes(selectType: SelectType): Promise<ScopeNode[]> {
  const { datalist } = await chargeApi.projectName({ orgId: orgDeta.value?.orgId ?? '', user_id: userData.value?.userId ?? '' })
  return datalist.filter((node) => selectType === 'all' || isCompany(node) === (selectType === 'org'))
}

/** The node chosen last, if it is still there just as it was, or else the first one. */
export function nodeToStartWith(nodes: ScopeNode[], last: ScopeNode | null | undefined): ScopeNode | undefined {
  return nodes.find((node) => JSON.stringify(node) === JSON.stringify(last)) ?? nodes[0]
}
