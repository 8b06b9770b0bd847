import { addComp, getEmployeeInfo, updateComp } from '../../src/api/compApi'
import {
  button,
  card,
  choosePhotos,
  colleague,
  expect,
  logIn,
  loseAnswer,
  openScreen,
  photo,
  refuseCall,
  test,
} from '../fixtures'

test('a complaint names two colleagues, and nobody but the complainant finds it', async ({ page }) => {
  await logIn(page)
  await page.getByRole('tab', { name: '我的' }).click()
  await page.getByText('检举揭发').click()
  await button(page, '检举揭发').click()
  const accuse = async (name: string) => {
    await button(page, '添加被投诉人').click()
    const colleague = page.locator('.person-row').filter({ hasText: name, visible: true })
    await colleague.click({ position: { x: 20, y: 20 } })
  }
  for (const name of ['李伟', '孙海涛', '李伟', '陈静']) await accuse(name)
  await expect(button(page, '移除李伟')).toHaveCount(1)
  await button(page, '移除陈静').click()
  await page.getByPlaceholder('请说明原因').fill('私下出售小区的旧灯具。')
  const file = button(page, '确定检举揭发')
  await file.click()
  await expect(page.getByText('请至少上传一张图片')).toBeVisible()
  await page.getByRole('button', { name: '点击上传证据图片' }).click()
  await choosePhotos(page, photo)
  await expect(page.getByAltText('图片1')).toBeVisible()

  // Without knowing who complains, nothing goes out.
  const sent: unknown[] = []
  page.on('request', (request) => request.url().includes(addComp.path) && sent.push(request.postDataJSON()))
  for (const endpoint of [getEmployeeInfo, addComp]) {
    await refuseCall(page, endpoint)
    await file.click()
    await expect(page.getByText('系统繁忙')).toBeVisible()
    await expect(page.getByPlaceholder('请说明原因')).toHaveValue('私下出售小区的旧灯具。')
    await expect(button(page, '移除孙海涛')).toBeVisible()
    await expect(page.getByText('系统繁忙')).toBeHidden()
  }
  await file.click()
  await expect(page.getByText('投诉增加成功！')).toBeVisible()
  await expect(page.getByText('请在下方选择被检举的员工')).toBeVisible()
  await expect(page.getByPlaceholder('请说明原因')).toHaveValue('')
  expect(sent).toHaveLength(2)
  expect(sent[1]).toMatchObject({ comp_init_id: 100112, comp_type: 1, comp_cover: '100212,100612' })
  await page.goBack()
  await expect(card(page, '对李伟、孙海涛检举揭发')).toContainText('待处理')

  const accused = await colleague(page, 'repairer')
  await openScreen(accused, 'pages/complaint/complaintList')
  await expect(accused.getByText('暂无投诉数据')).toBeVisible()
})

test('a complainant says once what they think of the answer', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/complaint/complaintList')
  await card(page, '对孙海涛检举揭发').click()
  await expect(page.getByText('二级处理人：郑立新')).toBeVisible()
  await page.getByPlaceholder('请说明原因').fill('夜班仍然没有人接电话。')
  await refuseCall(page, updateComp)
  await button(page, '不满意').click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await expect(page.getByPlaceholder('请说明原因')).toHaveValue('夜班仍然没有人接电话。')
  await loseAnswer(page, updateComp)
  await button(page, '不满意').click()
  await expect(page.getByText('处理成功！')).toBeVisible()
  await expect(page.getByText('夜班仍然没有人接电话。')).toBeVisible()
  await expect(button(page, '不满意')).toBeHidden()
  await expect(button(page, '返回上一页')).toBeVisible()
})
