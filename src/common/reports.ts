import { getWorkReportRedDotsCount } from '../api/workflowApi'
import { who } from './session'

/** How many work reports of direct subordinates wait for the user. */
export async function countSubordinateReports(): Promise<number> {
  const { user_id, org_id } = who()
  const { WorkReportCount } = await getWorkReportRedDotsCount({
    org_id,
    my_report: null,
    pageIndex: 1,
    pageIndexs: 1,
    underling: 'dsa',
    underlingAll: null,
    user_id,
    user_idS: user_id,
  })
  return Number(WorkReportCount ?? 0)
}
