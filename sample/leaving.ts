/** What people still have in hand, which they have to hand over before they may leave by force. */
import type { HandOver } from '../src/api/quitApi.ts'
import type { Account } from './people.ts'
import type { Visitor } from './worlds.ts'

const words = {
  goods: (sum: number) => `您还有 ${sum} 件物品未移交，请先移交给其他员工`,
  work: (sum: number, where: string) => `您还有 ${sum} 项工作未完成（${where}），请先完成，或请安排人改派`,
  cash: (sum: number) => `您还有 ${sum.toFixed(2)} 元现金未上交，请先移交给上级`,
}
type Kind = keyof typeof words
const kinds: Kind[] = ['goods', 'work', 'cash']

type Count = (visitor: Visitor, account: Account, orgId: number) => number
const counts: { kind: Kind; name: string; count: Count }[] = []

/** An area says how much of its own somebody has in hand in a company: pieces, or yuan of cash. */
export const countInHand = (kind: Kind, name: string, count: Count) => void counts.push({ kind, name, count })

/** What has to be handed over first, if there is anything */
export function firstInHand(visitor: Visitor, account: Account, orgId: unknown): HandOver | null {
  for (const kind of kinds) {
    const open = counts
      .filter((area) => area.kind === kind)
      .map(({ name, count }) => ({ name, sum: count(visitor, account, Number(orgId)) }))
      .filter(({ sum }) => sum > 0)
    const where = open.map(({ name, sum }) => `${name} ${sum}`).join('、')
    const sum = open.reduce((total, area) => total + area.sum, 0)
    if (sum) return { transferType: kinds.indexOf(kind) + 1, msg: words[kind](sum, where) }
  }
  return null
}
