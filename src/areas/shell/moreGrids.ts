import type { PageUrl } from '@/screens/table/page-table'

export interface Entry {
  text: string
  menuId: string
  icon: string
  url: PageUrl
}

/** By the screen's type. Some functions hang on other menu ids here than on the home screen. */
export const grids: Record<string, { title: string; entries: Entry[] }> = {
  1: {
    title: '待我处理',
    entries: [
      { text: '我的通知', menuId: '559', icon: '/static/index3/mynotice.png', url: 'pages/notice/index' },
      { text: '报修待处理', menuId: '1100', icon: '/static/index3/bxdjd.png', url: 'pages/repair/index' },
      { text: '公区待处理', menuId: '1107', icon: '/static/index/suishoupai-icon.png', url: 'pages/withyou/pending' },
      { text: '我的工作安排', menuId: '539', icon: '/static/index3/dn.png', url: 'pages/arrangement/indexArrangement' },
      { text: '计划待完成', menuId: '623', icon: '/static/index3/pectd.png', url: 'pages/cycleplan/becompleted/index' },
      { text: '装修待审批', menuId: '515', icon: '/static/index1/fitment.png', url: 'pages/pendings/approvals' },
      { text: '待盖章', menuId: '946', icon: '/static/index/people.png', url: 'pages/using/waitStamped' },
      { text: '待报销', menuId: '924', icon: '/static/patrol/reim.png', url: 'pages/reimAdmin/reimbursed' },
      { text: '待保养', menuId: '834', icon: '/static/index/equipment.png', url: 'pages/facilities/myFacilities' },
      { text: '待退款', menuId: '851', icon: '/static/index/approval-icon.png', url: 'pages/mine/finance/pendingRefundIndex' },
      { text: '待开票', menuId: '1079', icon: '/static/index/fapiao-icon.png', url: 'pages/invoice/notInvoice' },
    ],
  },
  2: {
    title: '日常工作',
    entries: [
      { text: '抄水表', menuId: '780', icon: '/static/index1/csb.png', url: 'pages/watthour/index' },
      { text: '抄电表', menuId: '773', icon: '/static/index1/watthour.png', url: 'pages/meter/index' },
      { text: '装修检查', menuId: '513', icon: '/static/index1/fitment1.png', url: 'pages/fitment/pollingFitment' },
      { text: '增加失物', menuId: '660', icon: '/static/index1/notice.png', url: 'pages/lostarticle/article' },
      { text: '代报修', menuId: '1100', icon: '/static/index1/baoxui.png', url: 'pages/repair/replaceRepair' },
    ],
  },
  3: {
    title: '物业财务',
    entries: [
      { text: '收物业费', menuId: '573', icon: '/static/index1/swyf.png', url: 'pages/charge/feename/feenameCharge' },
      { text: '车辆车位收费', menuId: '620', icon: '/static/index1/clcwsf.png', url: 'pages/charge/parking/parkingCharge' },
      { text: '收水费', menuId: '680', icon: '/static/index1/ssf.png', url: 'pages/charge/fees/feesCharge?type=1' },
      { text: '收电费', menuId: '680', icon: '/static/index1/sdf.png', url: 'pages/charge/fees/feesCharge?type=2' },
      { text: '冷暖收费', menuId: '695', icon: '/static/index1/nuan.png', url: 'pages/charge/heating/heatingCharge' },
      { text: '收支记账', menuId: '1000', icon: '/static/index1/qita.png', url: 'pages/deposit/increasedeposit' },
    ],
  },
  4: {
    title: '新增事项',
    entries: [
      { text: '新增工作记录', menuId: '543', icon: '/static/index1/jiyao.png', url: 'pages/organization/newlyOrganization' },
      { text: '增加提问', menuId: '642', icon: '/static/index1/zjtw.png', url: 'pages/answer/increaseAnswer' },
      { text: '新增工作', menuId: '611', icon: '/static/index1/xzgz.png', url: 'pages/arrangement/newlyAdd' },
      { text: '新增报销', menuId: '922', icon: '/static/index/meeting-icon.png', url: 'pages/reimAdmin/addReim' },
      { text: '发布随手拍', menuId: '1111', icon: '/static/index1/suishoupai.png', url: 'pages/clap/resLIst' },
      { text: '新增流程', menuId: '1097', icon: '/static/index1/liucheng.png', url: 'pages/workPress/addWorkProcess' },
      { text: '新增奖惩', menuId: '1090', icon: '/static/index1/jiang.png', url: 'pages/staffet/increaseStaffet' },
      { text: '新增物品', menuId: '489', icon: '/static/index1/wupin.png', url: 'pages/warehouse/addItem' },
      { text: '新增事件报告', menuId: '829', icon: '/static/index1/xzgz.png', url: 'pages/event/newEvent' },
      { text: '新增通讯录', menuId: '999', icon: '/static/index1/txl.png', url: 'pages/dic/index' },
    ],
  },
}
