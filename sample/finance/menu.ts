import { addToMenu } from '../menu.ts'

addToMenu(
  { id: 14, menuId: 610, text: '车位管理', url: 'pages/parkinglot/parkinglotindex', icon: 'index1/clcwsf' },
  { id: 19, menuId: 1000, text: '财务记账', url: 'pages/deposit/increasedeposit', icon: 'index1/qita' },
  { id: 47, menuId: 1007, text: '押金管理', url: 'pages/deposit/depositindex', icon: 'record/cash' },
  { id: 21, menuId: 1004, text: '现金转存', url: 'pages/cashDump/cashDumpRecord', icon: 'record/cash' },
  {
    id: 23,
    menuId: 1079,
    text: '发票管理',
    url: 'pages/invoice/notInvoice',
    icon: 'index/fapiao-icon',
    parts: ['待开票', '已开票'],
  },
)
