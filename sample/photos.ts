import { icons } from '@iconify-json/ph'
import { keep } from './uploads.ts'

const walls = ['#b9c3c9', '#cbbfae', '#aebfb4', '#c3b6bd']

/** Stands for a photo of a thing, drawn from its icon. */
export function photoOf(icon: string): string {
  // The length of the name picks the colour, so an icon gets the same wall every time: "broom" has
  // 5 letters, 5 % 4 is 1, hence the second colour.
  const wall = walls[icon.length % walls.length]
  // The name must have a "-fill" variant in the icon set; otherwise the lookup is undefined and
  // reading body throws.
  const thing = icons.icons[`${icon}-fill`].body
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="800" height="600" viewBox="0 0 800 600">
    <radialGradient id="light" cx=".35" cy=".2" r="1"><stop stop-color="#fff" stop-opacity=".55"/><stop offset="1" stop-opacity=".3"/></radialGradient>
    <path fill="${wall}" d="M0 0h800v600H0z"/>
    <path fill="#6d6257" fill-opacity=".55" d="M0 470h800v130H0z"/>
    <ellipse cx="400" cy="508" rx="170" ry="18" fill-opacity=".25"/>
    <g transform="translate(230 165) scale(1.33)" color="#3f4a54">${thing}</g>
    <path fill="url(#light)" d="M0 0h800v600H0z"/>
  </svg>`
  return keep(`data:image/svg+xml;base64,${Buffer.from(picture).toString('base64')}`)
}
