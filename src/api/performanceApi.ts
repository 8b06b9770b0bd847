import { find, list, post, record } from './endpoint.ts'
import type { Id, RecordPage, Told } from './types.ts'

export interface PerformanceQuery {
  /** 2024-05 */
  yearMonth: string
  pagesize: number
  pageIndex: number
  searchKey: string | null
  orgId: Id
  projectId: Id | null
}

// Rates are percentages, amounts yuan. The screens show them as they come.
type Figure = number | string

/** One of the user's tasks in a month */
export interface TaskPerformance {
  id: Id
  taskName: string
  completionRate: Figure
  targetCount: Figure
  actualCount: Figure
  /** What the unfinished part costs */
  deductionAmount: Figure
}

/** All tasks of an employee in a month */
export interface EmployeePerformance {
  id: Id
  postName: string
  employeeName: string
  totalCompletionRate?: Figure | null
  taskCount: Figure
  totalDeductionAmount: Figure
}

/** What a team has collected */
export interface TeamPerformance {
  id: Id
  teamName: string
  projectName: string
  /** The rate from which there is a reward */
  rewardThresholdRate: Figure
  completionRate: Figure
  targetAmount: Figure
  actualAmount: Figure
  rank: Figure
}

/** What was collected under a manager */
export interface ManagerPerformance {
  id: Id
  managerName: string
  projectName: string
  /** The rate from which there is a reward */
  rewardThresholdRate: Figure
  completionRate: Figure
  taskAmount: Figure
  performanceSalary: Figure
  rewardAmount: Figure
}

/** A fee that somebody has been rewarded for collecting */
export interface ChargeReward {
  id: Id
  roomCode: string
  rewardTypeName: string
  chargeAmount: Figure
  /** 1 微信, 2 支付宝, 3 现金, 4 银行卡, 5 支票, 6 银行对私账户, 7 银行对公账户, anything else 其他 */
  chargeWay?: number | string | null
  rewardAmount: Figure
  chargeDate: string
}

/** Counts only where its msg is OK. */
export interface ChargeRewardTotals extends Told {
  chargeTotalAmount?: Figure
  chargeHouseholdCount?: Figure
  rewardTotalAmount?: Figure
}

export const queryWorkDashboardPersonal = list<PerformanceQuery, RecordPage<TaskPerformance>>(
  '/api/performance/dashboard/queryWorkDashboardPersonal',
  'records',
)
export const queryWorkDashboardAll = list<PerformanceQuery, RecordPage<EmployeePerformance>>(
  '/api/performance/dashboard/queryWorkDashboardAll',
  'records',
)
export const queryChargeDashboard = list<PerformanceQuery, RecordPage<TeamPerformance>>(
  '/api/performance/dashboard/queryChargeDashboard',
  'records',
)
export const queryChargeDashboardByManager = list<PerformanceQuery, RecordPage<ManagerPerformance>>(
  '/api/performance/dashboard/queryChargeDashboardByManager',
  'records',
)
export const queryChargeRewardStatTop = record<
  Pick<PerformanceQuery, 'yearMonth' | 'orgId' | 'projectId'> & { scopeType: 1 },
  ChargeRewardTotals
>('/api/performance/chargeReward/queryChargeRewardStatTop')
/** The user's own */
export const queryChargeRewardStat = list<PerformanceQuery, RecordPage<ChargeReward>>(
  '/api/performance/chargeReward/queryChargeRewardStat',
  'records',
)
/** Everybody's */
export const queryChargeRewardSummary = list<PerformanceQuery, RecordPage<ChargeReward & { employeeName: string }>>(
  '/api/performance/chargeReward/queryChargeRewardSummary',
  'records',
)

// Tasks that earn points

export interface RewardTask {
  taskId: Id
  /** The user's progress, by which the points are claimed */
  progressId: Id
  taskName: string
  /** pending until it is completed */
  status: string
  currentCount: number
  targetCount: number
  reward: number
}

export interface RewardTasks {
  dailyTasks?: RewardTask[] | null
  weeklyTasks?: RewardTask[] | null
  monthlyTasks?: RewardTask[] | null
}

export const getTaskList = find<{ belongType: 'personal' | 'project' }, RewardTasks>('/task/my/list')
/** Answers the points that the user has got. */
export const claimReward = post<{ progressId: Id }, { rewardPoints: number }>('/task/my/claimReward')
