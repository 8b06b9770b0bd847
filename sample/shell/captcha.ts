import { randomUUID } from 'node:crypto'
import { Resvg } from '@resvg/resvg-js'
import { post } from '../../src/api/endpoint.ts'
import { userApi } from '../../src/api/index.ts'
import { serveOpenly } from '../serve.ts'
import { perWorld, type Visitor } from '../worlds.ts'

const width = 350
const height = 200
const size = 46
const tolerance = 5

const between = (least: number, most: number) => least + Math.floor(Math.random() * (most - least + 1))

/** A street of houses under the evening sky, another one each time. */
function drawStreet(): string {
  const hue = between(180, 330)
  const colour = (lightness: number, saturation = 45) => `hsl(${hue}, ${saturation}%, ${lightness}%)`
  const shapes = [
    `<rect width="${width}" height="${height}" fill="${colour(84, 70)}"/>`,
    `<circle cx="${between(30, 320)}" cy="${between(25, 60)}" r="${between(14, 24)}" fill="#fff6d8"/>`,
    `<path d="M0 ${between(90, 130)} Q90 ${between(50, 90)} 190 ${between(90, 130)} T350 ${between(80, 120)} V200 H0Z" fill="${colour(72)}"/>`,
  ]
  for (let left = -between(0, 30), right; left < width; left = right + between(0, 6)) {
    right = left + between(44, 74)
    const top = between(48, 110)
    shapes.push(
      `<path d="M${left} 200 V${top + 14} Q${left} ${top} ${left + 14} ${top} H${right - 14} Q${right} ${top} ${right} ${top + 14} V200Z" fill="${colour(between(34, 58))}"/>`,
    )
    for (let x = left + 10; x < right - 14; x += 16) {
      for (let y = top + 16; y < 184; y += 22) {
        const isLit = Math.random() < 0.6
        shapes.push(`<rect x="${x}" y="${y}" width="9" height="13" rx="2" fill="${isLit ? '#ffe3a1' : colour(26)}"/>`)
      }
    }
  }
  return shapes.join('')
}

function picture(shapes: string, left = 0, top = 0, wide = width, high = height): string {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${left} ${top} ${wide} ${high}">${shapes}</svg>`
  const png = new Resvg(svg, { fitTo: { mode: 'width', value: wide * 2 } }).render().asPng()
  return `data:image/png;base64,${png.toString('base64')}`
}

const gapsIn = perWorld(() => new Map<string, number>())
const ticketsIn = perWorld(() => new Set<string>())

serveOpenly(userApi.getSliderCaptcha, (_, visitor) => {
  const challengeId = randomUUID()
  const left = between(90, width - size - 12)
  const top = between(16, height - size - 16)
  gapsIn(visitor).set(challengeId, left)
  const street = drawStreet()
  const gap = `<rect x="${left}" y="${top}" width="${size}" height="${size}" fill="#10182a" fill-opacity="0.62" stroke="#fff" stroke-width="1.5"/>`
  return {
    challengeId,
    bgImage: picture(street + gap),
    pieceImage: picture(street, left, top, size, size),
    sliderTop: top,
    sliderSize: size,
  }
})

/** A challenge can be tried once. */
serveOpenly(userApi.checkSliderCaptcha, ({ challengeId, x }, visitor) => {
  const gap = gapsIn(visitor).get(challengeId)
  gapsIn(visitor).delete(challengeId)
  if (gap === undefined || Math.abs(gap - x) > tolerance) return {}
  const slide_ticket = randomUUID()
  ticketsIn(visitor).add(slide_ticket)
  return { slide_ticket }
})

/** Whether the ticket of a solved captcha is good. It counts once. */
export const spendTicket = (visitor: Visitor, ticket = '') => ticketsIn(visitor).delete(ticket)

/** Tells the browser tests, which can't see, where the gap of the latest captcha is. */
export const findGap = post<object, number | undefined>('/sample/captcha-gap')
serveOpenly(findGap, (_, visitor) => [...gapsIn(visitor).values()].at(-1))
