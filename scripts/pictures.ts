// Draws the pictures of the app from one icon set, so that they stay one family: npm run pictures
import { mkdirSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'
import { crc32, deflateSync } from 'node:zlib'
import { icons as phosphor } from '@iconify-json/ph'
import { Resvg } from '@resvg/resvg-js'

const ink = '#17202e'
const inkSoft = '#60646e'
const sky = '#578ef0'
const brand = '#2a63ce'
const brandWash = '#eaf1fd'
const waiting = '#a64b00'
const passed = '#17723f'
const refused = '#c4281f'

/** Glyph and door of each group */
const groups = {
  todo: [brand, '#dfe9fc'],
  daily: ['#0f7275', '#d5eeeb'],
  money: ['#a8540c', '#fbe6cb'],
  create: ['#6a50b5', '#e8e1f8'],
  people: ['#ad3660', '#f9dde5'],
  archive: ['#4f5d75', '#e1e7ef'],
  passed: [passed, '#d8f0e0'],
  waiting: [waiting, '#ffe8cc'],
  refused: [refused, '#fbdedb'],
}

/** Functions of the home screen and kinds of records. A record's picture in a list is the tile of its kind. */
const tiles: Record<string, [group: keyof typeof groups, icon: string]> = {
  // 待我处理
  'index3/mynotice.png': ['todo', 'bell-ringing'],
  'index3/bxdjd.png': ['todo', 'wrench'],
  'index/suishoupai-icon.png': ['todo', 'tree'],
  'index3/dn.png': ['todo', 'clipboard-text'],
  'index3/pectd.png': ['todo', 'calendar-check'],
  'index1/fitment.png': ['todo', 'paint-roller'],
  'index/people.png': ['todo', 'stamp'],
  'patrol/reim.png': ['todo', 'receipt'],
  'index/equipment.png': ['todo', 'gear-six'],
  'index/approval-icon.png': ['todo', 'hand-coins'],
  'index/fapiao-icon.png': ['todo', 'printer'],

  // 日常工作
  'index1/csb.png': ['daily', 'drop'],
  'index1/watthour.png': ['daily', 'lightning'],
  'index1/fitment1.png': ['daily', 'hard-hat'],
  'index1/notice.png': ['daily', 'package'],
  'index1/baoxui.png': ['daily', 'headset'],

  // 物业财务
  'index1/swyf.png': ['money', 'house-line'],
  'index1/clcwsf.png': ['money', 'car'],
  'index1/ssf.png': ['money', 'drop-half-bottom'],
  'index1/sdf.png': ['money', 'plug'],
  'index1/nuan.png': ['money', 'thermometer-hot'],
  'index1/qita.png': ['money', 'calculator'],

  // 新增事项
  'index1/jiyao.png': ['create', 'notebook'],
  'index1/zjtw.png': ['create', 'question'],
  'index1/xzgz.png': ['create', 'briefcase'],
  'index/meeting-icon.png': ['create', 'receipt'],
  'index1/suishoupai.png': ['create', 'camera'],
  'index1/liucheng.png': ['create', 'tree-structure'],
  'index1/jiang.png': ['create', 'medal'],
  'index1/wupin.png': ['create', 'archive'],
  'index1/txl.png': ['create', 'address-book'],

  // Approvals
  'img/attendance.png': ['todo', 'seal-check'],
  'attendance/attendance/lizhi.png': ['people', 'identification-badge'],
  'index/punishments.png': ['people', 'scales'],
  'index/increase.png': ['people', 'trend-up'],
  'index/Approval.png': ['todo', 'paint-roller'],
  'zb.jpg': ['people', 'swap'], // a PNG despite its name: a JPEG can't be transparent, and browsers go by the content
  'pb.png': ['people', 'coffee'],
  'index/claims.png': ['money', 'umbrella'],

  // Leave
  'leave/personal.png': ['todo', 'calendar-dots'],
  'leave/paternity.png': ['todo', 'baby-carriage'],
  'leave/maternity.png': ['todo', 'baby'],
  'leave/sick.png': ['todo', 'first-aid-kit'],
  'leave/bereavement.png': ['todo', 'flower-lotus'],
  'leave/marriage.png': ['todo', 'heart'],
  'leave/annual.png': ['todo', 'island'],

  // Meeting
  'metting/summary-icon.png': ['daily', 'note-pencil'],
  'metting/decision-icon.png': ['daily', 'gavel'],
  'metting/personnel-icon.png': ['daily', 'users-three'],
  'metting/picture.png': ['daily', 'images'],
  'metting/end-icon.png': ['daily', 'flag-checkered'],

  // Other records
  'img/img/xlz.png': ['daily', 'footprints'],
  '604-xl.png': ['daily', 'map-pin'],
  'img/pro2.png': ['archive', 'buildings'],
  'record/missed-punch.png': ['todo', 'fingerprint'],
  'record/meeting.png': ['daily', 'presentation-chart'],
  'record/incident.png': ['daily', 'siren'],
  'record/vehicle.png': ['daily', 'car-profile'],
  'record/cash.png': ['money', 'money'],
  'record/complaint.png': ['people', 'megaphone'],
  'record/contract.png': ['people', 'signature'],
  'record/blacklist.png': ['people', 'prohibit'],
  'record/document.png': ['archive', 'file-text'],
  'record/regulation.png': ['archive', 'book-open-text'],
  'record/lawsuit.png': ['archive', 'gavel'],
  'record/building.png': ['archive', 'building-apartment'],
  'network.png': ['archive', 'wifi-slash'],

  // The personal area
  'mine/wages.png': ['money', 'wallet'],
  'mine/duty.png': ['daily', 'broom'],
  'mine/ranking.png': ['archive', 'ranking'],
  'mine/todo.png': ['archive', 'list-checks'],
  'mine/reward.png': ['archive', 'gift'],
  'mine/performance.png': ['archive', 'chart-bar'],
  'mine/attendance.png': ['archive', 'fingerprint'],
  'mine/manual.png': ['archive', 'book-open'],
  'mine/invite.png': ['archive', 'user-plus'],
  'mine/report.png': ['archive', 'megaphone'],
  'mine/settings.png': ['archive', 'gear-six'],

  // Sharing
  'mine/wechatFriend.png': ['passed', 'wechat-logo'],
  'mine/moments.png': ['passed', 'aperture'],
  'mine/ShortMessage.png': ['todo', 'chat-text'],
  'mine/payment.png': ['money', 'note-pencil'],

  // Dialogs, by their type
  'modal/ok.png': ['passed', 'check-circle'],
  'modal/warning.png': ['waiting', 'warning'],
  'modal/okOrder.png': ['passed', 'clipboard-text'],
  'modal/cancelOrder.png': ['refused', 'clipboard-text'],
}

/** Plain icons, with the size at which they are shown */
const glyphs: Record<string, [colour: string, icon: string, size: number]> = {
  'tabBar/home.png': [inkSoft, 'house-line', 28],
  'tabBar/on_home.png': [sky, 'house-line-fill', 28],
  'tabBar/buttomMes3.png': [inkSoft, 'chat-circle-dots', 28],
  'tabBar/buttomMes2.png': [sky, 'chat-circle-dots-fill', 28],
  'tabBar/qunbu.png': [inkSoft, 'squares-four', 28],
  'tabBar/qunbu1.png': [sky, 'squares-four-fill', 28],
  'tabBar/person.png': [inkSoft, 'user', 28],
  'tabBar/on_person.png': [sky, 'user-fill', 28],

  'index3/change.png': [brand, 'arrows-left-right-bold', 24],
  'img/check.png': [inkSoft, 'caret-down-bold', 20],
  'img/shangchuantubiao.png': [brand, 'image-fill', 24],
  'img/givethe.png': [inkSoft, 'thumbs-up', 24],
  'img/giewa.png': [brand, 'thumbs-up-fill', 24],
  'img/modal_order_icon.png': [refused, 'clipboard-text-fill', 24],

  // How far a reported problem is
  'img/kf_pending_orders.png': [waiting, 'headset-fill', 24],
  'img/waiting_list.png': [waiting, 'paper-plane-tilt-fill', 24],
  'img/wx_pending_orders.png': [waiting, 'hourglass-medium-fill', 24],
  'img/repaired.png': [waiting, 'toolbox-fill', 24],
  'img/maintenance.png': [brand, 'wrench-fill', 24],
  'img/completed.png': [passed, 'check-circle-fill', 24],
  'img/query_success_icon.png': [passed, 'check-circle-fill', 24],
}

/** Floating buttons */
const buttons = {
  'workPress/add_plus.png': 'plus-bold',
  'img/wxshare.png': 'share-fat-fill',
}

/** White icons on a small disc */
const badges: Record<string, [colour: string, icon: string, size: number]> = {
  'ownerImage/xlr.png': [refused, 'person-simple-walk-bold', 32],

  // Who wrote a post, beside the portrait
  'img/owner2.png': ['#a8540c', 'house-fill', 20],
  'img/tenant.png': ['#6a50b5', 'key-fill', 20],
  'img/1.png': [brand, 'wrench-fill', 20],

  'index/integral.png': ['#c98a00', 'star-fill', 24],
  'index/list_one.png': ['#c98a00', 'number-one-bold', 28],
  'index/list_two.png': ['#7d8898', 'number-two-bold', 28],
  'index/list_there.png': ['#b0653a', 'number-three-bold', 28],
}

/** Pins for maps: white rim, tip at the bottom */
const pins: Record<string, [colour: string, icon: string, size: number]> = {
  'index3/tbdw.png': [refused, 'map-pin-fill', 100],
  'ownerImage/dw.png': [brand, 'map-pin-fill', 32],
}

/** Houses for banners; their left half stays free for words */
const banners: Record<string, [ground: string, house: string, tower: string]> = {
  'banner/blue.png': [brand, sky, '#4a80e4'],
  'banner/teal.png': ['#0f7275', '#3f9c99', '#2f8b8a'],
}

/** Banners with words stay drawings, since phones have the fonts. */
const titledBanners: Record<string, [picture: string, title: string]> = {
  'banner/shop.svg': ['banner/teal.png', '物业人的书店'],
  'banner/app.svg': ['banner/blue.png', 'Tavelin员工'],
}

function iconAt(name: string, x: number, y: number, size: number, colour: string) {
  return `<g transform="translate(${x} ${y}) scale(${size / 256})" color="${colour}">${phosphor.icons[name].body}</g>`
}

function svg(width: number, height: number, content: string) {
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">${content}</svg>\n`
}

const disc = (colour: string) => `<circle cx="24" cy="24" r="24" fill="${colour}"/>`

const door = (colour: string) => `<path fill="${colour}" d="M0 24a24 24 0 0 1 48 0v17a7 7 0 0 1-7 7H7a7 7 0 0 1-7-7z"/>`

const logo = `${door(brand)}<path fill="#fff" d="M13.3 17.5h21.4a1.8 1.8 0 0 1 1.8 1.8v3.9a1.8 1.8 0 0 1-1.8 1.8h-6.45v12.7a1.8 1.8 0 0 1-1.8 1.8h-4.9a1.8 1.8 0 0 1-1.8-1.8V25H13.3a1.8 1.8 0 0 1-1.8-1.8v-3.9a1.8 1.8 0 0 1 1.8-1.8z"/>`

const portrait = `${door(groups.todo[1])}<path fill="${sky}" d="M24 10.5a8.2 8.2 0 0 1 0 16.4 8.2 8.2 0 0 1 0-16.4zM7.5 48a16.5 16.5 0 0 1 33 0z"/>`

const threeDoors = `
  <path fill="${brandWash}" d="M0 24a20 20 0 0 1 40 0v26a6 6 0 0 1-6 6H6a6 6 0 0 1-6-6zM112 24a20 20 0 0 1 40 0v26a6 6 0 0 1-6 6h-28a6 6 0 0 1-6-6z"/>
  <path fill="none" stroke="${sky}" stroke-width="2" d="M57 24a19 19 0 0 1 38 0v26a5 5 0 0 1-5 5H62a5 5 0 0 1-5-5z"/>
  <circle cx="87" cy="34" r="2.5" fill="${sky}"/>`

const street = ([ground, house, tower]: string[]) => `
  <pattern id="windows" width="13" height="20" patternUnits="userSpaceOnUse"><path fill="#fff" fill-opacity=".28" d="M0 0h9v13H0z"/></pattern>
  <path fill="${ground}" d="M0 0h358v108H0z"/>
  <path fill="${house}" d="M229 46h47v62h-47zM330 62h28v46h-28z"/>
  <path fill="${tower}" d="M276 24h50v84h-50z"/>
  <g fill="url(#windows)">
    <path transform="translate(236 58)" d="M0 0h35v50H0z"/>
    <path transform="translate(283 36)" d="M0 0h35v72H0z"/>
    <path transform="translate(337 74)" d="M0 0h21v34H0z"/>
  </g>
  <path fill="#ffd873" d="M262 98h9v10h-9zM296 56h9v13h-9zM337 74h9v13h-9z"/>`

/** The app on a phone, as a screen of functions */
const previews: Record<string, string[]> = {
  'mine/preview1.png': ['bell-ringing', 'wrench', 'clipboard-text', 'calendar-check', 'drop', 'lightning'],
  'mine/preview2.png': ['fingerprint', 'footprints', 'hard-hat', 'package', 'gear-six', 'siren'],
  'mine/preview3.png': ['hand-coins', 'receipt', 'printer', 'house-line', 'car', 'calculator'],
}
const phone = (icons: string[]) => `
  <rect width="104" height="200" rx="14" fill="${ink}"/><rect x="4" y="4" width="96" height="192" rx="10" fill="#fff"/>
  <path fill="${brand}" d="M4 14a10 10 0 0 1 10-10h76a10 10 0 0 1 10 10v38H4z"/>
  ${icons.map((icon, n) => `<g transform="translate(${14 + (n % 2) * 42} ${64 + Math.floor(n / 2) * 44}) scale(.7)">${door(brandWash)}${iconAt(`${icon}-fill`, 9, 11, 30, brand)}</g>`).join('')}`

function write(file: string, content: string | Buffer) {
  mkdirSync(dirname(file), { recursive: true })
  writeFileSync(file, content)
}

function draw(file: string, picture: string, width: number) {
  write(file, new Resvg(picture, { fitTo: { mode: 'width', value: width } }).render().asPng())
}

/** At three times the shown size, for the sharpest phones */
function drawShown(file: string, picture: string, size: number) {
  draw(`public/static/${file}`, picture, size * 3)
}

for (const [file, [group, icon]] of Object.entries(tiles)) {
  const [glyph, wash] = groups[group]
  drawShown(file, svg(48, 48, door(wash) + iconAt(`${icon}-fill`, 9, 11, 30, glyph)), 48)
}
for (const [file, [colour, icon, size]] of Object.entries(glyphs))
  drawShown(file, svg(48, 48, iconAt(icon, 0, 0, 48, colour)), size)
for (const [file, icon] of Object.entries(buttons))
  drawShown(file, svg(48, 48, disc(brand) + iconAt(icon, 12, 12, 24, '#fff')), 56)
for (const [file, [colour, icon, size]] of Object.entries(badges))
  drawShown(file, svg(48, 48, disc(colour) + iconAt(icon, 8, 8, 32, '#fff')), size)
for (const [file, [colour, icon, size]] of Object.entries(pins))
  drawShown(
    file,
    svg(48, 48, `<g stroke="#fff" stroke-width="20" paint-order="stroke">${iconAt(icon, 0, 0, 48, colour)}</g>`),
    size,
  )

drawShown('avatar.png', svg(48, 48, portrait), 48)
drawShown('empty.png', svg(152, 56, threeDoors), 152)
drawShown('index1/logo.png', svg(48, 48, logo), 48)
for (const [file, icons] of Object.entries(previews)) drawShown(file, svg(104, 200, phone(icons)), 104)

for (const [file, colours] of Object.entries(banners)) drawShown(file, svg(358, 108, street(colours)), 358)
for (const [file, [picture, title]] of Object.entries(titledBanners)) {
  const words = `<text x="20" y="40" fill="#fff" font-family="Roboto, sans-serif" font-size="20" font-weight="600">${title}</text>`
  write(`public/static/${file}`, svg(358, 108, street(banners[picture]) + words))
}

write('public/logo.svg', svg(48, 48, logo))

// The phones' own icons and start pictures
const white = '<path fill="#fff" d="M0 0h80v80H0z"/>'
const appIcon = svg(80, 80, `${white}<g transform="translate(16 16)">${logo}</g>`)
const android = 'android/app/src/main/res'
draw(`${android}/mipmap-xxxhdpi/ic_launcher.png`, appIcon, 192)
write(
  `${android}/drawable/logo.xml`,
  `<vector xmlns:android="http://schemas.android.com/apk/res/android"
    android:width="108dp" android:height="108dp" android:viewportWidth="108" android:viewportHeight="108">
    <group android:translateX="32" android:translateY="32" android:scaleX=".92" android:scaleY=".92">
        ${logo.replaceAll('fill=', 'android:fillColor=').replaceAll(' d=', ' android:pathData=').replace('><', '>\n        <')}
    </group>
</vector>
`,
)
const ios = 'ios/App/App/Assets.xcassets'
write(`${ios}/AppIcon.appiconset/AppIcon.png`, opaquePng(appIcon, 1024))
draw(`${ios}/Logo.imageset/Logo.png`, svg(48, 48, logo), 96 * 3)

/** The App Store refuses icons that have an alpha channel, even if nothing in them is transparent. */
function opaquePng(picture: string, size: number) {
  const pixels = new Resvg(picture, { fitTo: { mode: 'width', value: size } }).render().pixels
  const rows = Buffer.alloc(size * (1 + size * 3))
  for (let pixel = 0; pixel < size * size; pixel++) {
    const row = Math.floor(pixel / size)
    rows.set(pixels.subarray(pixel * 4, pixel * 4 + 3), row + 1 + pixel * 3)
  }
  const header = Buffer.from([0, 0, 0, 0, 0, 0, 0, 0, 8, 2, 0, 0, 0])
  header.writeUInt32BE(size, 0)
  header.writeUInt32BE(size, 4)
  const signature = Buffer.from('\x89PNG\r\n\x1a\n', 'latin1')
  return Buffer.concat([
    signature,
    pngChunk('IHDR', header),
    pngChunk('IDAT', deflateSync(rows)),
    pngChunk('IEND', Buffer.alloc(0)),
  ])
}

function pngChunk(type: string, data: Buffer) {
  const named = Buffer.concat([Buffer.from(type), data])
  const frame = Buffer.alloc(8)
  frame.writeUInt32BE(data.length, 0)
  frame.writeUInt32BE(crc32(named), 4)
  return Buffer.concat([frame.subarray(0, 4), named, frame.subarray(4)])
}
