/*
 * Adds menu entries for reimbursements and for staff rewards and penalties.
 */
import { addToMenu } from '../menu.ts'

addToMenu(
  { id: 30, menuId: 924, text: '报销管理', url: 'pages/reimAdmin/reimAdminList', icon: 'patrol/reim' },
  { id: 18, menuId: 1093, text: '员工奖惩', url: 'pages/staffet/staffetList', icon: 'index1/jiang' },
)
