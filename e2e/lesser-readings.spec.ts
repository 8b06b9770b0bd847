import { getEmployeeMenuByUserInfo } from '../src/api/noticeApi'
import { getDutyInfo } from '../src/api/shiftApi'
import { getpersonList } from '../src/api/userApi'
import { expect, logIn, loseCalls, openScreen, test } from './fixtures'

const cases = [
  ['pages/facilities/facilitiesIndex', getEmployeeMenuByUserInfo, '儿童游乐区滑梯', '@patrols'],
  ['pages/shift/dutyShiftApply', getDutyInfo, /08:00$/, '@duties'],
  ['pages/reimAdmin/addReim', getpersonList, /^总公司$/, '@staff'],
] as const

for (const [path, lesser, shown, tag] of cases) {
  test(`${path} shows what it has read, though a lesser reading got lost`, { tag }, async ({ page }) => {
    await logIn(page, path.includes('facilities') ? 'manager' : 'caretaker')
    await page.waitForFunction(() => localStorage.getItem('proDeta')) // The phone knows the user's post from the start.
    await loseCalls(page, lesser)
    await openScreen(page, path)
    await expect(page.getByText(shown)).toBeVisible()
  })
}
