import { openWith } from '../examples.ts'

openWith({
  'pages/meeting/detalMeeting': { id: 7101 },
  'pages/meeting/meetingPhoto': { id: 7101, name: '阳光花园安全例会' },
  'pages/notice/noticeDetail': { id: 7009 },
  'pages/notice/platformnoticeDetail': { item: { id: 7001, notice_type: 1, current: 1, revocation: true, cancellation: true } },
})
