import { openWith } from '../examples.ts'

openWith({
  'pages/apply/applyDetail': { id: 3001 },
  'pages/apply/buka3': { approvalrecord_id: 3002 },
  'pages/apply/quitDetail': { id: 5001 },
  'pages/approval/dataliDaishenpi': { approvalrecord_id: 3001, source: 2 },
  'pages/approval/indexApproval': { flag: 1 },
  'pages/attendance/daka/result': { type: 1, time: '07:52:18', status: 0 },
  'pages/attendance/quit/quitDetail': { id: 5003, type: 1 },
})
