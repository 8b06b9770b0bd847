import { openWith } from '../examples.ts'

openWith({
  'pages/notice/noticeDetail': { id: 7009 },
  'pages/notice/platformnoticeDetail': { item: { id: 7001, notice_type: 1, current: 1, revocation: true, cancellation: true } },
})
