/*
 * Ties the paths of general screens to what `screen` makes of a title or of options; a type
 * argument describes the data that belongs to a path.
 */
import { screen } from '../../screens/table/screen.ts'

export const shell = {
  'pages/index/downApp': screen({ title: '', bare: true }),
  'pages/index/moreindex': screen<{ type: number }>({ title: '', bare: true }),
  'pages/login/forget': screen('忘记密码'),
  'components/modal': screen(''),
  'pages/test': screen('测试'),
  'pages/dic/index': screen('新增通讯录'),
  'pages/service/service': screen('用户协议'),
  'pages/service/policy': screen('隐私政策'),
  'pages/commPdfFile': screen(''),
  'pages/webview/pdfWebview': screen<{ url: string }>(''),
}
