import type { Id } from '../../api/types.ts'
import { screen } from '../../screens/table/screen.ts'

/** Which tasks a list shows: of the user or of their project, in which time */
export interface TaskListQuery {
  belongType: 'personal' | 'project'
  pageTitle: string
  dateType: 'day' | 'week' | 'month'
}

export const rankings = {
  'pages/mine/ranking/index': screen('物业排名'),
  'pages/mine/ranking/rankingList': screen<{ rankingType: number; projectId: Id; projectName: string }>('排名列表'),
  'pages/mine/performanceManagement/index': screen('绩效管理'),
  'pages/mine/performanceManagement/personalPerformance': screen('个人绩效'),
  'pages/mine/performanceManagement/allPerformance': screen('全部绩效'),
  'pages/mine/performanceManagement/teamPerformance': screen('团队绩效'),
  'pages/mine/performanceManagement/managerPerformance': screen('经理绩效'),
  'pages/mine/performanceManagement/chargeBonusStat': screen(''),
  'pages/mine/performanceManagement/allChargeBonusStat': screen('全部收费奖励统计'),
  'pages/mine/taskRewards/index': screen('任务奖励'),
  'pages/mine/taskRewards/taskList': screen<TaskListQuery>('任务列表'),
  'pages/mine/taskRewards/taskPointsExplanation': screen('积分说明'),
}
