/*
 * Gives pages of the repair and withyou sections the parameters to open with, taken from what the
 * sample repairer sees. Records are mostly found by state, so the sample data must keep one of
 * each kind.
 */
import { openWith, viewer } from '../examples.ts'
import { commentRow, postRow, taskRow } from '../snapshots/rows.ts'
import { feedIn } from '../snapshots/store.ts'
import { proxyRepairOf } from './answers.ts'
import { ordersIn, owesMoney } from './store.ts'

const caller = viewer('repairer')
const orders = ordersIn(caller)
/**
 * Needs a finished, unpaid order that isn't free, or loading fails here.
 */
const { id } = orders.find(owesMoney)!

const { posts, comments } = feedIn(caller)
/**
 * The task must have status 5.
 */
const started = posts.find(({ task }) => task?.status === 5)!
const task = taskRow(started, started.task!, caller)

openWith({
  'pages/repair/stayReceiving': { id: orders[0].id, costType: '' },
  'pages/repair/repairDetail': { type: 3, id, costType: '待支付' },
  'pages/repair/codeRepair': { id },
  'pages/repair/replaceRepairDetail': {
    item: proxyRepairOf(
      orders.find(({ filedBy, paid }) => filedBy && paid)!,
      caller,
    ),
  },
  'pages/withyou/eddData': { id: task.record_id, project_id: started.projectId },
  'pages/withyou/deal': { item: task },
  'pages/withyou/principal': { item: taskRow(comments[0].post, comments[0].post.task!, caller) },
  'pages/withyou/focus': { item: commentRow(comments[0], caller) },
  'pages/withyou/item': { item: postRow(comments[0].post, caller) },
})
