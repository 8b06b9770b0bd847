/*
 * Passes five entries to `addToMenu` when the module is loaded, each with its numbers, label, page
 * path and icon.
 */
import { addToMenu } from '../menu.ts'

addToMenu(
  { id: 7, menuId: 543, text: '工作记录', url: 'pages/organization/indexOrganization', icon: 'index1/jiyao' },
  { id: 5, menuId: 700, text: '工作汇报', url: 'pages/report/reportIndex', icon: 'metting/summary-icon' },
  { id: 8, menuId: 710, text: '工作流程', url: 'pages/workPress/index', icon: 'index1/liucheng' },
  { id: 94, menuId: 711, text: '流程审核', url: 'pages/workPress/securityStaffList', icon: 'index1/liucheng' },
  { id: 15, menuId: 705, text: '工作公示', url: 'pages/workPublicity/workPublicity', icon: 'metting/picture' },
)
