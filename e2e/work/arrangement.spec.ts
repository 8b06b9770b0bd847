import type { Page } from '@playwright/test'
import { addWork, getDetailsData, getDetailsDataList, updateWork, updateWorks } from '../../src/api/arrangementApi'
import { projectName } from '../../src/api/chargeApi'
import { getapproveWithPunishWOrk, getupdateAccepted } from '../../src/api/arrangementApi1'
import type { PagePath } from '../../src/screens/table/page-table'
import {
  button,
  card,
  choosePhotos,
  colleague,
  expect,
  field,
  holdCalls,
  logIn,
  loseAnswer,
  loseCall,
  openScreen,
  photo,
  pick,
  refuseCall,
  test,
} from '../fixtures'

const hub: PagePath = 'pages/arrangement/indexArrangement'

async function handOn(page: Page, department: string, post: string, person: string) {
  await button(page, '请选择').click()
  await button(page, '30').click()
  await button(page, '确认').click()
  await pick(page, '选择部门', department)
  await pick(page, '选择岗位', post)
  await pick(page, '选择人员', person)
  await button(page, '确认改派').click()
}

async function openWork(page: Page, name: string, tab = '我的') {
  await openScreen(page, hub)
  await page.getByRole('tab', { name: tab }).last().click()
  await card(page, name).click()
}

test('work is arranged, accepted, completed with a photo and judged', async ({ page: manager }) => {
  await logIn(manager, 'manager')
  const caretaker = await colleague(manager, 'caretaker')

  await openScreen(manager, 'pages/arrangement/newlyAdd')
  await manager.getByPlaceholder('请输入工作名称').fill('检查天台门锁')
  await manager.getByPlaceholder('请填写工作内容').fill('每栋都要看，坏的登记。')
  await pick(manager, '选择部门', '客服部')
  await expect(manager.getByText('王建军')).toBeVisible() // A lone post and person choose themselves.
  await button(manager, '分').click()
  await button(manager, '时').click()
  await button(manager, '确认').click()
  await button(manager, '确认工作安排').click()
  await expect(manager.getByText('请输入工作地点', { exact: true })).toBeVisible()
  await manager.getByPlaceholder('请输入工作地点').fill('一期各栋')
  await button(manager, '确认工作安排').click()
  await expect(manager.getByText('请输入期间内时间')).toBeVisible()
  await button(manager, '请选择').click()
  await button(manager, '2').click()
  await button(manager, '确认').click()
  await manager.getByRole('button', { name: '点击上传图片' }).click()
  await choosePhotos(manager, photo)
  await refuseCall(manager, addWork)
  // The list of companies and projects, which is read again then, has gained one.
  await manager.route(`**${projectName.path}`, async (route) => {
    const answer = await (await route.fetch()).json()
    answer.data.datalist.unshift({ node_type: 2, node_id: 999, node_name: '新项目', organize_id: 12 })
    await route.fulfill({ json: answer })
  })
  const readAgain = manager.waitForResponse(`**${projectName.path}`)
  await button(manager, '确认工作安排').click()
  await expect(manager.getByText('系统繁忙')).toBeVisible()
  await readAgain
  await expect(manager.getByText('新项目')).toBeHidden()
  await button(manager, '确认工作安排').click()
  await expect(card(manager, '检查天台门锁')).toContainText('待接单')

  await openScreen(caretaker, hub)
  await expect(card(caretaker, '检查天台门锁')).toHaveClass(/urgent/)
  await card(caretaker, '检查天台门锁').click()
  await button(caretaker, '接单').click()
  await expect(card(caretaker, '检查天台门锁')).toContainText('待完成')

  await card(caretaker, '检查天台门锁').click()
  await button(caretaker, '完成').click()
  await caretaker.getByPlaceholder('请说明工作内容').fill('两栋门锁损坏，已登记。')
  await caretaker.getByRole('button', { name: '上传工作图片' }).click()
  await choosePhotos(caretaker, photo)
  await field(caretaker, '工作公示').getByRole('radio', { name: '是' }).click()
  await loseCall(caretaker, updateWork)
  await button(caretaker, '确认工作完成').click()
  await expect(caretaker.getByPlaceholder('请说明工作内容')).toHaveValue('两栋门锁损坏，已登记。')
  await expect(caretaker.getByRole('img', { name: '图片1' }).last()).toBeVisible()
  await expect(button(caretaker, '确认工作完成')).toBeEnabled()
  const sent = caretaker.waitForRequest(`**${updateWork.path}`)
  await button(caretaker, '确认工作完成').click()
  expect((await sent).postDataJSON()).toMatchObject({ operation: 4, work_complete_publicity: 1, record_civilization_type: 0 })

  await openWork(manager, '检查天台门锁', '我安排的')
  await expect(manager.getByText('两栋门锁损坏，已登记。')).toBeVisible()
  await button(manager, '批示').click()
  await manager.getByRole('radio', { name: '未达标' }).click()
  await manager.getByPlaceholder('请输入批示内容').fill('请补上三栋。')
  await button(manager, '批示').click()
  await expect(manager.getByText('请输入处罚原因')).toBeVisible()
  await manager.getByPlaceholder('请说明处罚原因').fill('漏查三栋')
  // What the manager no longer sees isn't said.
  await manager.getByRole('radio', { name: '正常' }).click()
  await refuseCall(manager, getapproveWithPunishWOrk)
  const praised = manager.waitForRequest(`**${getapproveWithPunishWOrk.path}`)
  await button(manager, '批示').click()
  expect((await praised).postDataJSON()).toMatchObject({ punishment: '1', punishment_reason: null })
  await manager.getByRole('radio', { name: '未达标' }).click()
  await button(manager, '批示').click()
  await expect(card(manager, '检查天台门锁')).toContainText('已完成')

  await openWork(caretaker, '检查天台门锁')
  await expect(caretaker.getByText('完成未达标 50元')).toBeVisible()
  await expect(caretaker.getByText('漏查三栋')).toBeVisible()
  await expect(caretaker.getByText('请补上三栋。')).toBeVisible()
})

test('work refused in time goes to somebody else, also where the answers get lost', async ({ page: caretaker }) => {
  await logIn(caretaker, 'caretaker')
  const manager = await colleague(caretaker, 'manager')
  const repairer = await colleague(caretaker, 'repairer')
  const name = '清理楼道杂物'

  await openWork(caretaker, name)
  await button(caretaker, '拒绝').click()
  await caretaker.getByPlaceholder('请输入拒绝原因').fill('今天值班')
  await loseAnswer(caretaker, updateWork)
  await button(caretaker, '确定').click()
  await expect(card(caretaker, name)).toContainText('拒绝任务')

  await openWork(manager, name, '我安排的')
  await expect(manager.getByText('今天值班')).toBeVisible()
  await button(manager, '改派').click()
  await manager.getByRole('radio', { name: '是' }).click()
  const confirm = button(manager, '确认改派')
  await confirm.click()
  await expect(manager.getByText('请输入处罚原因')).toBeVisible()
  await manager.getByRole('radio', { name: '否' }).click()
  await confirm.click()
  await expect(manager.getByText('请输入期间内时间')).toBeVisible()
  await button(manager, '请选择').click()
  await button(manager, '30').click()
  await button(manager, '确认').click()
  await confirm.click()
  await expect(manager.locator('.van-toast').getByText('请选择部门')).toBeVisible()
  await pick(manager, '选择部门', '工程部')
  await pick(manager, '选择岗位', '水电维修工')
  await pick(manager, '选择人员', '李伟')
  await loseAnswer(manager, updateWorks)
  await confirm.click()
  await expect(card(manager, name).first()).toContainText('待接单')
  await expect(card(manager, name)).toHaveCount(2) // the part of each of the two

  await openScreen(repairer, hub)
  await expect(card(repairer, name)).toContainText('待接单')

  await card(manager, name).filter({ hasText: '已改派' }).click()
  await button(manager, '取消').click()
  await manager.getByPlaceholder('请说明取消原因').fill('物业公司统一清理')
  await expect(manager.getByText('取消后请核对新执行人的工作是否也已取消')).toBeVisible()
  await button(manager, '确认取消').click()
  await expect(card(manager, name).filter({ hasText: '已取消' })).toHaveCount(2)
  await openScreen(repairer, hub)
  await expect(card(repairer, name)).toContainText('已取消')
})

test('work that was handed on already can be handed on again, though its state stays', async ({ page }) => {
  await logIn(page, 'manager')
  let handings = 1
  await page.route(`**${getDetailsDataList.path}`, (route) =>
    route.fulfill({ json: { code: 0, data: { datalist: Array(handings).fill({ user_name: '欧阳慕晴', work_state: 5 }) } } }),
  )
  await page.route(`**${updateWorks.path}`, (route) => (handings++, route.abort()))
  await openScreen(page, 'pages/arrangement/hang/upReassignment?pid=2507&work_detail_id=2007&org_id=12&project_id=101')
  await handOn(page, '工程部', '水电维修工', '李伟')
  await expect(page.getByText('操作成功')).toBeVisible()
  expect(handings).toBe(2)
})

test('overdue work is cancelled with a punishment that is fixed', async ({ page: manager }) => {
  await logIn(manager, 'manager')
  const caretaker = await colleague(manager, 'caretaker')
  await openWork(manager, '张贴停水通知', '我安排的')
  await button(manager, '取消').click()
  await expect(manager.getByText('是否处罚')).toHaveCount(0)
  await expect(manager.getByText('确认后将处罚原执行人')).toBeVisible()
  await button(manager, '确认取消').click()
  await expect(manager.getByText('请输入原因')).toBeVisible()
  await manager.getByPlaceholder('请说明取消原因').fill('停水改期')
  await button(manager, '确认取消').click()
  await expect(card(manager, '张贴停水通知')).toContainText('已取消')

  await openWork(caretaker, '张贴停水通知')
  await expect(caretaker.getByText('停水改期')).toBeVisible()
  await expect(caretaker.getByText('工作安排超时处罚')).toBeVisible()
  await openScreen(caretaker, 'pages/staffet/myStaffetList?type=1')
  await expect(card(caretaker, '张贴停水通知')).toContainText('50元')
})

test('finished work is found by its name', async ({ page }) => {
  await logIn(page, 'caretaker')
  await openScreen(page, 'pages/arrangement/upcompleted/index?type=1')
  const search = async (name: string) => {
    await page.getByPlaceholder('请输入名称').fill(name)
    await page.getByText('搜索').click()
  }
  await search('没有这样的工作')
  await expect(page.getByText('暂无数据')).toBeVisible()
  await search('消杀')
  await expect(page.getByRole('article')).toHaveCount(1)
  await card(page, '张贴灭蚊消杀通知').click()
  await expect(page.getByRole('img', { name: /^图片/ })).toHaveCount(2)
})

test('an earlier screen ends work only once the back end agrees', async ({ page }) => {
  await logIn(page, 'caretaker')
  await openScreen(page, 'pages/arrangement/applyed/index')
  await card(page, '核对业主车辆信息').click()
  // The button that confirms comes up under an impatient thumb.
  const { x, y } = (await button(page, '结束').boundingBox())!
  for (let tap = 0; tap < 3; tap++) {
    await page.touchscreen.tap(x + 20, y + 20)
    await page.waitForTimeout(120)
  }
  await page.getByPlaceholder('请说明结束工作原因').fill('业主已自行更新')
  await refuseCall(page, updateWork)
  await button(page, '确定').click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await expect(page.getByPlaceholder('请说明结束工作原因')).toHaveValue('业主已自行更新')
  const letGo = await holdCalls(page, updateWork)
  await button(page, '确定').click()
  await expect(page.getByText('当前工作已结束成功')).toHaveCount(0)
  letGo()
  await expect(card(page, '核对业主车辆信息')).toContainText('拒绝任务')
})

test('the forms change the work that an earlier screen names', async ({ page: manager }) => {
  await logIn(manager, 'manager')
  const caretaker = await colleague(manager, 'caretaker')
  const name = '核对业主车辆信息'
  await openScreen(manager, 'pages/arrangement/completed/indexTow')
  await card(manager, name).click()
  await button(manager, '改派').click()
  await manager.getByRole('radio', { name: '指定时间' }).click()
  await manager.getByRole('radio', { name: '期间内' }).click()
  await handOn(manager, '客服部', '楼栋管家', '王建军')
  await expect(card(manager, name)).toHaveCount(1)

  await openScreen(caretaker, 'pages/arrangement/completed/index')
  await card(caretaker, name).click()
  await expect(caretaker.getByText('改派人')).toBeVisible()
  await button(caretaker, '完成').click()
  await caretaker.getByPlaceholder('请说明工作内容').fill('已补录 6 户。')
  await button(caretaker, '确认工作完成').click()
  await openScreen(caretaker, 'pages/arrangement/upcompleted/index')
  await expect(card(caretaker, name)).toContainText('已完成')
})

test('what the other one has done meanwhile counts', async ({ page: manager }) => {
  await logIn(manager, 'manager')
  const caretaker = await colleague(manager, 'caretaker')

  await openWork(manager, '核对业主车辆信息', '我安排的')
  await expect(button(manager, '取消')).toBeVisible()
  await openWork(caretaker, '核对业主车辆信息')
  await button(caretaker, '拒绝').click()
  await button(caretaker, '确定').click()
  await expect(card(caretaker, '核对业主车辆信息')).toContainText('拒绝任务')
  await button(manager, '取消').click()
  await expect(manager.getByText('是否处罚')).toBeVisible() // A timely refusal leaves the choice.

  await openWork(caretaker, '清理楼道杂物')
  await expect(button(caretaker, '接单')).toBeVisible()
  const letRead = await holdCalls(caretaker, getDetailsData)
  await openWork(manager, '清理楼道杂物', '我安排的')
  await button(manager, '取消').click()
  await manager.getByPlaceholder('请说明取消原因').fill('改由保洁公司清理')
  await button(manager, '确认取消').click()
  await expect(card(manager, '清理楼道杂物')).toContainText('已取消')
  const letGo = await holdCalls(caretaker, getupdateAccepted)
  await button(caretaker, '接单').click()
  await expect(button(caretaker, '拒绝')).toBeDisabled()
  letGo()
  letRead()
  await expect(caretaker.getByText('改由保洁公司清理')).toBeVisible()
  await expect(button(caretaker, '返回上一页')).toBeVisible()
})

test('the earlier screens go on where the answer to a change gets lost', async ({ page: manager }) => {
  await logIn(manager, 'manager')
  const caretaker = await colleague(manager, 'caretaker')

  await openScreen(manager, 'pages/arrangement/hang/indexTow')
  await card(manager, '值守北门施工通道').click()
  await button(manager, '取消任务').click()
  await loseAnswer(manager, updateWork)
  await button(manager, '确定').click()
  await expect(manager.getByText('未完成工作', { exact: true })).toBeVisible()

  const applications = 'pages/arrangement/applyed/index'
  await openScreen(caretaker, applications)
  await card(caretaker, '清理楼道杂物').click()
  await button(caretaker, '拒绝').click()
  await loseAnswer(caretaker, updateWork)
  await button(caretaker, '确定').click()
  await expect(card(caretaker, '清理楼道杂物')).toContainText('拒绝安排')

  await openScreen(caretaker, applications)
  await card(caretaker, '核对业主车辆信息').click()
  await button(caretaker, '修改时间').click()
  let lose = () => {}
  const lost = new Promise<void>((resolve) => (lose = resolve))
  await caretaker.route(`**${updateWork.path}`, async (route) => (await route.fetch(), await lost, route.abort()))
  await button(caretaker, '确认提交').click()
  await caretaker.goBack()
  await expect(caretaker.getByText('正在提交，请稍候')).toBeVisible()
  lose()
  await expect(card(caretaker, '核对业主车辆信息')).toContainText('修改时间')
})
