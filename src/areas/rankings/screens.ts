export const rankings = {
  'pages/mine/ranking/index': '物业排名',
  'pages/mine/ranking/rankingList': '排名列表',
  'pages/mine/performanceManagement/index': '绩效管理',
  'pages/mine/performanceManagement/personalPerformance': '个人绩效',
  'pages/mine/performanceManagement/allPerformance': '全部绩效',
  'pages/mine/performanceManagement/teamPerformance': '团队绩效',
  'pages/mine/performanceManagement/managerPerformance': '经理绩效',
  'pages/mine/performanceManagement/chargeBonusStat': '',
  'pages/mine/performanceManagement/allChargeBonusStat': '全部收费奖励统计',
  'pages/mine/taskRewards/index': '任务奖励',
  'pages/mine/taskRewards/taskList': '任务列表',
  'pages/mine/taskRewards/taskPointsExplanation': '积分说明',
}
