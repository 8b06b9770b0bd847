/*
 * Adds three attendance entries to the menu on import: two lists for approvers and the attendance
 * statistics.
 */
import { addToMenu } from '../menu.ts'

addToMenu(
  { id: 42, menuId: 1203, text: '考勤审批', url: 'pages/approval/indexApproval?flag=1', icon: 'img/attendance' },
  { id: 43, menuId: 1204, text: '离职审批', url: 'pages/attendance/quit/quitList', icon: 'record/contract' },
  { id: 44, menuId: 1205, text: '考勤统计', url: 'pages/attendance/attendance/index', icon: 'img/attendance' },
)
