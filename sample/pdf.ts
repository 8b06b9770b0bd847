/*
 * Writes a one-page PDF as plain text, working out its table of offsets on the way, and hands it
 * to keep as a data URL; contract is made like this once, when the module loads.
 */
import { keep } from './uploads.ts'

/** A PDF of one page, whose fonts the reader has to know, as office programs here like to write them. */
export function pdfOf(lines: string[]): string {
  // The font's encoding reads two bytes per character, hence four digits: A becomes 0041. This
  // also keeps the file ASCII, so lengths in characters are lengths in bytes and btoa accepts it.
  const hex = (line: string) => [...line].map((character) => character.charCodeAt(0).toString(16).padStart(4, '0')).join('')
  const text = lines.map((line) => `<${hex(line)}> Tj T*`).join('\n')
  // The first line stands at 760, each next one 26 lower. Nothing wraps, and a 31st line would
  // fall below the page.
  const content = `BT /F1 14 Tf 26 TL 60 760 Td\n${text}\nET`
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F1 5 0 R >> >> >>',
    `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
    '<< /Type /Font /Subtype /Type0 /BaseFont /STSong-Light /Encoding /UniGB-UCS2-H /DescendantFonts [6 0 R] >>',
    '<< /Type /Font /Subtype /CIDFontType0 /BaseFont /STSong-Light /CIDSystemInfo << /Registry (Adobe) /Ordering (GB1) /Supplement 4 >> /FontDescriptor 7 0 R /W [1 95 500] >>',
    '<< /Type /FontDescriptor /FontName /STSong-Light /Flags 6 /FontBBox [-25 -254 1000 880] /ItalicAngle 0 /Ascent 880 /Descent -120 /CapHeight 880 /StemV 93 >>',
  ]
  let file = '%PDF-1.4\n'
  // The offset is taken before the object is added, so the first is 9, the length of the header.
  // Each entry has to be exactly 20 bytes long.
  const offsets = objects.map((object, index) => {
    const offset = file.length
    file += `${index + 1} 0 obj\n${object}\nendobj\n`
    return `${String(offset).padStart(10, '0')} 00000 n \n`
  })
  const size = objects.length + 1
  const end = `xref\n0 ${size}\n0000000000 65535 f \n${offsets.join('')}trailer\n<< /Size ${size} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF`
  return keep(`data:application/pdf;base64,${btoa(file + end)}`)
}

/** Address of a labour contract */
export const contract = pdfOf([
  '劳动合同',
  '',
  '甲方（用人单位）：绿源物业管理有限公司',
  '乙方（劳动者）：王建军',
  '',
  '一、合同期限：自2024年3月1日起至2027年2月28日止。',
  '二、工作岗位：楼栋管家。工作地点：阳光花园。',
  '三、甲方每月15日前以货币形式支付乙方工资。',
])
