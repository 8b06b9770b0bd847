/*
 * Keeps a list of notices per world and serves those of one company page by page. Publishing puts
 * a notice at the front and then tells that company's staff, while the unread counter takes the
 * notices whose readBy lacks the caller. Separately, a fixed set of required readings is handed
 * out until the caller has confirmed them.
 */
import { meterApi, noticeApi } from '../src/api/index.ts'
import type { RequiredReading } from '../src/api/meterApi.ts'
import { countBy, countFor } from './counters.ts'
import { dayFromNow } from './dates.ts'
import { accountOf, accounts, personOf, type Account } from './people.ts'
import { pageOf, perWorld, serve, serveOpenly, type Visitor } from './serve.ts'
import { notify } from './sockets.ts'

interface Notice {
  orgId: number
  notice_name: string
  readBy: Set<Account>
}

const notice = (orgId: number, notice_name: string): Notice => ({ orgId, notice_name, readBy: new Set() })

const noticesIn = perWorld(() => [
  notice(12, '关于五一假期值班安排的通知'),
  notice(12, '六月消防演练安排'),
  notice(12, '阳光花园二次供水水箱清洗公告'),
  notice(12, '高温天气户外作业注意事项'),
  notice(31, '金桂小区夜间门岗交接班要求'),
])

/** Tells everybody who works for a company. */
export function publish(visitor: Visitor, orgId: number, name: string) {
  noticesIn(visitor).unshift(notice(orgId, name))
  // The test is for some post in the company, so an account with two posts there is still told
  // once.
  notify(visitor, ...accounts.filter((account) => personOf(account).posts.some((post) => post.orgId === orgId)))
}

serve(noticeApi.getDraloOaNoticeListPageByCondition, ({ org_id, pageIndex }, caller) =>
  pageOf(
    noticesIn(caller).filter(({ orgId }) => orgId === Number(org_id)),
    pageIndex,
  ),
)
countBy(
  'noticeTotal',
  (caller, org) => noticesIn(caller).filter(({ orgId, readBy }) => orgId === org && !readBy.has(caller.account)).length,
)
// The handler gets a visitor and no caller, so one is put together from user_id for countFor.
serveOpenly(noticeApi.getEmployeeAppRemindIndexInfo, ({ user_id, org_id }, visitor) => {
  const account = accountOf(user_id)!
  return { noticeCount: countFor({ ...visitor, account, person: personOf(account), uuid: '' }, Number(org_id), 'noticeTotal') }
})

// What people must read before they go on

const requiredReadings: Record<number, RequiredReading[]> = {
  31: [
    {
      id: 901,
      type: 1,
      name: '关于暂停使用 3 号门禁闸机的紧急通知',
      begin_time: `${dayFromNow(-1)} 08:00:00`,
      org_name: '安居乐物业服务有限公司',
      content:
        '<p>各岗位同事：</p><p>3 号门禁闸机因线路老化存在漏电风险，即日起暂停使用。夜班门岗请引导业主从 1 号门通行，并在闸机两侧放置警示牌。</p><p>恢复时间另行通知。</p>',
      popUp: true,
    },
    {
      id: 902,
      type: 2,
      name: '夜间门岗工作规范',
      begin_time: `${dayFromNow(-8)} 10:30:00`,
      org_name: '安居乐物业服务有限公司',
      content: '<p>一、22:00 后来访车辆须登记车牌、来访房号与联系电话。</p><p>二、每两小时巡查一次地库出入口。</p>',
      popUp: true,
    },
  ],
}

/**
 * Holds account and reading id as one text, such as 'caretaker 901', so one person's confirmation
 * hides nothing from another.
 */
const confirmedIn = perWorld(() => new Set<string>())

// A company without an entry gets an empty list.
serve(meterApi.Notification, ({ org_id }, caller) => ({
  cdoList: (requiredReadings[Number(org_id)] ?? []).filter(({ id }) => !confirmedIn(caller).has(`${caller.account} ${id}`)),
}))
serve(meterApi.addSeeRecord, ({ pid }, caller) => void confirmedIn(caller).add(`${caller.account} ${pid}`))
