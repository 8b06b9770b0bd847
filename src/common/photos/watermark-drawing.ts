/*
 * Turns sorted lines of text into a watermark on a canvas. Time and date become the stamp, which
 * may have a coloured box, and the other lines are wrapped and become the notes below it.
 * Everything is measured first, because the place of the block depends on its whole size; only
 * then are box, stamp, notes and brand painted. Measuring and writing share the context's font, so
 * each sets it anew before use.
 */
import type { WatermarkSections } from './watermark-texts'

export interface WatermarkLook {
  /** Of time and date */
  watermarkColor?: string
  /** Behind time and date: nothing if empty or "none" */
  watermarkBg?: string
  /** The size from which all others follow */
  watermarkSize?: number
  /** bottom-left, top, left, right, center or custom, and else the middle of the bottom */
  position?: string
  /**
   * Moves the block from where `position` puts it, in pixels of the canvas.
   */
  offsetX?: number
  offsetY?: number
}

/**
 * A line that is ready to be written. The height includes the spacing, so rows can be stacked by
 * adding heights.
 */
interface Row {
  text: string
  fontSize: number
  height: number
  colour: string
  /** Widths and colours, drawn one over the other under the text */
  outlines: [number, string][]
}

const white = '#FFFFFF'
const black = 'rgba(0,0,0,0.9)'

/** Draws the texts as a block over the photo, and the brand at its top right. */
export function drawWatermark(
  context: CanvasRenderingContext2D,
  logo: CanvasImageSource,
  { time, date, info }: WatermarkSections,
  look: WatermarkLook,
) {
  // Defaults replace only undefined, so an empty watermarkBg stays empty and switches the box off.
  const { watermarkColor = white, watermarkBg = 'rgba(80,80,80,0.3)', position = 'bottom-left', offsetX = 0, offsetY = 0 } = look
  const { width } = context.canvas
  // With the usual 28, factor 1.9 gives 53 pixels and 0.9 gives 25. A size of 0 also falls back to
  // 28.
  const sized = (factor: number) => Math.round(factor * (look.watermarkSize || 28))
  const paddingX = sized(0.8)
  const paddingY = sized(0.5)
  // Pointed joins would make thick outlines stick out at the sharp corners of characters.
  context.lineJoin = 'round'

  const stamp: Row[] = []
  // The outline has the colour of the text, which makes the time look bolder.
  if (time) stamp.push(rowOf(time, sized(1.9), 1.4, watermarkColor, [2, watermarkColor]))
  if (date) stamp.push(rowOf(date, sized(1), 1.4, watermarkColor))
  // The block stands further from the left edge than the others, and must not leave the photo at the right one.
  const room = width - (position === 'bottom-left' ? 44 : 24)
  // Wrapping measures with the same font size the rows are written in, or they could turn out
  // wider than the room. On a photo 1280 wide, bottom-left leaves 1280 - 44 = 1236.
  const notes = info
    .flatMap((line) => wrapText(line, room, (text) => widthOf(context, text, sized(0.9))))
    .map((text) => rowOf(text, sized(0.9), 1.5, white, [5, black]))

  // No rows means size 0, without padding. It also keeps Math.max from running on nothing, which
  // would give -Infinity.
  const sizeOf = (rows: Row[], padding: number) => ({
    width:
      rows.length && Math.ceil(Math.max(...rows.map(({ text, fontSize }) => widthOf(context, text, fontSize)))) + 2 * padding,
    height: rows.length && rows.reduce((sum, row) => sum + row.height, 2 * paddingY),
  })
  const stampSize = sizeOf(stamp, paddingX)
  const notesSize = sizeOf(notes, 0)
  // Stamp and notes are placed as one block, as wide as the wider of them and as high as both
  // together.
  const [x, y] = calcWatermarkPos(position, context.canvas, {
    width: Math.max(stampSize.width, notesSize.width),
    height: stampSize.height + notesSize.height,
  })
  // For custom, which starts at 0, 0, the offsets are the position itself.
  const left = x + offsetX
  const top = y + offsetY

  if (watermarkBg && watermarkBg !== 'none') {
    context.fillStyle = watermarkBg
    context.fillRect(left, top, stampSize.width, stampSize.height)
  }
  writeRows(context, stamp, left + paddingX, top + paddingY)
  // The stamp's height already contains its padding, so this padding is the one above the notes.
  writeRows(context, notes, left, top + stampSize.height + paddingY)
  drawBrand(context, logo, sized(1.3), sized(0.7))
}

function drawBrand(context: CanvasRenderingContext2D, logo: CanvasImageSource, logoSize: number, fontSize: number) {
  const brand = 'Tavelin员工'
  const top = 22
  // Worked out from the right edge: 32 pixels free, then the text, then a gap of 8, then the logo.
  const textLeft = context.canvas.width - 32 - widthOf(context, brand, fontSize)
  context.drawImage(logo, textLeft - 8 - logoSize, top, logoSize, logoSize)
  const row = rowOf(brand, fontSize, 1, white, [4, black], [2, white])
  // Text is written from its baseline. About a third of the font size below the logo's middle
  // makes the two look level.
  write(context, row, textLeft, top + logoSize / 2 + Math.round(0.35 * fontSize))
}

function rowOf(text: string, fontSize: number, spacing: number, colour: string, ...outlines: Row['outlines']): Row {
  return { text, fontSize, height: Math.round(spacing * fontSize), colour, outlines }
}

function useFont(context: CanvasRenderingContext2D, fontSize: number) {
  context.font = `${fontSize}px sans-serif`
}

function widthOf(context: CanvasRenderingContext2D, text: string, fontSize: number): number {
  useFont(context, fontSize)
  return context.measureText(text).width
}

function writeRows(context: CanvasRenderingContext2D, rows: Row[], left: number, top: number) {
  let bottom = top
  for (const row of rows) {
    // Moves to the lower edge of the row first. The baseline then lies 0.35 of the font size above
    // it, which leaves space for parts that hang below.
    bottom += row.height
    write(context, row, left, bottom - Math.round(0.35 * row.fontSize))
  }
}

function write(context: CanvasRenderingContext2D, { text, fontSize, colour, outlines }: Row, left: number, baseline: number) {
  useFont(context, fontSize)
  // Outlines come before the filling, which would otherwise be partly covered by them.
  for (const [width, outline] of outlines) {
    context.lineWidth = width
    context.strokeStyle = outline
    context.strokeText(text, left, baseline)
  }
  context.fillStyle = colour
  context.fillText(text, left, baseline)
}

/** Breaks a line between any two characters, as Chinese allows. */
function wrapText(line: string, room: number, widthOf: (text: string) => number): string[] {
  const rows = ['']
  // Goes by whole code points, so a character made of two UTF-16 units isn't torn apart.
  for (const character of line) {
    const longer = rows.at(-1) + character
    // A row takes its first character even if that is too wide; otherwise an empty row would be
    // left behind.
    if (widthOf(longer) > room && rows.at(-1)) rows.push(character)
    else rows[rows.length - 1] = longer
  }
  return rows
}

interface Size {
  width: number
  height: number
}

function calcWatermarkPos(position: string, photo: Size, block: Size): [left: number, top: number] {
  const margin = 12
  const centre = (photo.width - block.width) / 2
  const middle = (photo.height - block.height) / 2
  const bottom = photo.height - block.height - margin
  const places: Record<string, [number, number]> = {
    'bottom-left': [32, bottom],
    top: [centre, margin],
    left: [margin, middle],
    right: [photo.width - block.width - margin, middle],
    center: [centre, middle],
    custom: [0, 0],
  }
  // Names that aren't in the table, such as bottom, end up in the middle of the lower edge.
  return places[position] ?? [centre, bottom]
}
