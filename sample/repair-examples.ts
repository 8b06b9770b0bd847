/*
 * Builds sample parameters for opening pages, keyed by page path, from the records that one
 * repairer sees. Orders and feed are read once at load, and records are mostly picked by their
 * state, so the ids follow the sample data instead of being written down here.
 */
import type { PagePath } from '../src/page-table.ts'
import { people } from './people.ts'
import { proxyRepairOf } from './repair.ts'
import { ordersIn, owesMoney } from './repair-orders.ts'
import type { Caller } from './serve.ts'
import { feedIn } from './snapshot-feed.ts'
import { commentRow, postRow, taskRow } from './snapshots.ts'

// Every world begins with the same records, so that those of this one do for all.
const caller: Caller = { world: 'examples', account: 'repairer', person: people.repairer, uuid: '' }

const orders = ordersIn(caller)
/**
 * The detail and code pages need a finished, unpaid order that isn't free; without one, this
 * destructuring throws at load.
 */
const { id } = orders.find(owesMoney)!

const { posts, comments } = feedIn(caller)
/**
 * Only a post whose task has status 5 will do.
 */
const started = posts.find(({ task }) => task?.status === 5)!
const task = taskRow(started, started.task!, caller)

export const repairExamples = {
  'pages/repair/stayReceiving': { type: 'null', id: orders[0].id, costType: '' },
  'pages/repair/repairDetail': { type: 3, id, costType: '待支付' },
  'pages/repair/codeRepair': { id },
  'pages/repair/replaceRepairDetail': { item: proxyRepairOf(orders.find(({ filedBy, paid }) => filedBy && paid)!) },
  'pages/withyou/eddData': { id: task.record_id, project_id: started.projectId },
  'pages/withyou/deal': { item: task },
  'pages/withyou/principal': { item: taskRow(comments[0].post, comments[0].post.task!, caller) },
  'pages/withyou/focus': { item: commentRow(comments[0], caller) },
  'pages/withyou/item': { item: postRow(comments[0].post, caller) },
} satisfies Partial<Record<PagePath, object>>
