/*
 * Gives pages about meetings and notices the parameters they open with as examples.
 */
import { openWith } from '../examples.ts'

/**
 * The running meeting stands first in meetings.ts, where numbering starts at 7101. The name given
 * to the photo page is its title.
 */
const id = 7101
openWith({
  'pages/meeting/theMeeting': { id },
  'pages/meeting/summary/indexSummary': { id },
  'pages/meeting/summary/increaseSummary': { id, yeMiantype: 2 },
  'pages/meeting/decision/indexDecision': { id },
  'pages/meeting/decision/opinionDecision': { id },
  'pages/meeting/setup/indexSetup': { id },
  'pages/meeting/personnel/indexPersonnel': { id },
  'pages/meeting/huiyiquxiao/huiyiquxiao': { id },
  'pages/meeting/establish': { id },
  'pages/meeting/detalMeeting': { id },
  'pages/meeting/meetingPhoto': { id, name: '阳光花园安全例会' },
  'pages/notice/noticeDetail': { id: 7009 },
  'pages/notice/platformnoticeDetail': { item: { id: 7001, notice_type: 1, current: 1, revocation: true, cancellation: true } },
})
