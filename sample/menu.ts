import type { EmployeeMenuItem } from '../src/api/chatApi.ts'
import type { PageUrl } from '../src/page-table.ts'

type Row = [id: number, menuId: number, text: string, url: PageUrl, icon: string, parts?: string[]]

const rows: Row[] = [
  [40, 1201, '打卡', 'pages/attendance/clockIn/index', 'record/missed-punch', ['值班打卡']],
  [41, 1202, '考勤', 'pages/attendance/clockIn/workattend', 'leave/personal', ['请假', '补卡', '离职']],
  [42, 1203, '考勤审批', 'pages/approval/indexApproval?flag=1', 'img/attendance'],
  [43, 1204, '离职审批', 'pages/attendance/quit/quitList', 'record/contract'],
  [11, 559, '我的通知', 'pages/notice/index', 'index3/mynotice', ['通知公告', '平台通知']],
  [6, 1100, '报修接单', 'pages/repair/index', 'index3/bxdjd', ['业主室内维修']],
  [3, 1101, '代报修', 'pages/repair/replaceRepair', 'index1/baoxui'],
  [4, 1108, '公区待处理', 'pages/withyou/pending', 'index/suishoupai-icon'],
  [1, 539, '工作安排', 'pages/arrangement/indexArrangement', 'index3/dn', ['我安排的工作', '待审核']],
  [2, 622, '循环计划', 'pages/cycleplan/indexCycle', 'index3/pectd', ['我的待完成', '下级待完成']],
  [7, 543, '工作记录', 'pages/organization/indexOrganization', 'index1/jiyao'],
  [5, 700, '工作汇报', 'pages/report/reportIndex', 'metting/summary-icon'],
  [8, 710, '工作流程', 'pages/workPress/index', 'index1/liucheng'],
  [15, 705, '工作公示', 'pages/workPublicity/workPublicity', 'metting/picture'],
  [29, 850, '巡逻管理', 'pages/patrol/patrolIndex', 'img/img/xlz', ['巡逻点位', '历史问题']],
  [28, 834, '设备保养', 'pages/facilities/facilitiesIndex', 'index/equipment'],
  [17, 689, '值日管理', 'pages/administration/indexAdmin', 'pb'],
  [9, 513, '装修巡检', 'pages/fitment/pollingFitment', 'index1/fitment1'],
  [12, 773, '抄水表', 'pages/watthour/index', 'index1/csb'],
  [16, 780, '抄电表', 'pages/meter/index', 'index1/watthour'],
  [13, 573, '现场收费', 'pages/charge/indexCharge', 'index1/swyf', ['物业费', '车位费', '水电费', '冷暖费']],
  [14, 610, '车位管理', 'pages/parkinglot/parkinglotindex', 'index1/clcwsf'],
  [19, 1000, '财务记账', 'pages/deposit/increasedeposit', 'index1/qita'],
  [21, 1004, '现金转存', 'pages/cashDump/cashDumpRecord', 'record/cash'],
  [23, 1079, '发票管理', 'pages/invoice/notInvoice', 'index/fapiao-icon', ['待开票', '已开票']],
  [30, 924, '报销管理', 'pages/reimAdmin/reimAdminList', 'patrol/reim'],
  [31, 946, '用章记录', 'pages/using/usingIndex', 'index/people'],
  [18, 1093, '员工奖惩', 'pages/staffet/staffetList', 'index1/jiang'],
  [22, 489, '我的仓库', 'pages/warehouse/myWarehouse', 'index1/wupin'],
  [24, 847, '会议管理', 'pages/meeting/indexMeeting', 'record/meeting'],
  [20, 645, '标准答案', 'pages/answer/indexAnswer', 'index1/zjtw', ['答案库', '我的提问', '我的回答']],
  [25, 716, '规章制度', 'pages/regulations/index', 'record/regulation', ['岗位职责']],
  [26, 411, '资料管理', 'pages/data/dataindex', 'record/document', ['合同', '证照']],
  [93, 960, '诉讼管理', 'pages/litigation/index', 'record/lawsuit'],
  [27, 829, '事件报告', 'pages/event/eventReport', 'record/incident'],
  [32, 835, '检举揭发', 'pages/complaint/complaintindex', 'record/complaint'],
  [33, 661, '失物招领', 'pages/lostarticle/lostarticleIndex', 'index1/notice'],
  [34, 1107, '随手拍', 'pages/clap/clapIndex', 'index1/suishoupai'],
]

/** What the all-functions tab shows at the head office's customers. */
export const menu: EmployeeMenuItem[] = rows.map(([id, menuId, text, url, icon, parts = []]) => ({
  id,
  menuId,
  text,
  url: `/${url}`,
  icon: `/static/${icon}.png`,
  subMenu: parts.map((text) => ({ text })),
}))

/** A small company that only guards a gate needs little of it. */
export const smallMenu = menu.filter(({ text }) =>
  ['我的通知', '工作安排', '巡逻管理', '值日管理', '事件报告', '规章制度'].includes(text),
)
