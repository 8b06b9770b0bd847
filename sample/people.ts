import type { EmployeePost, OrgDeta, UserData } from '../src/api/types.ts'
import { dayFromNow } from './dates.ts'
import { perWorld, type Visitor } from './worlds.ts'

/** Everybody's password, until they change it */
export const password = 'demo1234'

const logo = (colour: string, wash: string, shape: string) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48"><path fill="${wash}" d="M0 0h48v48H0z"/><path fill="${colour}" d="${shape}"/></svg>`,
  )}`
const leaf = logo('#2f8f5b', '#e3f3ea', 'M24 9c13 9 13 21 1.5 27v-13h-3v13c-11.5-6-11.5-18 1.5-27z')
const roof = logo('#b4570f', '#fdecd9', 'M24 11l15 12h-4v13H27.5v-8h-7v8H13V23H9z')

export const companies: OrgDeta[] = [
  {
    orgId: 12,
    orgName: '绿源物业管理有限公司',
    orgShortName: '绿源物业',
    orgLogo: leaf,
    orgAddress: '滨河路 18 号',
    orgLegalPersonId: 1005,
  },
  {
    orgId: 31,
    orgName: '安居乐物业服务有限公司',
    orgShortName: '安居乐物业',
    orgLogo: roof,
    orgAddress: '新华街 66 号',
    orgLegalPersonId: 1005,
  },
]

interface Project {
  id: number
  orgId: number
  name: string
}

export const projects: Project[] = [
  { id: 101, orgId: 12, name: '阳光花园' },
  { id: 102, orgId: 12, name: '翠湖苑' },
  { id: 301, orgId: 31, name: '金桂小区' },
]

/** What somebody does in one of the companies that employ them. */
export interface Post {
  orgId: number
  /** None at the head office */
  projectId?: number
  department: string
  post: string
  /** Who decides about this person's requests */
  boss?: Account
  /** Menu ids of the functions that are closed to this person; everything else is open. */
  closedMenus?: number[]
}

export interface Person {
  id: number
  name: string
  /** 2 is a woman. */
  sex: 1 | 2
  posts: [Post, ...Post[]]
}

/** The people of the sample company. One of each kind that the app serves. */
export const people = {
  caretaker: {
    id: 1001,
    name: '王建军',
    tel: '13800138001',
    sex: 1,
    posts: [
      {
        orgId: 12,
        projectId: 101,
        department: '客服部',
        post: '楼栋管家',
        boss: 'manager',
        closedMenus: [489, 624, 625, 851, 943, 960, 999, 1007, 1012, 1079, 1090, 1158],
      },
      { orgId: 31, projectId: 301, department: '秩序部', post: '夜班门岗', boss: 'head' },
    ],
  },
  repairer: {
    id: 1002,
    name: '李伟',
    tel: '13800138002',
    sex: 1,
    posts: [
      {
        orgId: 12,
        projectId: 101,
        department: '工程部',
        post: '水电维修工',
        boss: 'manager',
        closedMenus: [412, 550, 573, 851, 874, 999, 1000, 1006, 1007, 1012, 1079, 1100, 1158],
      },
    ],
  },
  cashier: {
    id: 1003,
    name: '陈静',
    tel: '13800138003',
    sex: 2,
    posts: [
      { orgId: 12, projectId: 101, department: '财务部', post: '收费员', boss: 'manager', closedMenus: [661, 960, 999, 1100] },
    ],
  },
  manager: {
    id: 1004,
    name: '欧阳慕晴',
    tel: '13800138004',
    sex: 2,
    posts: [{ orgId: 12, projectId: 101, department: '项目部', post: '项目经理', boss: 'head' }],
  },
  head: {
    id: 1005,
    name: '赵国强',
    tel: '13800138005',
    sex: 1,
    posts: [
      { orgId: 12, department: '总经办', post: '总经理' },
      { orgId: 31, department: '总经办', post: '总经理' },
    ],
  },
  /** Signed in on another phone already, so that this one is refused */
  guard: {
    id: 1006,
    name: '孙海涛',
    tel: '13800138006',
    sex: 1,
    posts: [{ orgId: 12, projectId: 101, department: '秩序部', post: '巡逻岗', boss: 'manager', closedMenus: [960, 999, 1100] }],
  },
} satisfies Record<string, Person & { tel: string }>

export type Account = 'caretaker' | 'repairer' | 'cashier' | 'manager' | 'head' | 'guard'
export const accounts = Object.keys(people) as Account[]
/** Who somebody is, which never changes */
export const personOf = (account: Account): Person => people[account]
export const accountOf = (userId: unknown) => accounts.find((account) => String(people[account].id) === String(userId))

/** What people change, in each world for itself */
export interface Profile {
  tel: string
  password: string
  portrait: string
  introduction: string
  /** The companies that they leave or have left, each with the first day on which they no longer work there */
  left: Map<number, string>
}

const profilesIn = perWorld(() => {
  const profile = (account: Account): Profile => ({
    tel: people[account].tel,
    password,
    portrait: '',
    introduction: '有事随时联系我。',
    left: new Map(),
  })
  return Object.fromEntries(accounts.map((account) => [account, profile(account)])) as Record<Account, Profile>
})
export const profileOf = (visitor: Visitor, account: Account) => profilesIn(visitor)[account]
export const accountByTel = (visitor: Visitor, tel: string) => accounts.find((account) => profileOf(visitor, account).tel === tel)

export function userOf(visitor: Visitor, account: Account): UserData {
  const { id, name, sex, posts } = personOf(account)
  const { tel, portrait, introduction } = profileOf(visitor, account)
  return {
    userId: id,
    userName: name,
    userTel: tel,
    userSex: sex,
    userHeadPortrait: portrait,
    userBriefIntroduction: introduction,
    userCardCode: `15010319850412${id}`,
    orgId: (employersOf(visitor, account)[0] ?? posts[0]).orgId,
  }
}

/** Somebody's post in a company, or their first one. */
export function postIn(account: Account, orgId?: unknown): Post {
  const { posts } = personOf(account)
  return posts.find((post) => String(post.orgId) === String(orgId)) ?? posts[0]
}

export const companyOf = (orgId: unknown) => companies.find((company) => String(company.orgId) === String(orgId))
export const projectOf = (id: unknown) => projects.find((project) => String(project.id) === String(id))

/** Whether somebody works for a company, or for their first one, on a day. Everything that depends on it asks here. */
export function worksFor(visitor: Visitor, account: Account, orgId?: unknown, day = dayFromNow(0)): boolean {
  const company = orgId ? Number(orgId) : personOf(account).posts[0].orgId
  const left = profileOf(visitor, account).left.get(company)
  return personOf(account).posts.some((post) => post.orgId === company) && !(left && left <= day)
}

/** The companies for which somebody works */
export const employersOf = (visitor: Visitor, account: Account) =>
  companies.filter(({ orgId }) => worksFor(visitor, account, orgId))

/** Who stands above somebody in a company, the boss first. Whoever has left stands above nobody. */
export function superiorsOf(visitor: Visitor, account: Account, orgId?: unknown, day?: string): Account[] {
  const { boss } = postIn(account, orgId)
  if (!boss) return []
  const above = superiorsOf(visitor, boss, orgId, day)
  return worksFor(visitor, boss, orgId, day) ? [boss, ...above] : above
}

/** Everybody below somebody in a company */
export const subordinatesOf = (visitor: Visitor, account: Account, orgId?: unknown) =>
  accounts.filter((other) => superiorsOf(visitor, other, orgId).includes(account))

/** Who sees to what is somebody's: they themselves or, once they have left, their next superior */
export const inChargeFor = (visitor: Visitor, account: Account, orgId?: unknown, day?: string): Account =>
  worksFor(visitor, account, orgId, day) ? account : (superiorsOf(visitor, account, orgId, day)[0] ?? account)

/** Who pays out what a company owes: the cashier or, where she doesn't work, whoever stands above her */
export const payerIn = (visitor: Visitor, orgId: unknown) => inChargeFor(visitor, 'cashier', orgId)

/** The same for what several people share: those of them who are still there or, without any, a superior */
export function holdersOf(visitor: Visitor, accounts: Account[], orgId: unknown): Account[] {
  const present = accounts.filter((account) => worksFor(visitor, account, orgId))
  return present.length ? present : [inChargeFor(visitor, accounts[0], orgId)]
}

/** Who somebody is in a company, in words */
export function wordsFor(account: Account, orgId?: unknown) {
  const { department, post, projectId, ...place } = postIn(account, orgId)
  return {
    name: personOf(account).name,
    company: companyOf(place.orgId)!.orgName,
    project: projectOf(projectId)?.name ?? null,
    department,
    post,
  }
}

export const employeePost = ({ orgId, projectId, department, post }: Post): EmployeePost => ({
  orgId,
  orgName: companyOf(orgId)?.orgName,
  projectName: projectOf(projectId)?.name,
  orgDeptName: department,
  orgPostName: post,
})
