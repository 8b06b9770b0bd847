import { answerApi, meterApi, noticeApi } from '../../src/api/index.ts'
import type { RequiredReading } from '../../src/api/meterApi.ts'
import { countBy, countFor } from '../counters.ts'
import { dayFromNow } from '../dates.ts'
import { accountOf, personOf } from '../people.ts'
import { pageOf, serve, serveOpenly } from '../serve.ts'
import { perWorld } from '../worlds.ts'
import { noticesIn } from './store.ts'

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

const confirmedIn = perWorld(() => new Set<string>())

serve(meterApi.Notification, ({ org_id }, caller) => ({
  cdoList: (requiredReadings[Number(org_id)] ?? []).filter(({ id }) => !confirmedIn(caller).has(`${caller.account} ${id}`)),
}))
serve(meterApi.addSeeRecord, ({ pid }, caller) => void confirmedIn(caller).add(`${caller.account} ${pid}`))

// What waits in other lists

serve(answerApi.AnswerRed, () => ({ count1: 2, count2: 0, count3: 12 }))
countBy('meetCount', (_, orgId) => (orgId === 12 ? 1 : 0))
