/*
 * Describes the approvals as plain data: groups, each with a name, a picture and the counters that
 * belong to it. A group either holds entries, which lead to pages of their own, or has an address
 * itself. Counters are given by name only, so the numbers have to come from a separate
 * `ApprovalCounters` object, looked up by these keys.
 */
import type { ApprovalCounters } from '@/api/articleApi'
import type { PageUrl } from '@/screens/table/page-table'

/**
 * Taken from the keys of the API type, so a counter that is misspelt or no longer exists there
 * fails to compile.
 */
type Counter = keyof ApprovalCounters

interface Approval {
  /**
   * Distinct only within its group: `我的审批` stands in several of them, so a key for an entry needs
   * the group as well.
   */
  name: string
  /**
   * The query tells apart entries that share a page, and its values differ from page to page:
   * `flag` is 1 and 2 for attendance, but 0 and 3 for raises. Don't carry them over from one group
   * to another.
   */
  url: PageUrl
  /**
   * Left out where an entry has no number of its own, as with those for all subordinates. Its
   * group may still have one: raises count `raiseApplyCount`, though neither entry names it.
   */
  count?: Counter
}

/**
 * The counters of a group are listed apart from those of its entries and are not derived from
 * them, so a new entry with a counter doesn't change the group's sum. With `dutyTotal2` at 2 and
 * `dutyTotal3` at 3, the group `调班审批` comes to 5.
 */
export interface ApprovalGroup {
  name: string
  /**
   * Not unique: attendance and goods share one.
   */
  picture: string
  /** What is added up beside its name */
  counts: Counter[]
  /** Opens at a tap, in place of entries */
  url?: PageUrl
  /**
   * Missing for `报销审批`, which has `url` instead. The type makes both optional, so each group has
   * to bring one of them itself.
   */
  entries?: Approval[]
}

/** All that somebody may have to decide, whichever area it belongs to */
export const approvalGroups: ApprovalGroup[] = [
  {
    name: '考勤审批',
    picture: '/static/img/attendance.png',
    counts: ['attendanceApplyCount'],
    entries: [
      { name: '我的审批', url: 'pages/approval/indexApproval?flag=1', count: 'attendanceApplyCount' },
      { name: '全部下级审批', url: 'pages/approval/indexApproval?flag=2' },
    ],
  },
  {
    name: '物品审批',
    picture: '/static/img/attendance.png',
    counts: ['goodsApplyCount'],
    entries: [
      { name: '我的审批', url: 'pages/article/indexArticle?type=My', count: 'goodsApplyCount' },
      { name: '全部下级审批', url: 'pages/article/indexArticle?type=All' },
    ],
  },
  {
    name: '人事审批',
    picture: '/static/attendance/attendance/lizhi.png',
    counts: ['hrApplyCount'],
    entries: [
      { name: '离职审批', url: 'pages/attendance/quit/quitList', count: 'quitApplyCountChild' },
      { name: '人事合同续签审批', url: 'pages/mine/renewal/renewalApproval', count: 'hrRenewApplyCountChild' },
      { name: '黑名单审批', url: 'pages/mine/blacklistapply', count: 'blackRenewApplyCountChild' },
      { name: '解聘审批', url: 'pages/mine/dismissal/dismissalIndex', count: 'dismissalCountChild' },
    ],
  },
  {
    name: '财务审批',
    picture: '/static/index/approval-icon.png',
    counts: ['financeApplyCount'],
    entries: [
      { name: '退款审批', url: 'pages/mine/finance/financeIndex?tabType=1', count: 'financeApplyCount' },
      { name: '全部退款审批', url: 'pages/mine/finance/financeIndex?tabType=2' },
      { name: '作废审批', url: 'pages/mine/cancellation/cancellationIndex?tabType=1' },
      { name: '全部作废审批', url: 'pages/mine/cancellation/cancellationIndex?tabType=2' },
    ],
  },
  {
    name: '奖惩审批',
    picture: '/static/index/punishments.png',
    counts: ['incentiveApplyCount'],
    entries: [
      { name: '我的审批', url: 'pages/staffet/dotApply?flag=1', count: 'incentiveApplyCount' },
      { name: '全部下级审批', url: 'pages/staffet/dotApply?flag=2' },
    ],
  },
  {
    name: '加薪审批',
    picture: '/static/index/increase.png',
    counts: ['raiseApplyCount'],
    entries: [
      { name: '我的审批', url: 'pages/mine/increase/increaseIndex?flag=0' },
      { name: '全部下级审批', url: 'pages/mine/increase/increaseIndex?flag=3' },
    ],
  },
  {
    name: '装修审批',
    picture: '/static/index/Approval.png',
    counts: ['renovationCount'],
    entries: [
      { name: '装修审批', url: 'pages/mine/apply/renovation', count: 'renovateApprovalCount' },
      { name: '押金退款审批', url: 'pages/mine/apply/house_depost?flag=2', count: 'refundApprovalCount' },
      { name: '全部押金退款', url: 'pages/mine/apply/house_depost?flag=1' },
    ],
  },
  {
    name: '报销审批',
    picture: '/static/patrol/reim.png',
    counts: ['reimbursementStayApprovalCount'],
    url: 'pages/reimAdmin/reimApprovalList',
  },
  {
    name: '调班审批',
    picture: '/static/zb.jpg',
    counts: ['dutyTotal2', 'dutyTotal3'],
    entries: [
      { name: '我的值班调班审批', url: 'pages/shift/shiftApplyList?shift_type=1', count: 'dutyTotal2' },
      { name: '全部下级值班调班审批', url: 'pages/shift/shiftApplyList?shift_type=4' },
      { name: '我的值日调换审批', url: 'pages/shift/shiftApplyList?shift_type=2', count: 'dutyTotal3' },
      { name: '全部下级值日调换审批', url: 'pages/shift/shiftApplyList?shift_type=5' },
    ],
  },
  {
    name: '调休审批',
    picture: '/static/pb.png',
    counts: ['dutyTotal1'],
    entries: [
      { name: '我的审批', url: 'pages/shift/shiftApplyList?shift_type=3' },
      { name: '全部下级审批', url: 'pages/shift/shiftApplyList?shift_type=6' },
    ],
  },
  {
    name: '用章审批',
    picture: '/static/index/people.png',
    counts: ['stampApplicationCount'],
    entries: [
      { name: '我的审批', url: 'pages/using/approvalUsing', count: 'stampApplicationCount' },
      { name: '全部下级审批', url: 'pages/using/subordinates' },
    ],
  },
  {
    name: '理赔审批',
    picture: '/static/index/claims.png',
    counts: ['claimsApplyCount'],
    entries: [
      { name: '我的审批', url: 'pages/mine/settlement/settlementIndex?flag=0' },
      { name: '全部下级审批', url: 'pages/mine/settlement/settlementIndex?flag=1' },
    ],
  },
]
