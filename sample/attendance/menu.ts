import { addToMenu } from '../menu.ts'

addToMenu(
  { id: 40, menuId: 1201, text: '打卡', url: 'pages/attendance/clockIn/index', icon: 'record/missed-punch', parts: ['值班打卡'] },
  {
    id: 41,
    menuId: 1202,
    text: '考勤',
    url: 'pages/attendance/clockIn/workattend',
    icon: 'leave/personal',
    parts: ['请假', '补卡', '离职'],
  },
  { id: 42, menuId: 1203, text: '考勤审批', url: 'pages/approval/indexApproval?flag=1', icon: 'img/attendance' },
  { id: 43, menuId: 1204, text: '离职审批', url: 'pages/attendance/quit/quitList', icon: 'record/contract' },
)
