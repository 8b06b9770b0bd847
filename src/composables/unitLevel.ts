import { companyName, isCompany, loadScopeNodes, scopeOf } from '../common/scope'
import type { Id, ScopeNode } from '../api/types'
import { firstOne, type ChainLevel } from './useChain'

/**
 * A field of a form for a company or a project, as a level of useChain: `const { unit, placeOf } = unitLevel({ label: '单位：' })`,
 * then `useChain({ unit, …levels that depend on it })`, drawn by ChainFields. `placeOf(chain.ids)` is what calls name: the
 * company, and the project if it is one.
 */
export function unitLevel(words: Pick<ChainLevel<never>, 'label' | 'placeholder' | 'required' | 'start'>) {
  let nodes: ScopeNode[] = []
  /** A company and a project may have the same id. */
  const keyOf = ({ node_type, node_id }: ScopeNode) => `${node_type}-${node_id}`

  const unit: ChainLevel<never> = {
    placeholder: '请选择单位',
    start: firstOne,
    ...words,
    async read() {
      nodes = await loadScopeNodes('all')
      return nodes.map((node) => ({
        text: isCompany(node) ? companyName(node.node_id, node.node_name) : node.node_name,
        value: keyOf(node),
      }))
    },
  }

  function placeOf({ unit: chosen }: { unit: unknown }): { org_id: Id | null; project_id: Id | null } {
    const node = nodes.find((one) => keyOf(one) === chosen)
    return node ? scopeOf(node) : { org_id: null, project_id: null }
  }

  return { unit, placeOf }
}
