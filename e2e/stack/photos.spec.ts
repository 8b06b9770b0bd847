import { expect, test, type Locator, type Page } from '@playwright/test'

test.use({ permissions: ['geolocation'], geolocation: { longitude: 111.67, latitude: 40.82 } })

test.beforeEach(async ({ page }) => {
  await page.goto('/')
  await page.getByRole('heading').waitFor()
  await page.evaluate(() => window.way.navigateTo('pages/apply/buka2'))
})

/** A photo of one dark colour, as large as those of a phone's camera. */
async function photo(page: Page, width = 4000, height = 3000) {
  const content = await page.evaluate(
    async ([width, height]) => {
      const canvas = Object.assign(document.createElement('canvas'), { width, height })
      canvas.getContext('2d')!.fillStyle = '#246'
      canvas.getContext('2d')!.fillRect(0, 0, width!, height!)
      return canvas.toDataURL('image/jpeg')
    },
    [width, height],
  )
  return { name: 'photo.jpg', mimeType: 'image/jpeg', buffer: Buffer.from(content.split(',')[1]!, 'base64') }
}

async function add(entry: Locator, source: '拍照' | '从相册选择', ...photos: Awaited<ReturnType<typeof photo>>[]) {
  const page = entry.page()
  await entry.click()
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: source }).click()
  await (await chooser).setFiles(photos)
}

/** The size of an uploaded picture, and how much of its left lower and right upper corner is written in white. */
const inspect = (picture: Locator) =>
  picture.evaluate(async (img: HTMLImageElement) => {
    await img.decode()
    const { naturalWidth: width, naturalHeight: height } = img
    const context = Object.assign(document.createElement('canvas'), { width, height }).getContext('2d')!
    context.drawImage(img, 0, 0)
    const whiteIn = (x: number, y: number) => {
      const { data } = context.getImageData(x, y, 300, 250)
      return data.filter((value, index) => index % 4 === 0 && value > 200).length
    }
    return { width, height, stamp: whiteIn(0, height - 250), brand: whiteIn(width - 300, 0) }
  })

test('a photo of the camera gets its watermark, one of the album does not', async ({ page }) => {
  test.slow()
  const entry = page.getByRole('button', { name: '上传维修后照片' })
  const pictures = page.getByAltText(/图片/)
  const lookedUp: unknown[] = []
  await page.route('https://*/geocoder?*', (route) => {
    lookedUp.push(JSON.parse(new URL(route.request().url()).searchParams.get('postStr')!))
    return route.fulfill({ json: { status: '0', result: { formatted_address: '阳光花园 3 幢' } } })
  })
  await add(entry, '拍照', await photo(page))
  const taken = await inspect(pictures)
  expect(lookedUp).toEqual([{ lon: 111.67, lat: 40.82, ver: 1 }])
  expect(taken).toMatchObject({ width: 1280, height: 960 })
  expect(taken.stamp).toBeGreaterThan(2000)
  expect(taken.brand).toBeGreaterThan(300)

  const small = await photo(page, 800, 600)
  await add(entry, '从相册选择', small, small, small)
  await expect(pictures).toHaveCount(3)
  await expect(entry).toBeHidden()
  expect(await inspect(pictures.last())).toEqual({ width: 800, height: 600, stamp: 0, brand: 0 })

  await page.getByRole('button', { name: '删除' }).first().dblclick()
  await expect(pictures).toHaveCount(2)
  await expect(entry).toBeVisible()
  expect(await inspect(pictures.first())).toMatchObject({ width: 800 })
})

test('a photo that is sent again later still says when and where it was taken', async ({ page, context }) => {
  const looked: number[] = []
  await page.route('https://*/geocoder?*', (route) => {
    looked.push(JSON.parse(new URL(route.request().url()).searchParams.get('postStr')!).lat)
    return looked.length === 1 ? route.abort() : route.fulfill({ json: { status: '0', result: { address: '阳光花园 3 幢' } } })
  })
  await page.route('**/base64_to_image_url', (route) => route.abort(), { times: 1 })
  const drawn = await page.evaluateHandle(() => {
    const texts: string[] = []
    const { fillText } = CanvasRenderingContext2D.prototype
    CanvasRenderingContext2D.prototype.fillText = function (text, x, y) {
      texts.push(text)
      fillText.call(this, text, x, y)
    }
    return texts
  })
  await add(page.getByRole('button', { name: '上传维修后照片' }), '拍照', await photo(page, 800, 600))
  const retry = page.getByRole('button', { name: '重试' })
  await expect(retry).toBeVisible()
  await context.setGeolocation({ longitude: 111.67, latitude: 41 })
  await page.waitForTimeout(1000)
  await retry.click()
  await expect(page.getByAltText('图片1')).toBeVisible()
  const [first, second, ...more] = (await drawn.jsonValue()).filter((text) => /^\d+:\d+:\d+$/.test(text))
  expect(first).toBeTruthy()
  expect([second, ...more]).toEqual([first])
  expect(looked).toEqual([40.82, 40.82])
})

test('of three photos the one that fails is left out and told of', async ({ page }) => {
  let uploads = 0
  await page.route('**/base64_to_image_url', (route) =>
    ++uploads === 2 ? route.fulfill({ json: { code: 1, msg: '图片太大' } }) : route.continue(),
  )
  const small = await photo(page, 80, 60)
  await add(page.getByRole('button', { name: '上传维修后照片' }), '从相册选择', small, small, small)
  const dialog = page.getByRole('dialog').filter({ hasText: '1张处理失败' })
  await expect(dialog).toContainText('图片太大')
  await dialog.getByRole('button').click()
  await expect(page.getByAltText(/图片/)).toHaveCount(2)
  expect(uploads).toBe(3)
})

test('a field for one address takes one photo and can be emptied', async ({ page }) => {
  const small = await photo(page, 80, 60)
  const entry = page.getByRole('button', { name: '上传请假条照片' })
  await entry.click()
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '从相册选择' }).click()
  expect((await chooser).isMultiple()).toBe(false)
  await (await chooser).setFiles(small)
  await page.getByAltText('图片1').click()
  await expect(page.getByText('1 / 1')).toBeVisible()
  await page.goBack()
  await expect(page.getByText('1 / 1')).toBeHidden()
  await page.getByRole('button', { name: '删除' }).click()
  await expect(page.getByAltText('图片1')).toBeHidden()
})

test('pictures that the screen itself uploads stay in step with its list', async ({ page }) => {
  await page.route('**/base64_to_image_url', (route) => route.fulfill({ json: { code: 1, msg: '图片太大' } }), { times: 1 })
  const entry = page.getByRole('button', { name: '添加图片' })
  const pictures = page.getByAltText(/图片/)
  await add(entry, '从相册选择', await photo(page, 80, 60), await photo(page, 90, 60), await photo(page, 100, 60))
  await page.getByRole('dialog').filter({ hasText: '1张上传失败' }).getByRole('button').click()
  await expect(pictures).toHaveCount(2)
  await page.getByRole('button', { name: '删除' }).first().dblclick()
  await expect(pictures).toHaveCount(1)
  expect(await inspect(pictures)).toMatchObject({ width: 100 })
})

test('whether to try a photo again is asked on the screen that it is for, and waits there', async ({ page }) => {
  let fail = () => {}
  const failed = new Promise<void>((resolve) => (fail = resolve))
  await page.route('**/base64_to_image_url', async (route) => (await failed, route.abort()), { times: 1 })
  await add(page.getByRole('button', { name: '上传维修后照片' }), '从相册选择', await photo(page, 80, 60))
  await expect(page.getByText('处理中 1/1')).toBeVisible()
  await page.evaluate(() => (location.hash = '#/pages/repair/repairDetail'))
  await expect(page.getByRole('heading', { name: 'repairDetail' })).toBeVisible()
  fail()
  await page.waitForTimeout(500)
  const question = page.getByRole('dialog').filter({ hasText: '1张处理失败' })
  await expect(question).toBeHidden()
  await page.goBack()
  await question.getByRole('button', { name: '重试' }).click()
  await expect(page.getByAltText('图片1')).toBeVisible()
})

test('on a weak network no field shows a photo that was deleted, and one that got lost comes later', async ({ page }) => {
  const widthOf = (picture: Locator) => picture.evaluate((img: HTMLImageElement) => img.naturalWidth)
  const last = page.getByAltText(/图片/).last()
  const small = await photo(page, 80, 60)
  const large = await photo(page, 100, 60)
  for (const name of ['上传维修后照片', '添加图片']) {
    const entry = page.getByRole('button', { name })
    await add(entry, '从相册选择', small)
    await expect.poll(() => widthOf(last)).toBe(80)
    let letGo = () => {}
    const released = new Promise<void>((resolve) => (letGo = resolve))
    await page.route('**/uploads/*', async (route) => (await released, route.abort()), { times: 1 })
    await add(entry, '从相册选择', large)
    await expect(page.getByAltText('图片2')).toBeVisible()
    await page.getByRole('button', { name: '删除' }).first().click()
    await expect(page.getByAltText('图片2')).toBeHidden()
    expect(await widthOf(last)).toBe(0)
    letGo()
    await expect.poll(() => widthOf(last)).toBe(100)
    await page.waitForTimeout(500) // A second tap on the cross would count as a double one.
    await page.getByRole('button', { name: '删除' }).click()
  }
})
