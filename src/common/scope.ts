import * as chargeApi from '../api/chargeApi'
import type { Id, Who } from '../api/types'
import { isCurrent, sameId, selectProject, selectProjectId, stored, who, type ScopeNode } from './session'

export type SelectType = 'all' | 'pro' | 'org'

/** What a company is called: among others, the user's own is 总公司. */
export const companyName = (id: Id | null | undefined, name: string) => (sameId(id, who().org_id) ? '总公司' : name)

export const isCompany = (node: ScopeNode) => sameId(node.node_type, 1)

/** The company of a node, and its project if it is one: what requests about it name. */
export const scopeOf = (node: ScopeNode) =>
  isCompany(node) ? { org_id: node.node_id, project_id: null } : { org_id: node.organize_id!, project_id: node.node_id }

/** What there was to choose from at the last look, and who had asked */
const lastNodes = stored<{ asked: Who; nodes: ScopeNode[] }>('scopeNodes')

const only = (selectType: SelectType, nodes: ScopeNode[]) =>
  nodes.filter((node) => selectType === 'all' || isCompany(node) === (selectType === 'org'))

/** The companies and projects of the current company in which the user may act, or only the one kind of them. */
export async function loadScopeNodes(selectType: SelectType): Promise<ScopeNode[]> {
  const asked = who()
  const { datalist: nodes } = await chargeApi.projectName({ orgId: asked.org_id, user_id: asked.user_id })
  if (isCurrent(asked)) lastNodes.value = { asked, nodes }
  return only(selectType, nodes)
}

/** The same as the phone knows it from the last time, to begin with until the answer is there. */
export function knownScopeNodes(selectType: SelectType): ScopeNode[] {
  const { asked, nodes } = lastNodes.value ?? {}
  return asked && nodes && isCurrent(asked) ? only(selectType, nodes) : []
}

/** Whether nothing about a node has changed. */
export const isSameNode = (one: ScopeNode, other: ScopeNode | null | undefined) => JSON.stringify(one) === JSON.stringify(other)

/** Keeps the node with which screens begin from now on, or that there is none. */
export function rememberNode(node: ScopeNode | null) {
  selectProject.value = node
  selectProjectId.value = node && node.node_id
}

/** The node chosen last, if it is still there just as it was, or else the first one. */
export function nodeToStartWith(nodes: ScopeNode[], last: ScopeNode | null | undefined): ScopeNode | undefined {
  return nodes.find((node) => isSameNode(node, last)) ?? nodes[0]
}
