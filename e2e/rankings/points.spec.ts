/*
 * Checks that the points for finished tasks are credited once, even where the answer to the claim
 * is lost. The first test notes the figure in the manager's ranking and the user's own balance,
 * claims the reward, and expects both to have grown by 10. The second repeats the lost claim by
 * hand and expects to hear that it was already granted.
 */
import type { Page } from '@playwright/test'
import { claimReward } from '../../src/api/performanceApi'
import { button, call, card, colleague, expect, logIn, loseAnswer, sessionOf, test } from '../fixtures'
import { open } from './pieces'

/**
 * Leaves the page where it began: two steps back undo the two screens it opened, so it can run
 * before and after the claim.
 */
async function pointsInRanking(page: Page): Promise<number> {
  await open(page, '物业排名')
  await page.getByRole('tab', { name: '内部排名' }).click()
  await page.getByText('阳光花园个人积分排名').click()
  const text = await page.locator('.ranking-row').filter({ hasText: '王建军' }).locator('.value').innerText()
  await page.goBack()
  await page.goBack()
  return Number(text)
}

test('finished tasks earn points once, which the manager sees in the ranking', async ({ page }) => {
  await logIn(page)
  const manager = await colleague(page, 'manager')
  const before = await pointsInRanking(manager)
  await page.getByRole('tab', { name: '我的' }).click()
  const name = page.getByRole('heading', { name: '王建军' })
  // Waits for a digit first, because innerText below reads once and doesn't retry.
  await expect(name).toContainText(/\d/)
  // Strips whatever isn't a digit, so （120）分 after the name gives 120.
  const balance = Number((await name.innerText()).replace(/\D/g, ''))

  await open(page, '任务奖励', '今日任务')
  const claim = button(page, '领取积分')
  await expect(card(page, '完成4项工作')).toContainText('待完成')
  await expect(claim).toHaveCount(1)
  await claim.click()
  await expect(page.getByText('领取成功，+10积分')).toBeVisible()
  await expect(card(page, '完成1项工作')).toBeHidden()
  expect(await pointsInRanking(manager)).toBe(before + 10)
  await page.goBack()
  await page.goBack()
  await expect(name).toContainText(`（${balance + 10}）分`)
})

test('after a lost answer the list tells whether the points have come', async ({ page }) => {
  await logIn(page)
  await open(page, '任务奖励', '今日任务')
  // Must listen before the click, or the request could pass unnoticed; its body is sent again
  // further down.
  const claimed = page.waitForRequest(`**${claimReward.path}`)
  await loseAnswer(page, claimReward)
  await button(page, '领取积分').click()
  await expect(card(page, '完成1项工作')).toBeHidden()
  await expect(card(page, '完成4项工作')).toBeVisible()
  const again = await call(page, claimReward, (await claimed).postDataJSON(), await sessionOf(page, 'caretaker'))
  expect(again.msg).toBe('该任务的积分已领取')
})
