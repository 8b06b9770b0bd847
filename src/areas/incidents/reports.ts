import { eventApi } from '@/api'
import type { IncidentReport, ReportInstruction } from '@/api/eventApi'
import { who } from '@/common/session'
import type { State } from '@/components/records/StateTag.vue'
import { useHandedRow } from '@/composables/useItem'
import { useRecord } from '@/composables/useRecord'

/** The lists of reports, in the order of their tabs */
export const [toInstruct, ofSubordinates, own, aboutUser] = [0, 1, 2, 3]

const states: Record<number, { state: State; label: string }> = {
  0: { state: 'waiting', label: '待处理' },
  1: { state: 'passed', label: '已批示' },
  2: { state: 'revoked', label: '已阅' },
}
/** How a report stands, or one superior's step in it */
export const stateOf = ({ instructions_type }: Pick<IncidentReport | ReportInstruction, 'instructions_type'>) =>
  states[instructions_type]

/** Whether the user has not instructed it yet. Reports that haven't reached them have no instruction of theirs. */
export const waitsForUser = ({ instructions_type, insId }: IncidentReport) => Number(instructions_type) === 0 && !!insId
/** Whether others have said something since the user has instructed it */
export const hasNews = ({ instructions_type, is_check }: IncidentReport) =>
  Number(instructions_type) === 1 && Number(is_check) === 1

/** The report that a screen was opened for */
export function useReport() {
  const { meant, handed } = useHandedRow<IncidentReport>()
  const read = () => {
    const { user_id, org_id } = who()
    return eventApi.getEVentReportDetails({ id: meant?.id ?? '', org_id, approver_id: user_id })
  }
  return useRecord(read, { handed })
}
