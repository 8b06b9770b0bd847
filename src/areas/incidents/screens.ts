export const incidents = {
  'pages/complaint/complaintindex': '检举揭发',
  'pages/complaint/complaintList': '投诉列表',
  'pages/complaint/continue': '被投诉人',
  'pages/complaint/detailcomplaint': '详情',
  'pages/event/eventReport': '事件报告',
  'pages/event/eventDetail': '事件报告详情',
  'pages/event/InstructionsList': '事件报告批示',
  'pages/event/newEvent': '新增事件报告',
  'pages/litigation/index': '诉讼管理',
  'pages/litigation/detail': '诉讼详情',
}
