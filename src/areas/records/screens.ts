import type { Id } from '../../api/types.ts'
import type { WorkRecord } from '../../api/organizationApi.ts'
import type { PublicityItem, WorkflowRecord } from '../../api/workflowApi.ts'
import { screen } from '../../screens/table/screen.ts'

export const records = {
  'pages/workPress/index': screen('工作流程列表'),
  /** type: the list that shows it, as WorkflowQuery names them */
  'pages/workPress/detailWorkPress': screen<{ item: WorkflowRecord; type?: number }>('工作流程详情'),
  'pages/workPress/addWorkProcess': screen('创建工作流程'),
  'pages/workPress/securityStaffList': screen('流程审核'),
  'pages/workPress/securityStaffDetail': screen<{ item: WorkflowRecord }>('流程详情'),
  'pages/workPress/editWorkProcess': screen<{ id: Id }>('流程详情'),
  'pages/workPress/editWorkProcessStep': screen('修改流程'),
  /** type: 0 the user's own, 1 those of direct subordinates, 2 those of all */
  'pages/organization/indexOrganization': screen<{ type?: number }>('工作记录'),
  /** type: 1 to 3 for the same three. What is the user's own can't be instructed. */
  'pages/organization/detailOrganization': screen<{ obj: { id: Id; type: number; workType: number } }>(
    '工作记录详情（工作记录）',
  ),
  'pages/organization/newlyOrganization': screen('新增工作记录'),
  /** With current 2, the screen only shows the record. */
  'pages/organization/workOrganization': screen<{ id: Id; item?: WorkRecord; current?: number }>('工作记录详情（工作安排）'),
  'pages/organization/workCycleplan': screen<{ id: Id; item?: WorkRecord; current?: number }>('工作记录详情（循环计划）'),
  /** type: 0 from direct subordinates, 1 from all, 2 the user's own */
  'pages/report/reportIndex': screen<{ type?: number }>('工作汇报'),
  /** item is the report's id. */
  'pages/report/reportDetail': screen<{ item: Id; type: number }>('工作汇报详情'),
  'pages/report/personDetail': screen<{ org_id: Id; project_id?: Id; depa_id?: Id; post_id?: Id; user_id: Id }>('全部个人汇报'),
  'pages/workPublicity/workPublicity': screen('工作公示'),
  /** type: 1 waits for a decision, 2 is published. */
  'pages/workPublicityDetail/workPublicityDetail': screen<{ id: Id; type: number; item?: PublicityItem }>('工作公示详情'),
}
