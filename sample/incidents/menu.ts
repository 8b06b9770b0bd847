/*
 * Gives the menu its entries for lawsuits, incident reports and complaints, each with a page and
 * an icon.
 */
import { addToMenu } from '../menu.ts'

addToMenu(
  { id: 93, menuId: 960, text: '诉讼管理', url: 'pages/litigation/index', icon: 'record/lawsuit' },
  { id: 27, menuId: 829, text: '事件报告', url: 'pages/event/eventReport', icon: 'record/incident' },
  { id: 32, menuId: 835, text: '检举揭发', url: 'pages/complaint/complaintList', icon: 'record/complaint' },
)
