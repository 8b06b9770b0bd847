import { openWith, viewer } from '../examples.ts'
import { rowOf } from './patrols.ts'
import { roundsIn, stateOf } from './rounds.ts'

const caller = viewer('head')
const rounds = roundsIn(caller)
const rowIn = (state: number) =>
  rowOf(
    rounds.find((round) => stateOf(round) === state)!,
    caller,
  )

const done = rowOf(
  rounds.find(({ points }) => points.some(({ problems }) => problems.length))!,
  caller,
)
const point = done.clockInList!.find(({ problem }) => problem)!
const { sort, lng, lat } = point
const reached = {
  index: sort - 1,
  len: done.clockInList!.length,
  pro_id: done.pro_id,
  itemData: { ...point, title: `巡逻点${sort}`, longitude2: Number(lng), latitude2: Number(lat) },
}

openWith({
  'pages/patrol/certificatePatrol': { item: { item: rowIn(0) } },
  'pages/patrol/patrolMap': { item: { item: rowIn(1) } },
  'pages/patrol/handleproblems': { item: reached },
  'pages/patrol/patrolRecord': { item: reached },
  'pages/patrol/patrolDetail': { item: { item: done } },
  'pages/patrol/detailPatol': { item: point, index: sort },
  'pages/patrol/patrolHistoryIndex': { item: done },
})
