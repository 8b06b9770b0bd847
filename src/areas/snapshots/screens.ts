export const snapshots = {
  'pages/clap/clapIndex': '随手拍',
  'pages/clap/detalistClap': { title: '', bare: true },
  'pages/clap/floowData': '评论',
  'pages/clap/careComment': '互动消息',
  'pages/clap/floow': '关注',
  'pages/clap/resLIst': '新增随手拍',
  'pages/clap/map': '',
  'pages/clap/addclpa': '处理详情',
}
