import { openWith, viewer } from '../examples.ts'
import { commentRow, postRow, taskRow } from '../snapshots/rows.ts'
import { feedIn } from '../snapshots/store.ts'
import { proxyRepairOf } from './answers.ts'
import { detailOf, ordersIn, owesMoney } from './store.ts'

const caller = viewer('repairer')
const orders = ordersIn(caller)
const unpaid = detailOf(orders.find(owesMoney)!, caller)
const { id, repairsCode, money, address, userName } = unpaid.repairsUser

const { posts, comments } = feedIn(caller)
const started = posts.find(({ task }) => task?.status === 5)!
const task = taskRow(started, started.task!, caller)

openWith({
  'pages/repair/stayReceiving': { id: orders[0].id, costType: '' },
  'pages/repair/repairDetail': { type: 3, id, costType: '待支付' },
  'pages/repair/codeRepair': {
    ment: { id: repairsCode, totalMon: money, user_id: caller.person.id, pro_id: unpaid.proId },
    details: { address, userName, time: unpaid.all_time, every_minute: unpaid.every_minute, repairsId: id, id },
  },
  'pages/repair/replaceRepairDetail': {
    item: proxyRepairOf(
      orders.find(({ filedBy, paid }) => filedBy && paid)!,
      caller,
    ),
  },
  'pages/withyou/eddData': { item: task },
  'pages/withyou/deal': { item: task },
  'pages/withyou/principal': { item: taskRow(comments[0].post, comments[0].post.task!, caller) },
  'pages/withyou/focus': { item: commentRow(comments[0], caller) },
  'pages/withyou/item': { item: postRow(comments[0].post, caller) },
})
