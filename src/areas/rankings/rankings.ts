import { rankingApi } from '../../api/index.ts'
import type { Ranking, RankingEntry, RankingOverview, RankingQuery } from '../../api/rankingApi.ts'
import type { Id } from '../../api/types.ts'

/** The places that an overview shows: of the answers for it, and of one more ranking */
export type Figures = RankingOverview & { personalOnlineCharge?: RankingOverview['companyScore'] }

type Kind = 'company' | 'project' | 'person'
type Measure = 'points' | 'chargeRate' | 'chargeAmount'

export interface RankingType {
  kind: Kind
  measure: Measure
  /** On the overview */
  title: string
  /** Above the ranking itself, where that is another one */
  listTitle?: string
  /** Its title begins with the chosen project. */
  isWithinProject?: boolean
  figure: keyof Figures
  read: (query: RankingQuery) => Promise<Ranking>
  /** Ranks all companies, or their projects or people, whatever project is chosen. */
  ignoresProject?: boolean
  /** What its rows say below the name */
  detail?: 'companyName' | 'projectName' | 'position'
}

const typesOf =
  (kind: Kind, common?: Partial<RankingType>) =>
  (
    title: string,
    measure: Measure,
    figure: RankingType['figure'],
    read: RankingType['read'],
    more?: Partial<RankingType>,
  ): RankingType => ({ kind, title, measure, figure, read, ...common, ...more })
const company = typesOf('company', { ignoresProject: true })
const project = typesOf('project', { detail: 'companyName' })
const person = typesOf('person')
const withinProject = { isWithinProject: true, detail: 'position' } as const

/** By the number that the overview hands to the list: up to 6 among all companies, from 7 on within the user's own */
export const rankingTypes: Record<number, RankingType> = {
  1: company('公司积分排名', 'points', 'companyScore', rankingApi.getRankingCompany),
  2: company('公司收费率排名', 'chargeRate', 'companyChargeRate', rankingApi.getRankingCompanyChargeRate),
  3: company('公司线上收费排名', 'chargeAmount', 'companyOnlineCharge', rankingApi.getRankingCompanyCharge),
  4: project('项目积分排名', 'points', 'projectScore', rankingApi.getRankingProject),
  5: project('项目收费率排名', 'chargeRate', 'projectChargeRate', rankingApi.getRankingProjectChargeRate),
  6: person('个人积分排名', 'points', 'personalScore', rankingApi.getRankingPersonal, {
    ignoresProject: true,
    detail: 'companyName',
  }),
  7: project('项目积分排名', 'points', 'projectScore', rankingApi.getRankingProjectCompany),
  8: project('项目收费率排名', 'chargeRate', 'projectChargeRate', rankingApi.getRankingProjectChargeRateProject),
  9: project('项目线上收费排名', 'chargeAmount', 'projectOnlineCharge', rankingApi.getRankingProjectChargeOnline),
  10: person('个人积分排名', 'points', 'personalScore', rankingApi.getRankingePrsonalCompany, { detail: 'projectName' }),
  11: person('个人积分排名', 'points', 'personalScoreInProject', rankingApi.getRankingProjectProject, withinProject),
  12: person('收费排名', 'chargeAmount', 'personalChargeInProject', rankingApi.getRankingPersonalChargeInProject, {
    ...withinProject,
    listTitle: '个人整体收费排名',
  }),
  13: person('个人线上收费', 'chargeAmount', 'personalOnlineCharge', rankingApi.getRankingPersonalChargeOnlineProject, {
    ...withinProject,
    listTitle: '个人线上收费排名',
  }),
}

/** A title as it stands for the chosen project, whose name is empty where the company has none */
export const titleFor = ({ isWithinProject }: RankingType, title: string, projectName: string) =>
  isWithinProject ? (projectName || '项目内') + title : title

export const units: Record<Measure, string> = { points: '分', chargeRate: '%', chargeAmount: '元' }

/** What a ranking goes by, as its rows show it: from 10000 on in 万 */
export function valueOf(entry: RankingEntry, measure: Measure): string {
  const value = entry[measure]
  if (value == null || value === '') return '--'
  if (measure === 'chargeRate') return `${value}%`
  const unit = measure === 'chargeAmount' ? '元' : ''
  return Number(value) < 10_000 ? `${value} ${unit}`.trim() : `${(Number(value) / 10_000).toFixed(2)} 万${unit}`
}

/** What a ranking is asked for: those that rank within a project name it, and an empty one where there is none. */
export const askFor = (
  { read, ignoresProject }: RankingType,
  time: Pick<RankingQuery, 'periodType' | 'timeRange'>,
  projectId: Id,
) => read({ ...time, ...(!ignoresProject && { projectId }) })
