import { beforeEach, expect, test, vi } from 'vitest'
import { drawWatermark, type WatermarkLook } from './watermark-drawing'
import { buildDefaultWatermarkTexts, getWatermarkSections } from './watermark-texts'

/**
 * vitest moves vi.mock above the imports, so what its factory uses must be hoisted as well.
 */
const session = vi.hoisted(() => ({ userData: { value: {} }, orgDeta: { value: {} } }))
vi.mock('../session', () => session)

// Tests put other values into the shared session, so each starts from these again.
beforeEach(() => {
  session.userData.value = { userName: '王建军', orgName: '旧公司', detailedAddress: '新华街 66 号' }
  session.orgDeta.value = { orgName: '绿源物业', orgAddress: '滨河路 18 号' }
})

/**
 * Months count from 0, so 2 is March. The single digits show that the time is padded and the date
 * is not.
 */
const sunday = new Date(2024, 2, 3, 0, 5, 9)

test('a watermark names shooter, time, date and place, as far as they are known', () => {
  const [shooter, time, date, place] = ['拍摄人：绿源物业 王建军', '00:05:09', '2024-3-3 星期日', '地址：新华街 66 号']
  expect(buildDefaultWatermarkTexts(sunday)).toEqual([shooter, time, date, place])
  expect(buildDefaultWatermarkTexts(sunday, '阳光花园 3 幢')).toEqual([shooter, time, date, '地址：阳光花园 3 幢'])
  session.userData.value = { nickName: '小王' }
  expect(buildDefaultWatermarkTexts(sunday)).toEqual(['拍摄人：绿源物业 小王', time, date, '地址：滨河路 18 号'])
  session.userData.value = session.orgDeta.value = {}
  expect(buildDefaultWatermarkTexts(sunday)).toEqual([time, date])
})

// Two times show that the last one wins, and 8:00:00 stays with the rest because its hour has one
// digit.
test('lines of a screen are sorted into time, date and the rest', () => {
  const lines = [
    '来源：相册',
    '08:00:00',
    '拍摄人：王建军',
    '09:30:00',
    '水电维修工',
    '',
    '2024-3-3 星期日',
    '地址：滨河路',
    '8:00:00',
  ]
  expect(getWatermarkSections(lines)).toEqual({
    time: '09:30:00',
    date: '2024-3-3 星期日',
    info: ['拍摄人：王建军 水电维修工', '地址：滨河路', '8:00:00'],
  })
  expect(getWatermarkSections(['拍摄人：王建军', '地址：滨河路']).info).toEqual(['拍摄人：王建军', '地址：滨河路'])
})

/** Draws on a photo of 1280 × 960 where every character is as wide as its font is high. */
function draw(info: string[], look: WatermarkLook = {}) {
  const drawn: unknown[] = []
  const context = {
    canvas: { width: 1280, height: 960 },
    font: '',
    // Reads the size from the front of the font, so 53px gives 53 per character. Measuring before
    // the font is set would give NaN.
    measureText: (text: string) => ({ width: text.length * parseInt(context.font) }),
    strokeText() {},
    fillText: (text: string, x: number, y: number) => drawn.push([text, parseInt(context.font), x, y]),
    fillRect: (...box: number[]) => drawn.push(box),
    drawImage: (_: unknown, ...box: number[]) => drawn.push(['logo', ...box]),
  }
  const sections = { time: '00:05:09', date: '2024-3-3 星期日', info }
  drawWatermark(context as unknown as CanvasRenderingContext2D, {} as HTMLImageElement, sections, look)
  return drawn
}

test('time and date stand on a box above the other lines, the brand at the top right', () => {
  // The box is 8 × 53 + 2 × 22 = 468 wide and 74 + 39 + 2 × 14 = 141 high. With notes of 104 below
  // it and a margin of 12, it starts at 960 - 245 - 12 = 703.
  expect(draw(['拍摄人：王建军', '地址：滨河路'])).toEqual([
    [32, 703, 468, 141],
    ['00:05:09', 53, 54, 772],
    ['2024-3-3 星期日', 28, 54, 820],
    ['拍摄人：王建军', 25, 32, 887],
    ['地址：滨河路', 25, 32, 925],
    ['logo', 1024, 22, 36, 36],
    ['Tavelin员工', 20, 1068, 47],
  ])
})

test('long lines break before the edge of the photo, wherever the block stands', () => {
  const address = '地址：' + '长'.repeat(60)
  // The last one isn't in the table of positions, and so tests the fallback.
  for (const position of ['bottom-left', 'top', 'left', 'right', 'center', 'bottom']) {
    // Only the notes are written at size 25, so this picks them out from the stamp and the brand.
    const rows = draw([address], { position }).filter((row) => (row as unknown[])[1] === 25) as [string, number, number, number][]
    // Joined again, the rows must give the whole address, so that no character is lost or doubled
    // at a break.
    expect(rows.map(([text]) => text).join('')).toBe(address)
    for (const [text, , x] of rows) expect(x + text.length * 25, position).toBeLessThanOrEqual(1280)
  }
})
