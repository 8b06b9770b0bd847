/** What waits for people on the screens of the tab bar, and what they may open there. */
import { readFileSync } from 'node:fs'
import { chargeApi, chatApi, goodsApi, noticeApi, repairApi, userApi } from '../../src/api/index.ts'
import { countFor, countForMine, countForTab, type Counter } from '../counters.ts'
import { dayFromNow } from '../dates.ts'
import { menuFor } from '../menu.ts'
import { publish } from '../notices/store.ts'
import { partners } from '../partners.ts'
import { worksFor } from '../people.ts'
import { Refusal, serve, type Caller } from '../serve.ts'
import { perWorld } from '../worlds.ts'
import { chooseCompany, currentCompany, mayOpen } from './store.ts'

// Company

serve(repairApi.changeCompany, ({ org_id }, caller) => {
  if (!worksFor(caller, caller.account, org_id)) throw new Refusal('您不在该公司任职')
  chooseCompany(caller, Number(org_id))
})

// Rights

serve(noticeApi.getEmployeeMenuByUserInfo, ({ menuId, org_id }, caller) => ({
  data: mayOpen(menuId, org_id, caller) ? ('true' as const) : ('false' as const),
}))
serve(noticeApi.getHeadRed, ({ list, org_id }, caller) => ({
  datalist: list.map((tab) => ({
    ...tab,
    state: mayOpen(tab.menuId, org_id, caller),
    count: countForTab(caller, Number(org_id), tab.menuId),
  })),
}))

/** A small company that only guards a gate needs little of the menu. */
const needed = ['我的通知', '工作安排', '巡逻管理', '值日管理', '事件报告', '规章制度']
const menuOf = (orgId: number, caller: Caller) => menuFor(caller).filter(({ text }) => orgId !== 31 || needed.includes(text))

serve(chatApi.getEmployeeMenu, (_, caller) => ({ datalist: menuOf(currentCompany(caller), caller) }))

// Badges

const onHome: Counter[] = [
  'noticeTotal',
  'repairToBeProcessedCount',
  'workCount',
  'cycleCount',
  'pendingReimbursementCount',
  'waitStampedTotal',
  'queryCount',
  'renovationCheckCount',
]
/** Counted on an item of the menu alone, which has this id */
const inMenu = {
  WorkDebaCount: 5,
  repairTakeOrderCount: 6,
  prowerList: 16,
  duetCount: 17,
  Incentive: 18,
  huiDaCount: 20,
  meetCount: 24,
  equipmentCount: 28,
  patrolCount: 29,
  reimburCount: 30,
  stampedTotal: 31,
  litigationEmployeeTotal: 93,
} satisfies Partial<Record<Counter, number>>

serve(chatApi.getEmpRedDotsCount, ({ org_id }, caller) => {
  const company = Number(org_id)
  const sum = (counters: Counter[]) => counters.reduce((total, counter) => total + countFor(caller, company, counter), 0)
  const isOpen = (id: number) => menuOf(company, caller).some((item) => item.id === id && mayOpen(item.menuId, company, caller))
  // What nobody can open counts nothing.
  const open = Object.entries(inMenu).flatMap(([counter, id]) => (isOpen(id) ? (counter as keyof typeof inMenu) : []))
  return {
    ...Object.fromEntries([...onHome, ...open].map((counter) => [counter, sum([counter])])),
    count: sum(onHome),
    count2: sum(['count2']),
    count3: sum(open),
    count4: countForMine(caller, company),
    workPublicRedDot: sum(['workPublicRedDot']) > 0,
  }
})
serve(chatApi.getAppDotCount, ({ org_id }, caller) => ({
  zcount: onHome.reduce((total, counter) => total + countFor(caller, Number(org_id), counter), 0),
  paiBanredTotal: countFor(caller, Number(org_id), 'paiBanredTotal'),
  zhiBanredTotal: countFor(caller, Number(org_id), 'zhiBanredTotal'),
}))

// Banners and reminders

/** A picture of houses with words on its free half */
function banner(picture: string, title: string, text: string) {
  const houses = readFileSync(`public/static/banner/${picture}.png`, 'base64')
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 358 108" font-family="Roboto, sans-serif" fill="#fff">
    <image href="data:image/png;base64,${houses}" width="358" height="108"/>
    <text x="20" y="45" font-size="20" font-weight="600">${title}</text>
    <text x="20" y="71" font-size="14">${text}</text>
  </svg>`
  return `data:image/svg+xml;base64,${Buffer.from(svg).toString('base64')}`
}

const banners = [
  { show_pictures: banner('blue', 'Tavelin 平台', '物业与业主，一个平台') },
  { show_pictures: banner('teal', '业主端 App', '推荐给业主，报修更省心') },
  { show_pictures: banner('blue', '物业人书店', '岗位手册，本周八折') },
  { show_pictures: banner('teal', '用电安全月', '配电房巡检要点，三分钟看完'), hyperlink: 'https://www.example.com/safety' },
]

serve(userApi.getAdvertisement, () => ({ datalist: banners }))
serve(userApi.appDownloads, () => undefined)
serve(goodsApi.getBookLink, () => ({ link: 'https://www.example.com/books' }))

const remindedIn = perWorld(() => new Set<string>())
serve(userApi.getTipc, (_, caller) => {
  const isDue = caller.account === 'head' && !remindedIn(caller).has(caller.account)
  remindedIn(caller).add(caller.account)
  return isDue ? { data: 1 } : null
})
serve(userApi.getExpiring, (_, { account }) => ({
  datalist:
    account === 'head'
      ? partners.flatMap(({ name, contracts }) =>
          contracts
            .filter(({ end }) => end <= dayFromNow(30))
            .map(({ end }) => ({ outsourcing_unit_company_name: name, pay_end_time: end })),
        )
      : [],
}))

// Address book

serve(chargeApi.addDraloOaMaillist, ({ org_id, mail_type, mail_company }, caller) => {
  if (mail_type !== '便民通讯录') return
  const content = `<p>${mail_company}已加入便民通讯录。</p>`
  publish(caller, { orgId: Number(org_id), sender: caller.account, name: `便民通讯录新增：${mail_company}`, content })
})
