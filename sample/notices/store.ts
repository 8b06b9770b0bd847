import { accounts, worksFor, type Account } from '../people.ts'
import { notify } from '../sockets.ts'
import { perWorld, type Visitor } from '../worlds.ts'

interface Notice {
  orgId: number
  notice_name: string
  readBy: Set<Account>
}

const notice = (orgId: number, notice_name: string): Notice => ({ orgId, notice_name, readBy: new Set() })

export const noticesIn = perWorld(() => [
  notice(12, '关于五一假期值班安排的通知'),
  notice(12, '六月消防演练安排'),
  notice(12, '阳光花园二次供水水箱清洗公告'),
  notice(12, '高温天气户外作业注意事项'),
  notice(31, '金桂小区夜间门岗交接班要求'),
])

/** Tells everybody who works for a company. */
export function publish(visitor: Visitor, orgId: number, name: string) {
  noticesIn(visitor).unshift(notice(orgId, name))
  notify(visitor, ...accounts.filter((account) => worksFor(visitor, account, orgId)))
}
