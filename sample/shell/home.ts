/** What waits for people on the screens of the tab bar, and what they may open there. */
import { readFileSync } from 'node:fs'
import { chargeApi, chatApi, goodsApi, noticeApi, repairApi, userApi } from '../../src/api/index.ts'
import { countFor, type Counter } from '../counters.ts'
import { dayFromNow } from '../dates.ts'
import { menu } from '../menu.ts'
import { publish } from '../notices/store.ts'
import { partners } from '../partners.ts'
import { postIn } from '../people.ts'
import { Refusal, serve, type Caller } from '../serve.ts'
import { perWorld } from '../worlds.ts'

// Company

/** The company in which each session works, once its user has chosen one */
const companyIn = perWorld(() => new Map<string, number>())
export const currentCompany = (caller: Caller) => companyIn(caller).get(caller.uuid) ?? caller.person.posts[0].orgId

serve(repairApi.changeCompany, ({ org_id }, caller) => {
  if (!caller.person.posts.some(({ orgId }) => orgId === Number(org_id))) throw new Refusal('您不在该公司任职')
  companyIn(caller).set(caller.uuid, Number(org_id))
})

// Rights

const mayOpen = (menuId: unknown, orgId: unknown, { account }: Caller) =>
  !postIn(account, orgId).closedMenus?.includes(Number(menuId))

serve(noticeApi.getEmployeeMenuByUserInfo, ({ menuId, org_id }, caller) => ({
  data: mayOpen(menuId, org_id, caller) ? ('true' as const) : ('false' as const),
}))
serve(noticeApi.getHeadRed, ({ list, org_id }, caller) => ({
  datalist: list.map((tab) => ({ ...tab, state: mayOpen(tab.menuId, org_id, caller) })),
}))

/** A small company that only guards a gate needs little of the menu. */
const needed = ['我的通知', '工作安排', '巡逻管理', '值日管理', '事件报告', '规章制度']
serve(chatApi.getEmployeeMenu, (_, caller) => ({
  datalist: currentCompany(caller) === 31 ? menu().filter(({ text }) => needed.includes(text)) : menu(),
}))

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
const onlyInMenu: Counter[] = [
  'WorkDebaCount',
  'repairTakeOrderCount',
  'prowerList',
  'duetCount',
  'Incentive',
  'huiDaCount',
  'meetCount',
  'equipmentCount',
  'patrolCount',
  'reimburCount',
  'stampedTotal',
  'litigationEmployeeTotal',
]

serve(chatApi.getEmpRedDotsCount, ({ org_id }, caller) => {
  const sum = (counters: Counter[]) => counters.reduce((total, counter) => total + countFor(caller, Number(org_id), counter), 0)
  const each = [...onHome, ...onlyInMenu].map((counter) => [counter, sum([counter])])
  return {
    ...Object.fromEntries(each),
    count: sum(onHome),
    count2: sum(['count2']),
    count3: sum(onlyInMenu),
    count4: sum(['count4']),
    workPublicRedDot: sum(['workPublicRedDot']) > 0,
  }
})
serve(chatApi.getAppDotCount, ({ org_id }, caller) => ({
  zcount: onHome.reduce((total, counter) => total + countFor(caller, Number(org_id), counter), 0),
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
  { show_pictures: banner('teal', '夏季用电安全月', '配电房巡检要点，三分钟看完'), hyperlink: 'https://www.example.com/safety' },
]

serve(userApi.getAdvertisement, () => ({ datalist: banners }))
serve(userApi.appDownloads, () => undefined)
serve(goodsApi.getBookLink, () => ({ link: 'https://www.example.com/books' }))

const remindedIn = perWorld(() => new Set<string>())
serve(userApi.getTipc, (_, caller) => {
  const isDue = caller.account === 'head' && !remindedIn(caller).has(caller.account)
  remindedIn(caller).add(caller.account)
  return { data: isDue ? 1 : 0 }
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
  if (mail_type === '便民通讯录') publish(caller, Number(org_id), `便民通讯录新增：${mail_company}`)
})
