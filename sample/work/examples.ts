/*
 * Gives the screens about work the parameters they are opened with, by the path of the page. The
 * ids have to match the sample works of the store, or a screen finds nothing to show.
 */
import { openWith } from '../examples.ts'

/**
 * The store sets each sample pid to the id plus 500, so 2008 goes with 2508.
 */
const work = { pid: 2508, work_detail_id: 2008 }
openWith({
  'pages/arrangement/detailArrangement': { ...work, current: 1 },
  'pages/arrangement/completed/complete': work,
  'pages/arrangement/cancellation': { ...work, itIsPunish1: 'true', punishment: '0', punishment_reason: '逾期未办' },
  'pages/arrangement/hang/upReassignment': {
    ...work,
    org_id: 12,
    project_id: 101,
    itIsPunish1: 'true',
    punishment: '0',
    name: '准备业主大会材料',
  },
  'pages/arrangement/examineAndApprove': { ...work, punishment_reason: '漏查三栋' },
  'pages/arrangement/applyed/detaliApplyed': { id: 2008 },
  'pages/arrangement/completed/modifyCompleted': { id: 2008 },
  'pages/arrangement/completed/besCompleted': { id: 2008 },
  'pages/arrangement/completed/detailcompleted': { id: 2008 },
  'pages/arrangement/hang/detaliHang': { id: 2008, type: 2 },
  'pages/arrangement/upcompleted/detailupcompleted': { id: 2006 },
  'pages/mine/waitThingDetail': work,
})
