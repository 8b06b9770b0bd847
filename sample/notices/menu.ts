/*
 * Adds four entries to the menu as soon as it is loaded, all in one addToMenu call; two of them
 * also carry named parts.
 */
import { addToMenu } from '../menu.ts'

addToMenu(
  { id: 11, menuId: 559, text: '我的通知', url: 'pages/notice/index', icon: 'index3/mynotice', parts: ['通知公告', '平台通知'] },
  { id: 95, menuId: 999, text: '发布通知', url: 'pages/notice/release', icon: 'index1/notice' },
  { id: 24, menuId: 847, text: '会议管理', url: 'pages/meeting/indexMeeting', icon: 'record/meeting' },
  {
    id: 20,
    menuId: 645,
    text: '标准答案',
    url: 'pages/answer/indexAnswer',
    icon: 'index1/zjtw',
    parts: ['答案库', '我的提问', '我的回答'],
  },
)
