import type { Id } from '@/api/types'
import type { ReportScope, WorkReport, WorkReportInstruction } from '@/api/workflowApi'
import { phrase } from '@/common/texts'
import { sameId, who } from '@/common/session'

/** Whose reports a tab of the report list shows: 0 those of direct subordinates, 1 of all, 2 the user's own */
export const scopeOfTab = (tab: number): ReportScope => ({
  ...who(),
  underling: tab === 0 ? 'dsa' : null,
  underlingAll: tab === 1 ? 'dsa' : null,
})

/** Codes come bare, like 3, or in words, like 3栋. */
const named = (code: string | null | undefined, word: string) => (/^\w+$/.test(code ?? '') ? code + word : (code ?? ''))

/** The vehicle, parking space or room that the work was done for */
export function placeOf(report: WorkReport): string {
  if (report.record_vehicle_vehiclecode) return report.record_vehicle_vehiclecode
  if (report.parking_lot_name) return phrase`${report.parking_lot_name}${report.ps_number}号车位`
  if (!report.record_owner_areacode) return ''
  const district = named(report.record_owner_areacode, '区')
  const tower = named(report.record_owner_buildcode, '号楼')
  const unit = named(report.record_owner_unitcode, '单元')
  return phrase`${report.project_name}${district}${tower}${unit}${report.record_owner_housecode}`
}

/**
 * Whom the user may answer under an instruction, if anybody: the two sides take turns, and whoever reports begins. The
 * last reply has been addressed to whose turn it is.
 */
export function addresseeFor({ instructions_user_id, replyList }: WorkReportInstruction, report: WorkReport): Id | undefined {
  if (!replyList) return undefined
  const last = replyList.at(-1)
  const turn = last ? last.by_user_id : report.user_id
  return sameId(turn, who().user_id) ? (last ? last.user_id : instructions_user_id) : undefined
}
