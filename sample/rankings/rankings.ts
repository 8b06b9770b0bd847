/** Who stands where by points, charge rate and charges, among all companies or within one */
import { rankingApi } from '../../src/api/index.ts'
import type { Ranking, RankingEntry, RankingFigure, RankingQuery } from '../../src/api/rankingApi.ts'
import { sumOf } from '../../src/common/money.ts'
import { openWith } from '../examples.ts'
import { paymentsIn } from '../payments.ts'
import { companies, companyOf, personOf, postIn, profileOf, projectOf, projects, wordsFor, type Account } from '../people.ts'
import { serve, type Caller } from '../serve.ts'
import { currentCompany } from '../shell/store.ts'
import { collectionFor } from './collection.ts'
import { rivals, type Rival } from './rivals.ts'
import { isWithin, spanOf, type Span } from './spans.ts'
import { pointsOf, seatsIn } from './store.ts'

/**
 * The level decides what is set: a company has just its orgId, a project also its projectId, and a
 * person all three.
 */
interface Contender {
  orgId: number
  projectId?: number
  /**
   * With an account, pointsOf no longer looks at the project, while the charges below ask for
   * both.
   */
  account?: Account
}

// By what

interface Measure {
  /**
   * Also the name of the figure in a ranking's rows and on a Rival, so one name serves to write,
   * sort and read it.
   */
  field: 'points' | 'chargeRate' | 'chargeAmount'
  of(caller: Caller, contender: Contender, span: Span): number
}

const points: Measure = { field: 'points', of: pointsOf }
/**
 * Where nothing was due the rate is 0, and rank leaves such rows out.
 */
const chargeRate: Measure = { field: 'chargeRate', of: (caller, at, span) => collectionFor(caller, at, span).rate }

/** Owners pay online by WeChat (1) or Alipay (2). */
const charges = (onlineOnly: boolean): Measure => ({
  field: 'chargeAmount',
  of: (caller, { orgId, projectId, account }, span) =>
    sumOf(
      paymentsIn(caller)
        .filter((payment) => payment.orgId === orgId && (!projectId || payment.projectId === projectId))
        .filter(({ collector, way, time }) => {
          // Without an account any payment counts, even one that has no collector. The end of the
          // span is already outside it.
          return (!account || collector === account) && (!onlineOnly || way < 3) && isWithin(time, span)
        })
        .map(({ money }) => money),
    ),
})
/**
 * Both fill chargeAmount and differ just in the payments that they count.
 */
const [online, allCharges] = [charges(true), charges(false)]

// Of whom

interface Level {
  /**
   * All of them, in any company. Narrowing to one company or project is left to rank.
   */
  contenders(caller: Caller): Contender[]
  entry(caller: Caller, contender: Contender): Partial<RankingEntry>
  /** The same of a company that the sample doesn't have */
  entryOf(rival: Rival): Partial<RankingEntry>
  /**
   * Compares just what tells contenders of this level apart, since the own one has company,
   * project and account all set.
   */
  isOwn(own: Contender, contender: Contender): boolean
  /** Its part of what a whole company has */
  share: number
}

const companyWords = (orgId: number) => {
  const { orgName, orgLogo } = companyOf(orgId)!
  return { companyName: orgName, companyLogo: orgLogo }
}

const company: Level = {
  // The ids become numbers because rank and the measures compare them strictly.
  contenders: () => companies.map(({ orgId }) => ({ orgId: Number(orgId) })),
  entry: (_, { orgId }) => companyWords(orgId),
  entryOf: ({ companyName }) => ({ companyName }),
  isOwn: (own, { orgId }) => orgId === own.orgId,
  share: 1,
}
const project: Level = {
  contenders: () => projects.map(({ orgId, id }) => ({ orgId, projectId: id })),
  entry: (_, { orgId, projectId }) => ({
    ...companyWords(orgId),
    projectName: projectOf(projectId)!.name,
  }),
  entryOf: ({ companyName, projectName }) => ({ companyName, projectName }),
  isOwn: (own, { projectId }) => projectId === own.projectId,
  share: 0.6,
}
const person: Level = {
  contenders: seatsIn,
  // The words depend on the company too, as somebody can have posts in several.
  entry(caller, { orgId, account }) {
    const { name, company, project, post } = wordsFor(account!, orgId)
    const { portrait } = profileOf(caller, account!)
    return {
      userName: name,
      gender: personOf(account!).sex,
      avatar: portrait || null,
      companyName: company,
      projectName: project ?? '总部',
      position: post,
    }
  },
  entryOf: ({ companyName, projectName, userName, gender }) => ({
    companyName,
    projectName,
    userName,
    gender,
    position: '项目经理',
  }),
  // The account alone wouldn't do: whoever works for two companies has a row for each, and just
  // the one in the current company is their own.
  isOwn: (own, { orgId, account }) => orgId === own.orgId && account === own.account,
  share: 0.07,
}

/** Of the other companies only the first places are told. */
const placesTold = 10

/**
 * Measures the contenders, adds the rivals when all companies compete, then drops, sorts and
 * numbers the rows before cutting the list.
 */
function rank(
  caller: Caller,
  { periodType, timeRange, projectId }: RankingQuery,
  { contenders, entry, entryOf, isOwn, share }: Level,
  { field, of }: Measure,
  among: 'all' | 'company' | 'project',
): Ranking {
  // The length of the period comes from periodType. The timeRange just tells whether it is the
  // present one or the one before.
  const isPast = timeRange.startsWith('last') || timeRange === 'yesterday'
  const span = spanOf(periodType, undefined, isPast ? -1 : 0)
  const orgId = currentCompany(caller)
  // Without a usable projectId, the project of the caller's own post counts.
  const own = { orgId, projectId: Number(projectId) || postIn(caller.account, orgId).projectId, account: caller.account }

  // The filters come first so that nothing is measured for contenders who don't take part.
  const rows = contenders(caller)
    .filter((one) => among === 'all' || one.orgId === orgId)
    .filter((one) => among !== 'project' || one.projectId === own.projectId)
    .map((one) => ({ ...entry(caller, one), [field]: of(caller, one, span), isCurrent: isOwn(own, one) }))
  const others =
    among === 'all'
      ? rivals.map((rival) => ({ ...entryOf(rival), [field]: valueOf(rival, field, share, span), isCurrent: false }))
      : []
  // Rows with nothing go before the numbering, so places have no gaps. Equal figures still get
  // different places, and the sample's own rows stay ahead of rivals with the same figure.
  const ranking = [...rows, ...others]
    .filter((row) => Number(row[field]) > 0)
    .toSorted((one, other) => Number(other[field]) - Number(one[field]))
    .map((row, index) => ({ ranking: index + 1, ...row }))
  const rankingList = among === 'all' ? ranking.slice(0, placesTold) : ranking
  // Sought in the whole ranking, so a caller in place 14 learns it although the list ends at 10.
  const current = ranking.find(({ isCurrent }) => isCurrent)
  // Here isCurrent changes its meaning: whether the own row is in the list shown. The check needs
  // the very same object, so the copy is made around it. Without a figure of their own, the caller
  // gets no current ranking.
  return { rankingList, currentRanking: current && { ...current, isCurrent: rankingList.includes(current) } }
}

function valueOf(rival: Rival, field: Measure['field'], share: number, { begin, end }: Span): number {
  // A period that still runs counts up to now, not to its end.
  const days = Math.round((Math.min(Date.parse(end), Date.now()) - Date.parse(begin)) / 86_400_000)
  // A rate stays as it is, but daily figures grow with the days and shrink with the share: 412
  // points a day over 7 days at 0.07 for a person are 201.88, so 202. At least one day counts, or
  // rivals would have nothing early on a period's first day.
  return field === 'chargeRate' ? rival.chargeRate : Math.round(rival[field] * share * Math.max(1, days))
}

const { getRankingCompany, getRankingCompanyChargeRate, getRankingCompanyCharge } = rankingApi
/**
 * Each holds the endpoint, level, measure and circle of contenders, in the order in which the loop
 * below and getComprehensive take them apart.
 */
const rankings = {
  company: [getRankingCompany, company, points, 'all'],
  companyRate: [getRankingCompanyChargeRate, company, chargeRate, 'all'],
  companyOnline: [getRankingCompanyCharge, company, online, 'all'],
  project: [rankingApi.getRankingProject, project, points, 'all'],
  projectRate: [rankingApi.getRankingProjectChargeRate, project, chargeRate, 'all'],
  person: [rankingApi.getRankingPersonal, person, points, 'all'],
  projectWithin: [rankingApi.getRankingProjectCompany, project, points, 'company'],
  projectRateWithin: [rankingApi.getRankingProjectChargeRateProject, project, chargeRate, 'company'],
  projectOnlineWithin: [rankingApi.getRankingProjectChargeOnline, project, online, 'company'],
  personWithin: [rankingApi.getRankingePrsonalCompany, person, points, 'company'],
  personInProject: [rankingApi.getRankingProjectProject, person, points, 'project'],
  personChargesInProject: [rankingApi.getRankingPersonalChargeInProject, person, allCharges, 'project'],
  personOnlineInProject: [rankingApi.getRankingPersonalChargeOnlineProject, person, online, 'project'],
} as const
for (const [endpoint, level, measure, among] of Object.values(rankings)) {
  serve(endpoint, (query, caller) => rank(caller, query, level, measure, among))
}

serve(rankingApi.getComprehensive, ({ scopeType, ...query }, caller) => {
  // Works out the whole ranking for a single figure, so the places agree with those of the lists.
  // It is undefined where the caller has no place.
  const figure = (name: keyof typeof rankings): RankingFigure | undefined => {
    const [, level, measure, among] = rankings[name]
    const { currentRanking: own } = rank(caller, query, level, measure, among)
    return own ? { ranking: own.ranking, metricValue: own[measure.field]! } : undefined
  }
  // A scope of 0, as a number or as text, compares with all companies, and other numbers stay
  // within the caller's own.
  return Number(scopeType) === 0
    ? {
        companyScore: figure('company'),
        companyChargeRate: figure('companyRate'),
        companyOnlineCharge: figure('companyOnline'),
        projectScore: figure('project'),
        projectChargeRate: figure('projectRate'),
        personalScore: figure('person'),
      }
    : {
        projectScore: figure('projectWithin'),
        projectChargeRate: figure('projectRateWithin'),
        projectOnlineCharge: figure('projectOnlineWithin'),
        personalScore: figure('personWithin'),
        personalScoreInProject: figure('personInProject'),
        personalChargeInProject: figure('personChargesInProject'),
      }
})

openWith({ 'pages/mine/ranking/rankingList': { rankingType: 4, projectId: 101, projectName: '阳光花园' } })
