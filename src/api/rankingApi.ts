import { list, record } from './endpoint.ts'
import type { Id } from './types.ts'

export interface RankingQuery {
  periodType: 'day' | 'week' | 'month' | 'year'
  /** This period or the last one */
  timeRange: 'today' | 'yesterday' | `${'this' | 'last'}_${'week' | 'month' | 'year'}`
  /** Rankings of projects and people within the company go by it. It is empty where the company has no project. */
  projectId?: Id
}

/** A company, project or employee, with what its ranking shows of it */
export interface RankingEntry {
  /** From 1 */
  ranking: number
  companyName?: string
  companyLogo?: string | null
  projectName?: string
  userName?: string
  /** 1 is a man. */
  gender?: number
  avatar?: string | null
  /** The post */
  position?: string | null
  points?: number
  /** Percent */
  chargeRate?: number | string
  /** In yuan */
  chargeAmount?: number
  /** Whether it is the user's own company or project, or the user */
  isCurrent?: boolean
}

export interface Ranking {
  rankingList: RankingEntry[]
  /** The user's own. It isn't current if rankingList lacks it. */
  currentRanking?: RankingEntry | null
}

/** Points, percent or yuan, and the place that they earn. 0 is none. */
export interface RankingFigure {
  ranking: number
  metricValue: number | string
}

/** The user's own figures. What isn't ranked is missing. */
export interface RankingOverview {
  companyScore?: RankingFigure | null
  companyChargeRate?: RankingFigure | null
  companyOnlineCharge?: RankingFigure | null
  projectScore?: RankingFigure | null
  projectChargeRate?: RankingFigure | null
  projectOnlineCharge?: RankingFigure | null
  personalScore?: RankingFigure | null
  personalScoreInProject?: RankingFigure | null
  personalChargeInProject?: RankingFigure | null
}

/* @__NO_SIDE_EFFECTS__ */
const ranking = (path: string) => list<RankingQuery, Ranking>(path, 'rankingList')

export { getLocationSelection1 as getCorporateLevel } from './arrangementApi1.ts'
/** Places among all companies (scopeType 0) or within the user's own (1) */
export const getComprehensive = record<RankingQuery & { scopeType: 0 | 1 }, RankingOverview>('/task/ranking/comprehensive')

// Among all companies

export const getRankingCompany = ranking('/task/ranking/company/network')
export const getRankingCompanyChargeRate = ranking('/task/ranking/company/charge-rate/network')
export const getRankingCompanyCharge = ranking('/task/ranking/company/charge/network')
export const getRankingProject = ranking('/task/ranking/project/network')
export const getRankingProjectChargeRate = ranking('/task/ranking/project/charge-rate/network')
export const getRankingPersonal = ranking('/task/ranking/personal/network')

// Within the user's company

export const getRankingProjectCompany = ranking('/task/ranking/project/company')
export const getRankingProjectChargeRateProject = ranking('/task/ranking/project/charge-rate/project')
export const getRankingProjectChargeOnline = ranking('/task/ranking/project/charge-online')
export const getRankingePrsonalCompany = ranking('/task/ranking/personal/company')

// Employees within a project

export const getRankingProjectProject = ranking('/task/ranking/personal/project')
export const getRankingPersonalChargeInProject = ranking('/task/ranking/personal/charge-in-project')
export const getRankingPersonalChargeOnlineProject = ranking('/task/ranking/personal/charge-online/project')
