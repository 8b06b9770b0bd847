/*
 * Adds five entries to the menu when it is loaded, each with two ids, a label, the address of a
 * page and an icon; two also list labels in parts.
 */
import { addToMenu } from '../menu.ts'

addToMenu(
  { id: 31, menuId: 946, text: '用章记录', url: 'pages/using/usingIndex?type=1', icon: 'index/people' },
  { id: 25, menuId: 716, text: '规章制度', url: 'pages/regulations/index', icon: 'record/regulation', parts: ['岗位职责'] },
  {
    id: 26,
    menuId: 411,
    text: '资料管理',
    url: 'pages/data/dataindex',
    icon: 'record/document',
    parts: ['应急预案', '范本', '函件'],
  },
  { id: 35, menuId: 421, text: '合同管理', url: 'pages/data/contractindex?text=合同管理', icon: 'record/contract' },
  { id: 36, menuId: 961, text: '判决书', url: 'pages/data/judgment', icon: 'record/lawsuit' },
)
