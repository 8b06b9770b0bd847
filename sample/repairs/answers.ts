/*
 * Answers the calls of the repair pages, and those for filing a repair on an owner's behalf, by
 * reading and changing the orders of the caller's world. A handler finds its order by id, by code
 * or by the id of one dispatch, checks that the step is allowed, and changes the order in place.
 * Checks come before changes, so a refused call leaves the order as it was. Status, fees and the
 * question of whom an order waits for are worked out in the store, and loading this module is what
 * registers the handlers.
 */
import { eventApi, meterApi, organizationApi, repairApi } from '../../src/api/index.ts'
import type { ProxyRepair, RepairWorker } from '../../src/api/repairApi.ts'
import { dateTimeText, parseDate } from '../../src/common/dates.ts'
import { picturesIn } from '../../src/common/photos/addresses.ts'
import { found, same } from '../common.ts'
import { countBy } from '../counters.ts'
import { now } from '../dates.ts'
import { addressOf, buildingsOf, roomOf } from '../estates.ts'
import { accountOfEmployee, choicesAt, employeesAt } from '../organisation.ts'
import { openPayment, paymentState } from '../payments.ts'
import { personOf, profileOf, projectOf, type Account } from '../people.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { notifyAll } from '../sockets.ts'
import type { Visitor } from '../worlds.ts'
import {
  allSecondsOf,
  chargeForRepair,
  codeOf,
  detailOf,
  dispatchTo,
  kinds,
  moneyOf,
  moneyStateOf,
  newOrder,
  openOrders,
  ordersIn,
  ordersToSend,
  owesMoney,
  ownDispatch,
  rowOf,
  secondsOf,
  statusOf,
  waitsFor,
  type Dispatch,
  type Order,
} from './store.ts'

const orderOf = (visitor: Visitor, id: unknown) => found(ordersIn(visitor).find((order) => same(order.id, id)))
const orderByCode = (visitor: Visitor, code: string) => found(ordersIn(visitor).find((order) => codeOf(order) === code))

/** Orders are handled in steps: none can be taken twice, or out of turn. */
function demand(order: Order, ...statuses: number[]) {
  // Judged by the status of the whole order, without an own dispatch: once one repairer has
  // accepted, it is 4 even if a colleague still waits.
  if (!statuses.includes(statusOf(order))) throw new Refusal('工单状态已变化，请刷新后再试')
}

/**
 * Refuses an empty time as well as one that parses to no date, before it can end up in a dispatch.
 */
function demandVisit(time: string) {
  if (!time || Number.isNaN(parseDate(time).getTime())) throw new Refusal('请选择上门时间')
}

// Lists

const newestFirst = (orders: Order[]) => orders.toSorted((one, other) => other.filed.localeCompare(one.filed))

// Status 1 lists every order of the project, any other value only those waiting for the caller.
// Pages count from 1: page 2 with a limit of 10 takes the entries at 10 to 19.
serve(repairApi.repairsUserList, ({ status, curPage, limit, proId }, { account, ...visitor }) => {
  const orders = newestFirst(ordersIn(visitor)).filter(
    (order) => same(order.room.projectId, proId) && (Number(status) === 1 || waitsFor(order, account)),
  )
  return { all: orders.slice((curPage - 1) * limit, curPage * limit).map((order) => rowOf(order, account)) }
})

serve(repairApi.repairDetail, ({ repairsId }, caller) => detailOf(orderOf(caller, repairsId), caller))

// Type 1 lists what the caller has yet to accept, any other type the rest of their orders. The
// filter runs on finished rows because their status is the caller's own: a colleague's progress
// doesn't move an order out of the first list.
serve(repairApi.repairList, ({ type, curPage, limit }, caller) => {
  const rows = newestFirst(ordersIn(caller))
    .filter((order) => ownDispatch(order, caller.account))
    .map((order) => rowOf(order, caller.account))
    .filter(({ repairsStatus }) => (repairsStatus === 3) === (type === 1))
  return { all: rows.slice((curPage - 1) * limit, curPage * limit), total: rows.length, curPage, pageSize: limit }
})

// Customer service

serve(repairApi.acceptRepairOrder, ({ id }, caller) => {
  const order = orderOf(caller, id)
  // Only a newly filed order can be taken in. Stage 2 with an empty team then gives status 2,
  // which sendRepairOrder asks for.
  demand(order, 1)
  order.stage = 2
  notifyAll(caller)
})

serve(repairApi.changeRepairOrder, ({ repartsId, toTime, info }, caller) => {
  const order = orderOf(caller, repartsId)
  demand(order, 1)
  demandVisit(toTime)
  order.stage = 2
  // The caller takes the order on personally, so the dispatch names them as both repairer and
  // sender and skips the waiting state. The order goes straight from status 1 to 4.
  order.team = [{ ...dispatchTo(caller.account, caller.account, toTime, info), state: 'accepted' }]
  order.reason = undefined
  notifyAll(caller)
})

serve(repairApi.cancelRepairOrder, ({ repartsId, text }, caller) => {
  const order = orderOf(caller, repartsId)
  // Possible until the first repairer accepts. The team may stay in place, since statusOf looks at
  // a stage above 2 before it looks at the dispatches.
  demand(order, 1, 2, 3)
  if (!text) throw new Refusal('请输入取消原因')
  Object.assign(order, { stage: 7, reason: `取消原因：${text}` })
  notifyAll(caller)
})

serve(repairApi.sendRepairOrder, ({ repartsId, workers, info, type, toTime }, caller) => {
  // With type 1 the id is that of an order not yet dispatched. Otherwise it is the id of a
  // dispatch, and the order is found through its team, to be sent to somebody else while nobody
  // has accepted.
  const order =
    type === 1
      ? orderOf(caller, repartsId)
      : found(ordersIn(caller).find(({ team }) => team.some(({ id }) => same(id, repartsId))))
  demand(order, type === 1 ? 2 : 3)
  demandVisit(toTime)
  // Replaces the whole team, so the ids of earlier dispatches are no longer found. If repairersOf
  // refuses, the old team is still in place.
  order.team = repairersOf(caller, workers).map((repairer) => dispatchTo(repairer, caller.account, toTime, info ?? ''))
  order.reason = undefined
  notifyAll(caller)
})

serve(repairApi.repairsEmployeeAddOrderUser, ({ repartsId, workers }, caller) => {
  const order = orderOf(caller, repartsId)
  // Status 4 or 5 implies at least one dispatch, which is why the first can be read below without
  // a check. Newcomers get its visiting time and notes.
  demand(order, 4, 5)
  const known = order.team.map(({ repairer }) => repairer)
  const { toDoorTime, notes } = order.team[0]
  order.team.push(
    ...repairersOf(caller, workers, known).map((repairer) => dispatchTo(repairer, caller.account, toDoorTime, notes)),
  )
  notifyAll(caller)
})

// Whom to send

function repairersOf(visitor: Visitor, workers: RepairWorker[], known: Account[] = []): Account[] {
  // Starts from those already on the order and grows with each choice, so nobody is picked twice.
  // Two entries for the same post thus yield two different people, or a refusal if the post has
  // only one.
  const chosen = [...known]
  for (const { orgId, proId, deptId, postId, employeeId } of workers) {
    // A named employee is the sole candidate; a post offers everybody who holds it, and the first
    // one still free is taken.
    const candidates = employeeId
      ? [accountOfEmployee(employeeId)]
      : employeesAt(visitor, { org_id: orgId, project_id: proId, dept_id: deptId, post_id: postId }).map(({ account }) => account)
    const repairer = candidates.find((account) => account && !chosen.includes(account))
    if (!repairer) throw new Refusal(employeeId ? '该维修人员已在工单中' : '该岗位暂无可派的维修人员')
    chosen.push(repairer)
  }
  // Only the newcomers go back: with two known and one added, the slice starts at index 2.
  return chosen.slice(known.length)
}

// Offers the choices for one level of the picker. Level 1 is narrowed to the company of the given
// project, levels 2 to 4 are passed on as they are, and from level 5 on people are left out who
// already work on the order.
serve(repairApi.getProjectScopeLimitCorporateLevel, ({ level, right_project_id, data_id, ...place }, caller) => {
  const choices = choicesAt(caller, level, place)
  if (level === 1) return choices.filter(({ org_id }) => same(org_id, projectOf(right_project_id)?.orgId ?? place.org_id))
  if (level < 5) return choices
  const order = ordersIn(caller).find(({ id }) => same(id, data_id))
  // Up to status 3 nobody is left out, because sending the order again replaces its team. Later on
  // people are only added, and whoever is in the team can't be added again.
  const busy = order && statusOf(order) > 3 ? order.team.map(({ repairer }) => personOf(repairer).id) : []
  return choices.filter(({ sys_user_id }) => !busy.includes(Number(sys_user_id)))
})

// The repairer

/** The caller's own part in an order, which must be as far as the step demands. */
function takePart(caller: Caller, sendOrderId: unknown, ...states: Dispatch['state'][]) {
  const order = found(ordersIn(caller).find(({ team }) => team.some(({ id }) => same(id, sendOrderId))))
  const dispatch = order.team.find(({ id }) => same(id, sendOrderId))!
  if (dispatch.repairer !== caller.account) throw new Refusal('该工单不是派给您的')
  // The state checked is that of this dispatch alone, so one repairer can start while another
  // still waits. A cancelled order is refused whatever the dispatch says.
  if (order.stage > 2 || !states.includes(dispatch.state)) throw new Refusal('工单状态已变化，请刷新后再试')
  return { order, dispatch }
}

serve(repairApi.orderOn, ({ id, status, info }, caller) => {
  if (status === 1) {
    takePart(caller, id, 'waiting').dispatch.state = 'accepted'
  } else {
    // An accepted job can still be turned down, but not once its clock has been started.
    const { order, dispatch } = takePart(caller, id, 'waiting', 'accepted')
    if (!info) throw new Refusal('请输入拒绝理由')
    // With nobody left it waits to be dispatched again.
    order.team = order.team.filter((other) => other !== dispatch)
    // Shown by detailOf in place of the notes until the order is sent out again, which clears it.
    order.reason = `${caller.person.name}已拒绝：${info}`
  }
  notifyAll(caller)
})

serve(repairApi.startRepair, ({ sendOrderId }, caller) => {
  const { dispatch } = takePart(caller, sendOrderId, 'accepted')
  // The moment goes into runningSince for secondsOf to count from, while beginTime keeps the
  // readable start that later pauses don't touch.
  Object.assign(dispatch, { state: 'running', runningSince: Date.now(), beginTime: now() })
  notifyAll(caller)
})

serve(repairApi.beginRepair, ({ sendOrderId, time, state }, caller) => {
  const { dispatch } = takePart(caller, sendOrderId, 'running', 'paused')
  const isPause = Number(state) === 1
  // The seconds sent along replace the stored ones, so runningSince must be reset too. With 600
  // stored and 120 more on the clock, 720 arrives; counting on from the old moment would give 840.
  Object.assign(dispatch, { state: isPause ? 'paused' : 'running', seconds: time, runningSince: Date.now() })
})

serve(repairApi.parseTime, ({ sendOrderId }, caller) => {
  const dispatch = found(
    ordersIn(caller)
      .flatMap(({ team }) => team)
      .find(({ id }) => same(id, sendOrderId)),
  )
  // The time includes what has run since the last start. State 0 means running and 1 standing
  // still, the coding beginRepair takes.
  return { repairsSendOrders: { time: secondsOf(dispatch) }, state: dispatch.state === 'running' ? 0 : 1 }
})

serve(repairApi.endRepair, ({ sendOrderId, time, picture }, caller) => {
  const { order, dispatch } = takePart(caller, sendOrderId, 'running', 'paused')
  const photos = picturesIn(picture)
  // Between one and three pictures are required; otherwise the clock stays as it is.
  if (!photos.length || photos.length > 3) throw new Refusal('请上传1至3张维修后的图片')
  Object.assign(dispatch, { state: 'finished', seconds: time, endTime: now(), photos })
  notifyAll(caller)
  // Read after the change above: status 6 needs every dispatch finished, so the first of two
  // repairers to end gets false and the last gets true.
  return { orderIsEnd: statusOf(order) === 6 }
})

// The payment

serve(repairApi.repaidQrCode, ({ code }, caller) => {
  const order = orderByCode(caller, code)
  if (!owesMoney(order)) throw new Refusal('该工单无需支付')
  if (projectOf(order.room.projectId)!.orgId === 31) throw new Refusal('该公司还未配置支付通道')
  // The order itself is handed over as the debt, with the charge worked out now. The order's code
  // names the payment, and costStateSelect asks for its state by that code.
  openPayment(caller, [{ debt: order, charge: chargeForRepair(order) }], code)
})
serve(repairApi.costStateSelect, ({ code }, caller) => paymentState(caller, code))

// Repairs filed for owners

const owesForRoom = (visitor: Visitor, roomId: unknown) =>
  ordersIn(visitor).some((order) => same(order.room.id, roomId) && owesMoney(order))

serve(meterApi.addSeeRecords, () => kinds.map(({ id, name }) => ({ id, name })))
serve(organizationApi.getRoomOwnerall, ({ proId }) => ({ building: buildingsOf(proId) }))
// True means that nothing is owed for the room. Finished, unpaid orders that aren't free count as
// debts, and addRepair checks the same again.
serve(repairApi.getProperty, ({ room_id }, caller) => !owesForRoom(caller, room_id))
serve(repairApi.getOwnerInfo, ({ room_id }) => {
  const { name, tel } = roomOf(room_id)?.owner ?? {}
  return { ownerName: name, ownerTel: tel }
})

serve(eventApi.addRepair, (form, caller) => {
  const room = roomOf(form.room_id)
  const kind = kinds.find(({ id }) => same(id, form.maintain_type))
  // Takes "2024-5-6 09:00~11:00" apart into year, month, day, 09:00 and 11:00. Without a match all
  // parts are undefined, so testing the last one is enough.
  const [, year, month, day, from, to] = form.repairs_appointment_time?.match(/^(\d+)-(\d+)-(\d+) (\S+)~(\S+)$/) ?? []
  if (!room) throw new Refusal('请选择报修位置')
  if (!kind) throw new Refusal('请选择报修类型')
  if (!to) throw new Refusal('请选择预约维修时间')
  if (owesForRoom(caller, room.id)) throw new Refusal('该业主存在未支付订单，请先支付后再代报修')
  // Both ends of the visit share the one date, and dateTimeText brings them into the same form as
  // the other times of an order.
  const at = (time: string) => dateTimeText(parseDate(`${year}-${month}-${day} ${time}:00`))
  ordersIn(caller).push(
    newOrder({
      room,
      kind,
      info: form.repairs_info ?? '',
      photos: form.repairs_picture,
      userName: form.repairs_name || room.owner.name,
      userTel: form.repairs_mobile || room.owner.tel,
      filed: now(),
      visitFrom: at(from),
      visitTo: at(to),
      filedBy: caller.account,
    }),
  )
  notifyAll(caller)
})

// Lists only what the caller filed personally, within the given company.
serve(repairApi.replaceRepair, ({ pageIndex, org_id }, caller) => {
  const orders = newestFirst(ordersIn(caller)).filter(
    ({ filedBy, room }) => filedBy === caller.account && same(projectOf(room.projectId)!.orgId, org_id),
  )
  return pageOf(
    orders.map((order) => proxyRepairOf(order, caller)),
    pageIndex,
  )
})

/**
 * Describes an order to whoever filed it. Names and times come from the first dispatch and are
 * null before there is one, while the working time adds up the whole team.
 */
export function proxyRepairOf(order: Order, visitor: Visitor): ProxyRepair {
  const { room, kind, info, photos, userName, userTel, filed, visitFrom, visitTo, team } = order
  const dispatch = team.at(0)
  return {
    address: projectOf(room.projectId)!.name + addressOf(room),
    user_name: userName,
    user_tel: userTel,
    room_id: room.id,
    subjectName: kind.name,
    repairs_code: codeOf(order),
    repairs_status: statusOf(order),
    money_state: moneyStateOf(order),
    repairs_appointment_start_time: visitFrom,
    repairs_appointment_end_time: visitTo,
    repairs_info: info,
    repairs_picture: photos.length ? JSON.stringify(photos) : null,
    repairs_matters_need_attention: dispatch?.notes ?? null,
    money: moneyOf(order),
    ordersInfo: {
      begin_time: filed,
      create_time: dispatch?.time ?? null,
      user_name: dispatch ? personOf(dispatch.repairer).name : null,
      user_tel: dispatch ? profileOf(visitor, dispatch.repairer).tel : null,
      todoor_time: dispatch?.toDoorTime ?? null,
      sys_user_name: dispatch ? personOf(dispatch.by).name : null,
      operation_time: dispatch?.beginTime ?? null,
      time: allSecondsOf(order),
      picture: dispatch?.photos.join(',') || null,
    },
  }
}

// Badges

countBy('repairTakeOrderCount', (caller, orgId) => ordersToSend(caller, orgId).length)
// Counts across the open orders of the company or project, including finished work for which the
// caller still has to collect.
countBy(
  'repairToBeProcessedCount',
  (caller, orgId) => openOrders(caller, orgId).filter((order) => waitsFor(order, caller.account)).length,
)
