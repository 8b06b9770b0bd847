/** Tasks that earn points */
import { performanceApi } from '../../src/api/index.ts'
import { openWith } from '../examples.ts'
import { serve } from '../serve.ts'
import { currentCompany } from '../shell/store.ts'
import { claim, tasksFor } from './store.ts'

serve(performanceApi.getTaskList, ({ belongType }, caller) => {
  // The names on the left rely on the order of the periods on the right.
  const [dailyTasks, weeklyTasks, monthlyTasks] = (['day', 'week', 'month'] as const).map((period) =>
    tasksFor(caller, caller.account, currentCompany(caller), belongType, period),
  )
  return { dailyTasks, weeklyTasks, monthlyTasks }
})
// The id becomes text because claim compares it strictly with ids that are joined texts. A task
// already claimed or not finished is refused there.
serve(performanceApi.claimReward, ({ progressId }, caller) => ({
  rewardPoints: claim(caller, caller.account, currentCompany(caller), String(progressId)),
}))

openWith({ 'pages/mine/taskRewards/taskList': { belongType: 'personal', pageTitle: '今日任务列表', dateType: 'day' } })
