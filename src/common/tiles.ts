/** The functions on the home screen. The tab bar counts what waits behind them. */
import type { RedDotCounters } from '../api/chatApi'
import type { PageUrl } from '../screens/table/page-table'

export interface Tile {
  name: string
  img: string
  menuId: string
  link: PageUrl
  /** What its badge counts. */
  counter?: keyof RedDotCounters
}

export interface TileGroup {
  id: number
  name: string
  project: Tile[]
}

export const itemList: TileGroup[] = [
  {
    id: 1,
    name: '待我处理',
    project: [
      { menuId: '559', name: '我的通知', img: '/static/index3/mynotice.png', link: 'pages/notice/index', counter: 'noticeTotal' },
      {
        menuId: '1103',
        name: '报修待处理',
        img: '/static/index3/bxdjd.png',
        link: 'pages/repair/index?isMyDisposal=2',
        counter: 'repairToBeProcessedCount',
      },
      { menuId: '1108', name: '公区待处理', img: '/static/index/suishoupai-icon.png', link: 'pages/withyou/pending' },
      {
        menuId: '539',
        name: '工作安排',
        img: '/static/index3/dn.png',
        link: 'pages/arrangement/indexArrangement',
        counter: 'workCount',
      },
      {
        menuId: '623',
        name: '计划待完成',
        img: '/static/index3/pectd.png',
        link: 'pages/cycleplan/cycleList?state=0&type=0',
        counter: 'cycleCount',
      },
      {
        menuId: '943',
        name: '待盖章',
        img: '/static/index/people.png',
        link: 'pages/using/waitStamped',
        counter: 'waitStampedTotal',
      },
      {
        menuId: '924',
        name: '待报销',
        img: '/static/patrol/reim.png',
        link: 'pages/reimAdmin/reimbursed',
        counter: 'pendingReimbursementCount',
      },
      { menuId: '1115', name: '待保养', img: '/static/index/equipment.png', link: 'pages/facilities/myFacilities' },
      { menuId: '1012', name: '待退款', img: '/static/index/approval-icon.png', link: 'pages/mine/finance/pendingRefundIndex' },
      {
        menuId: '1158',
        name: '待开票',
        img: '/static/index/fapiao-icon.png',
        link: 'pages/invoice/notInvoice',
        counter: 'queryCount',
      },
    ],
  },
  {
    id: 2,
    name: '日常工作',
    project: [
      { menuId: '773', name: '抄水表', img: '/static/index1/csb.png', link: 'pages/watthour/index' },
      { menuId: '780', name: '抄电表', img: '/static/index1/watthour.png', link: 'pages/meter/index' },
      {
        menuId: '513',
        name: '装修检查',
        img: '/static/index1/fitment1.png',
        link: 'pages/fitment/pollingFitment',
        counter: 'renovationCheckCount',
      },
      { menuId: '662', name: '增加失物', img: '/static/index1/notice.png', link: 'pages/lostarticle/article' },
      { menuId: '1101', name: '代报修', img: '/static/index1/baoxui.png', link: 'pages/repair/replaceRepair' },
    ],
  },
  {
    id: 3,
    name: '物业财务',
    project: [
      { menuId: '573', name: '收物业费', img: '/static/index1/swyf.png', link: 'pages/charge/feename/feenameCharge' },
      { menuId: '550', name: '车位收费', img: '/static/index1/clcwsf.png', link: 'pages/charge/parking/parkingCharge' },
      { menuId: '773', name: '收水费', img: '/static/index1/ssf.png', link: 'pages/charge/fees/feesCharge?type=1' },
      { menuId: '780', name: '收电费', img: '/static/index1/sdf.png', link: 'pages/charge/fees/feesCharge1?type=2' },
      { menuId: '695', name: '冷暖收费', img: '/static/index1/nuan.png', link: 'pages/charge/heating/heatingCharge' },
      { menuId: '1000', name: '收支记账', img: '/static/index1/qita.png', link: 'pages/deposit/increasedeposit' },
    ],
  },
  {
    id: 4,
    name: '新增事项',
    project: [
      { menuId: '543', name: '新增工作记录', img: '/static/index1/jiyao.png', link: 'pages/organization/newlyOrganization' },
      { menuId: '642', name: '增加提问', img: '/static/index1/zjtw.png', link: 'pages/answer/increaseAnswer' },
      { menuId: '611', name: '新增工作', img: '/static/index1/xzgz.png', link: 'pages/arrangement/newlyAdd' },
      { menuId: '988', name: '新增报销', img: '/static/index/meeting-icon.png', link: 'pages/reimAdmin/addReim' },
      { menuId: '1107', name: '发布随手拍', img: '/static/index1/suishoupai.png', link: 'pages/clap/resLIst' },
      { menuId: '1097', name: '新增流程', img: '/static/index1/liucheng.png', link: 'pages/workPress/addWorkProcess' },
      { menuId: '1090', name: '新增奖惩', img: '/static/index1/jiang.png', link: 'pages/staffet/increaseStaffet' },
      { menuId: '489', name: '新增物品', img: '/static/index1/wupin.png', link: 'pages/warehouse/addItem' },
      { menuId: '829', name: '新增事件报告', img: '/static/index1/xzgz.png', link: 'pages/event/newEvent' },
      { menuId: '627', name: '新增通讯录', img: '/static/index1/txl.png', link: 'pages/dic/index' },
    ],
  },
]
