import type { PageOptions } from './screen'

/** The screens that stand at the bottom of the stack: all that a start needs of the page table. */
export const rootPages = {
  'pages/login/login': { title: '', bare: true },
  'pages/index/index': { title: '', bare: true, tab: { text: '首页', icon: 'home', selectedIcon: 'on_home' } },
  'pages/mine/message': { title: '', bare: true, tab: { text: '私信', icon: 'buttomMes3', selectedIcon: 'buttomMes2' } },
  'pages/index/indexone': { title: '', bare: true, tab: { text: '全部功能', icon: 'qunbu', selectedIcon: 'qunbu1' } },
  'pages/mine/mine': { title: '', bare: true, tab: { text: '我的', icon: 'person', selectedIcon: 'on_person' } },
} satisfies Record<string, PageOptions>

/** The screens for people without a session: the way to one, and what they agree to before. */
export const openToAll = [
  'pages/login/login',
  'pages/login/forget',
  'pages/mine/qzLogin',
  'pages/service/service',
  'pages/service/policy',
]

export type TabPath = Exclude<keyof typeof rootPages, 'pages/login/login'>

/** In the order of the tab bar. */
export const tabPaths = Object.keys(rootPages).filter((path) => path !== 'pages/login/login') as TabPath[]
