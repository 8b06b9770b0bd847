import type { Question } from '../../api/answerApi.ts'
import type { MeetingRow, MeetingSignIn } from '../../api/meetingApi.ts'
import type { Id } from '../../api/types.ts'
import { screen } from '../../screens/table/screen.ts'
import type { HandedNotice } from './notices.ts'
import type { PickedRange } from './range.ts'

/** What the grid of a running meeting hands on to all of its screens */
interface InMeeting {
  id: Id
  ple_id?: Id
  user_id?: Id
}

export const notices = {
  'pages/notice/index': screen<{ tabType?: 4 }>({ title: '我的通知', button: 'search' }),
  'pages/notice/noticeDetail': screen<{ id: Id; item?: HandedNotice }>('通知详情'),
  'pages/notice/platformnoticeDetail': screen<{ item: HandedNotice }>('通知详情'),
  'pages/notice/search': screen('搜索'),
  'pages/notice/release': screen<{ id?: Id }>('发布通知公告'),
  'pages/notice/noticeRange': screen<{ item?: PickedRange }>('通知范围'),
  'pages/answer/indexAnswer': screen<{ tabType?: 1 }>('标准答案'),
  'pages/answer/detailsAnswer': screen<{ item: Question }>('标准答案详情'),
  'pages/answer/waitAnswer': screen<{ item: Question }>('我的提问详情'),
  'pages/answer/Answer': screen<{ id?: Id }>('回答'),
  'pages/answer/increaseAnswer': screen('增加提问'),
  'pages/answer/xuanZeHuiDa': screen('选择人员'),
  'pages/answer/choiceAnswer': screen('选择回答人'),
  'pages/answer/transferAnswer': screen<{ id: Id }>('选择转达问题人员'),
  'pages/answer/answerDeta': screen<{ item: Question }>('待我回答详情'),
  'pages/meeting/indexMeeting': screen('会议管理'),
  'pages/meeting/detalMeeting': screen<{ id: Id; item?: MeetingRow }>('会议详情'),
  'pages/meeting/theMeeting': screen<InMeeting>('会议中'),
  'pages/meeting/summary/indexSummary': screen<InMeeting>('会议纪要'),
  'pages/meeting/summary/increaseSummary': screen<{ id: Id; yeMiantype?: 1 | 2 }>('增加纪要'),
  'pages/meeting/decision/indexDecision': screen<InMeeting>('会议决定'),
  'pages/meeting/decision/opinionDecision': screen<{ id: Id }>('我有意见'),
  'pages/meeting/setup/indexSetup': screen<{ id: Id }>('会议设置'),
  'pages/meeting/setup/externalSetup': screen('增加外部参会人员'),
  'pages/meeting/personnel/indexPersonnel': screen<InMeeting>('会议人员'),
  'pages/meeting/huiyiquxiao/huiyiquxiao': screen<InMeeting>('会议取消'),
  'pages/meeting/huiyiquxiao/indexhuiyixq': screen('会议取消详情'),
  'pages/meeting/personnel/huiyipersonne': screen<{ item: MeetingSignIn; id: Id }>('会议人员签到'),
  'pages/meeting/meetingPhoto': screen<InMeeting & { name?: string }>('会议照片'),
  'pages/meeting/establish': screen<{ id: Id }>('创建会议'),
  'pages/meeting/invitation': screen('邀请参会人员'),
}
