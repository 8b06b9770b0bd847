/*
 * Checks the map screens against a small script served in place of the map service. That script
 * turns map objects into buttons whose class is their kind and whose text is their label or their
 * JSON, and keeps the view in `data-view`, so the tests read places and radii straight from the
 * page. A test that needs a map sets the route for the script, then calls `open`.
 */
import { expect, test, type Page } from '@playwright/test'

/** Stands in for the service's script: what lies on its map are elements that name their kind and place. */
const service = `
  window.T = {}
  const kinds = ['LngLat', 'LngLatBounds', 'Point', 'Icon', 'Marker', 'Label', 'InfoWindow', 'Circle', 'Rectangle', 'Polyline', 'Polygon']
  for (const kind of kinds) {
    T[kind] = class {
      constructor(...args) {
        this.args = args
        this.element = document.createElement('button')
        this.element.className = kind
        this.element.innerHTML = args[0]?.text ?? JSON.stringify(args.slice(0, 2))
      }
      toJSON() { return this.args }
      getLng() { return this.args[0] }
      getLat() { return this.args[1] }
      setBackgroundColor() {}
      setBorderLine() {}
      setLngLat(place) { this.element.innerHTML = JSON.stringify([place]) }
      addEventListener(event, callback) { this.element.addEventListener(event, callback) }
    }
  }
  T.Map = class {
    constructor(id) { this.box = document.getElementById(id) }
    addEventListener(event, callback) { this.box.addEventListener(event, callback) }
    centerAndZoom(centre, zoom) {
      this.panTo(centre, zoom)
      setTimeout(() => this.box.dispatchEvent(new Event('load')))
    }
    panTo(centre, zoom) {
      this.centre = centre
      this.box.dataset.view = JSON.stringify([centre, zoom])
    }
    setViewport(places) { this.box.dataset.view = JSON.stringify(places) }
    getCenter() { return this.centre }
    getZoom() { return 16 }
    checkResize() {}
    addOverLay({ element }) { this.box.append(element) }
    removeOverLay({ element }) { element.remove() }
  }
`

async function open(page: Page, key = '') {
  await page.goto('/')
  // The heading shows that the app has started. Navigating inside it, instead of loading a new
  // address, leaves a screen to go back to.
  await page.getByRole('heading').waitFor()
  await page.evaluate((key) => window.way.navigateTo(`pages/attendance/daka/index?key=${key}`), key)
}

/**
 * Matches just the key k1; a map that asks with another one does not get the script above.
 */
const script = 'https://*/api?v=4.0&tk=k1'
const serveScript = (page: Page) =>
  page.route(script, (route) => route.fulfill({ contentType: 'text/javascript', body: service }))

test('without a key the map says so, and the screen goes on', async ({ page }) => {
  await open(page)
  await expect(page.getByText('请配置天地图Key')).toBeVisible()
  await page.getByRole('button', { name: '画' }).click()
  await page.goBack()
  await expect(page.getByRole('heading')).toBeVisible()
})

test('the clock-in card shows the employee and the allowed circle, and closes on the way back', async ({ page }) => {
  await serveScript(page)
  await open(page)
  await page.getByRole('button', { name: '打卡范围' }).click()
  const card = page.getByRole('dialog')
  // `centerAndZoom` writes centre and zoom here. The circle's text is its centre and radius, 160
  // around a point 0.01 degrees from the marker both ways.
  await expect(card.locator('[data-view]')).toHaveAttribute('data-view', '[[111.6,40.8],16]')
  await expect(card.locator('.Marker')).toContainText('[111.6,40.8]')
  await expect(card.locator('.Circle')).toHaveText('[[111.61,40.81],160]')
  await page.goBack()
  await expect(card).toBeHidden()
  await expect(page.getByRole('button', { name: '画' })).toBeVisible()
})

test('a place that comes in the coordinates of Chinese maps lies where it is', async ({ page }) => {
  await serveScript(page)
  await open(page)
  // The pattern below pins four decimals, roughly ten metres, and leaves further digits open.
  await page.getByRole('button', { name: '位置' }).click()
  await expect(page.getByRole('dialog').locator('[data-view]')).toHaveAttribute(
    'data-view',
    /^\[\[116\.3977\d+,39\.9135\d+\],16\]$/,
  )
})

test('what is drawn before the map has loaded comes in order once there is a network again', async ({ page }) => {
  await page.route(script, (route) => route.abort())
  await open(page, 'k1')
  await expect(page.getByText('地图加载失败')).toBeVisible()
  await page.getByRole('button', { name: '画' }).click()
  // Playwright tries the route added last first, so this one takes over from the abort. Nothing is
  // pressed afterwards: the map has to try again by itself.
  await serveScript(page)
  await expect(page.getByText('地图加载失败')).toBeHidden()
  await expect(page.locator('.Circle')).toHaveText('[[111.7,40.8],50]')
  await expect(page.locator('[data-view]')).toHaveAttribute('data-view', '[[111.7,40.8],18]')
  // Names come from people, and the service takes HTML.
  await expect(page.locator('.Label')).toHaveText('<b>3幢</b>')
  // `toHaveText` compares plain text: had the name gone in as HTML, the label would read 3幢
  // without the tags. The report below must list the loading before the tap.
  await page.locator('.Label').dispatchEvent('click')
  await expect(page.getByText('"loaded", "tap on <b>3幢</b>"')).toBeVisible()
})

test('a route fills the map, and who walks it is one marker that moves', async ({ page }) => {
  await serveScript(page)
  await open(page, 'k1')
  await page.getByRole('button', { name: '巡逻' }).click()
  // `setViewport` writes places without a zoom, so this is the route itself. The check on
  // `.Marker` also fails if there are two, since the locator must match one element.
  await expect(page.locator('[data-view]')).toHaveAttribute('data-view', '[[111.6,40.8],[111.7,40.9]]')
  await expect(page.locator('.Marker')).toHaveText('[[111.65,40.85]]')
})

test('an address is found on the map, or not', async ({ page }) => {
  await serveScript(page)
  const places: Record<string, object> = {
    新华街: { status: '0', location: { lon: 111.5, lat: 40.5 }, formatted_address: '新华街 66 号' },
    滨河路: { status: '0', location: { lon: 111.6, lat: 40.6 }, formatted_address: '滨河路 18 号' },
  }
  await page.route('https://*/geocoder?*', (route) => {
    const address = new URL(route.request().url()).searchParams.get('addr')!
    return route.fulfill({ json: places[address] ?? { status: '404', msg: '没有这个地方' } })
  })
  await open(page, 'k1')
  const search = async (address: string) => {
    await page.getByPlaceholder('请输入地址搜索').fill(address)
    await page.getByRole('button', { name: '搜索' }).click()
  }
  // A blank address gets a message of its own. 月球 is not in `places`, so the fallback answers and
  // its `msg` is shown.
  await search(' ')
  await expect(page.getByText('请输入搜索地址')).toBeVisible()
  await search('月球')
  await expect(page.getByText('没有这个地方', { exact: true })).toBeVisible()
  await search('新华街')
  await expect(page.locator('.Label')).toHaveText('新华街 66 号')
  await search('滨河路')
  // One label and one circle must match here, so the second hit has to replace the first.
  await expect(page.locator('.Label')).toHaveText('滨河路 18 号')
  await expect(page.locator('.Circle')).toHaveText('[[111.6,40.6],10]')
  await expect(page.locator('[data-view]')).toHaveAttribute('data-view', '[[111.6,40.6],18]')
})
