/** Cash that people collect, and hand over to the company. */
import type { CashReceipt, CashTransfer } from '../../src/api/cashDumpApi.ts'
import { cashDumpApi } from '../../src/api/index.ts'
import { sumOf } from '../../src/common/money.ts'
import { nextId, numberFrom, same } from '../common.ts'
import { countOnMine, countOnTab } from '../counters.ts'
import { now } from '../dates.ts'
import { openWith, viewer } from '../examples.ts'
import { countInHand } from '../leaving.ts'
import { cashTakenBy, type Payment } from '../payments.ts'
import {
  accountOf,
  accounts,
  companyOf,
  personOf,
  projectOf,
  subordinatesOf,
  superiorsOf,
  wordsFor,
  type Account,
} from '../people.ts'
import { photoOf } from '../photos.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { notify } from '../sockets.ts'
import { perWorld, type Visitor } from '../worlds.ts'

/** When cash has to be handed over each day, and from how many yuan on */
const rule = { time: '17:30', money: '800' }

interface HandOver {
  id: number
  by: Account
  orgId: number
  time: string
  money: number
  way: string
  remark: string
  vouchers: string[]
}

/** Each evening people hand over what they have taken that day. Of late they haven't: the cashier has more than the rule allows. */
const handOversIn = perWorld((visitor) => {
  const receipt = photoOf('receipt')
  const handOvers: HandOver[] = []
  for (const by of accounts) {
    let kept = 0
    const taken = cashTakenBy(visitor, by, 12)
    for (const day of new Set(taken.map(({ time }) => time.slice(0, 10)))) {
      const money = sumOf(taken.filter(({ time }) => time.startsWith(day)).map((payment) => payment.money))
      if (kept <= Number(rule.money)) kept += money
      else {
        const turn = handOvers.length % 3
        handOvers.push({
          id: 0,
          by,
          orgId: 12,
          time: `${day} 17:20:00`,
          money,
          way: ['对公账户', '现金移交', '私人账户'][turn],
          remark: ['当日现金收款', '已交财务并取得收条', '网点已下班，先转出纳账户'][turn],
          vouchers: turn === 1 ? [] : [receipt],
        })
      }
    }
  }
  return numberFrom(83_001, handOvers)
})

/** What somebody has taken in and handed over, the newest first, each with what was in hand after it */
function accountOfCash(visitor: Visitor, account: Account, orgId: unknown) {
  const entries = [
    ...cashTakenBy(visitor, account, orgId).map((payment) => ({ payment, time: payment.time, change: payment.money })),
    ...handOversIn(visitor)
      .filter((handOver) => handOver.by === account && same(handOver.orgId, orgId))
      .map((handOver) => ({ handOver, time: handOver.time, change: -handOver.money })),
  ].toSorted((one, other) => one.time.localeCompare(other.time))
  let inHand = 0
  return entries.map((entry) => ({ ...entry, inHand: (inHand = sumOf([inHand, entry.change])) })).toReversed()
}

const inHandOf = (visitor: Visitor, account: Account, orgId: unknown) => accountOfCash(visitor, account, orgId)[0]?.inHand ?? 0
const isOverdue = (visitor: Visitor, account: Account, orgId: unknown) => inHandOf(visitor, account, orgId) > Number(rule.money)

countInHand('cash', '现金', inHandOf)

serve(cashDumpApi.getCashTransfersInfoByUserInfo, ({ user_id, org_id }, caller) => {
  const cash = accountOfCash(caller, whoseCash(caller, user_id, org_id), org_id)
  const sum = (sign: 1 | -1) => sumOf(cash.map(({ change }) => Math.max(sign * change, 0)))
  return { totalCollections: sum(1), totalDumped: sum(-1), balance: cash[0]?.inHand ?? 0, ...rule }
})

/** Their own, or that of somebody below them */
function whoseCash(caller: Caller, userId: unknown, orgId: unknown): Account {
  const account = accountOf(userId)
  if (account && [account, ...superiorsOf(caller, account, orgId)].includes(caller.account)) return account
  throw new Refusal('您没有查看该员工现金的权限')
}

function postOf(account: Account, orgId: unknown) {
  const { name, project, department, post } = wordsFor(account, orgId)
  const place = { projectName: project ?? undefined, departmentName: department, postName: post }
  return { user_id: personOf(account).id, userName: name, ...place }
}

const transferOf = ({ id, by, orgId, time, money, way, remark, vouchers }: HandOver, inHand: number): CashTransfer => ({
  code: `ZC${id}`,
  amount: money,
  then_hands_money: inHand,
  dump_way: way,
  timeStr: time.slice(0, 10),
  begin_time: time,
  remark,
  image_url: JSON.stringify(vouchers),
  ...postOf(by, orgId),
})

const receiptOf = ({ collector, ...payment }: Payment, inHand: number): CashReceipt => ({
  code: payment.code,
  amount: payment.money,
  balance: inHand,
  payment_type: payment.fee,
  timeStr: payment.time.slice(0, 10),
  begin_time: payment.time,
  proName: projectOf(payment.projectId)?.name,
  unit: payment.room && payment.room.tower + payment.room.unit + payment.room.code,
  org_name: companyOf(payment.orgId)!.orgName,
  remark: payment.digest,
  image_url: null,
  ...postOf(collector!, payment.orgId),
})

interface Query {
  user_id: unknown
  org_id: unknown
  result: string | null
  selectType?: 1 | null
}

const matches = (text: string | null, record: { code: string; userName: string }) =>
  !text || `${record.code} ${record.userName}`.includes(text)

function cashOf({ user_id, org_id, selectType }: Query, caller: Caller) {
  const whose = selectType ? subordinatesOf(caller, caller.account, org_id) : [whoseCash(caller, user_id, org_id)]
  return whose
    .flatMap((account) => accountOfCash(caller, account, org_id))
    .toSorted((one, other) => other.time.localeCompare(one.time))
}

const transfersFor = (query: Query, caller: Caller) =>
  cashOf(query, caller)
    .flatMap((entry) => ('handOver' in entry ? [transferOf(entry.handOver, entry.inHand)] : []))
    .filter((row) => matches(query.result, row))
const receiptsFor = (query: Query, caller: Caller) =>
  cashOf(query, caller)
    .flatMap((entry) => ('payment' in entry ? [receiptOf(entry.payment, entry.inHand)] : []))
    .filter((row) => matches(query.result, row))

serve(cashDumpApi.getCashDumpRecord, (query, caller) => pageOf(transfersFor(query, caller), query.pageIndex))
serve(cashDumpApi.getCashInHand, (query, caller) => pageOf(receiptsFor(query, caller), query.pageIndex))
serve(cashDumpApi.getCashDumpMyLowerCashInformation, ({ org_id, result, pageIndex }, caller) =>
  pageOf(
    overdueBelow(caller, org_id)
      .map((account) => overdueRow(caller, account, org_id))
      .filter(({ user_name }) => !result || user_name.includes(result)),
    pageIndex,
  ),
)

const overdueBelow = (caller: Caller, orgId: unknown) =>
  subordinatesOf(caller, caller.account, orgId).filter((account) => isOverdue(caller, account, orgId))
function overdueRow(visitor: Visitor, account: Account, orgId: unknown) {
  const { userName: user_name, user_id, ...employeeInfo } = postOf(account, orgId)
  return { user_id, user_name, moneyInfo: { balance: inHandOf(visitor, account, orgId) }, employeeInfo }
}

serve(cashDumpApi.addCashDumpRecord, ({ org_id, money, dump_way, remark, imgUrl }, caller) => {
  if (!(Number(money) > 0)) throw new Refusal('输入金额不能小于等于0')
  if (!dump_way || !remark) throw new Refusal('请填写转存方式和备注')
  handOversIn(caller).push({
    id: nextId(),
    by: caller.account,
    orgId: Number(org_id),
    time: now(),
    money: Number(money),
    way: dump_way,
    remark,
    vouchers: imgUrl,
  })
  notify(caller, caller.account)
})

/** Whoever is late, be it the caller or somebody below them */
const countLate = (caller: Caller, orgId: unknown) =>
  overdueBelow(caller, orgId).length + Number(isOverdue(caller, caller.account, orgId))
serve(cashDumpApi.getCashDumpReddots, ({ orgId }, caller) => ({ redDots: countLate(caller, orgId) }))
countOnMine(countLate)
countOnTab(1006, (caller, orgId) => overdueBelow(caller, orgId).length)

const manager = viewer('manager')
const ofCashier = { user_id: personOf('cashier').id, org_id: 12, result: null }
openWith({
  'pages/cashDump/timeOutCashDump': { val: overdueRow(manager, 'cashier', 12) },
  'pages/cashDump/cashDetail': { selectType: 1, val: transfersFor(ofCashier, manager)[0] },
})
