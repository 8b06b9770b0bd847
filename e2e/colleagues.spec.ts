import type { Page } from '@playwright/test'
import type { AnyPageUrl } from '../src/screens/table/page-table'
import { button, colleague, expect, logIn, openScreen, test } from './fixtures'

// Three people sign in one after the other.
test.describe.configure({ timeout: 90_000 })

test('whoever looks at a record sees what a colleague does with it', async ({ page: repairer }) => {
  const open = async (page: Page, list: AnyPageUrl, title: string) => {
    await openScreen(page, list)
    await page.getByRole('article').filter({ hasText: title }).click()
  }
  await logIn(repairer, 'repairer')
  const manager = await colleague(repairer, 'manager')
  const head = await colleague(repairer, 'head')

  const expense = '购买二期地下车库排水泵'
  await open(repairer, 'pages/reimAdmin/reimAdminList?type=1', expense)
  await expect(button(repairer, '撤销申请')).toBeVisible()
  await open(manager, 'pages/reimAdmin/reimApprovalList', expense)
  await button(manager, '同意').click()
  await manager.getByPlaceholder('请说明理由').fill('先修好再说。')
  await button(manager, '同意报销').click()
  await expect(repairer.getByText('先修好再说。')).toBeVisible()
  await expect(button(repairer, '撤销申请')).toBeHidden()

  const claim = '二期 3 号楼顶层水管爆裂'
  await open(head, 'pages/mine/settlement/settlementIndex?flag=1', claim)
  await expect(head.getByText('待审批')).toBeVisible()
  await expect(head.getByText('已通过')).toBeHidden()
  await open(manager, 'pages/mine/settlement/settlementIndex?flag=0', claim)
  await button(manager, '同意理赔').click()
  await expect(manager.getByText('确定同意胡文斌的理赔，赔付9600元吗？')).toBeVisible()
  await button(manager, '确定').click()
  await expect(head.getByText('已通过')).toBeVisible()

  const order = '一期-1号楼-1单元-302'
  for (const page of [repairer, manager]) {
    await open(page, 'pages/repair/index', order)
    await expect(button(page, '接单')).toBeVisible()
  }
  await button(manager, '接单').click()
  await expect(button(repairer, '派单')).toBeVisible()
  await repairer.goBack()
  await button(manager, '取消工单').click()
  await manager.getByPlaceholder('请输入取消原因').fill('重复报修')
  await button(manager, '确定取消工单').click()
  await expect(repairer.getByRole('article').filter({ hasText: order })).toContainText('取消工单')
})
