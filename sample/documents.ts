/*
 * Builds one-page PDF files out of lines of text and registers the answer that holds the privacy
 * policy. pdfOf writes the whole file as plain ASCII text, turns it into a base64 data URL and
 * returns what keep makes of that. The labour contract is built this way once, while the module
 * loads, so importers get a finished value. The policy is a fixed piece of HTML that the handler
 * wraps in two nested objects for each request.
 */
import { userApi } from '../src/api/index.ts'
import { serveOpenly } from './serve.ts'
import { keep } from './uploads.ts'

/** A PDF of one page, whose fonts the reader has to know, as office programs here like to write them. */
function pdfOf(lines: string[]): string {
  // The font's encoding takes two bytes per character, so each one becomes four hex digits: a
  // space is 0020. The padding keeps the pairs aligned.
  const hex = (line: string) => [...line].map((character) => character.charCodeAt(0).toString(16).padStart(4, '0')).join('')
  const text = lines.map((line) => `<${hex(line)}> Tj T*`).join('\n')
  // Text starts at height 760 and T* goes down 26 per line, so the eighth line of the contract
  // stands at 760 - 7 × 26 = 578. Nothing wraps: a long line has to be split by the caller.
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
  // Each offset is taken before its object is appended, so the first is 9, the length of the
  // header. String length equals byte length here because the text is in hex and the rest is
  // ASCII.
  const offsets = objects.map((object, index) => {
    const offset = file.length
    file += `${index + 1} 0 obj\n${object}\nendobj\n`
    return `${String(offset).padStart(10, '0')} 00000 n \n`
  })
  // Seven objects plus the free entry 0 make 8.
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

const agreementText = `
<h2>隐私政策</h2>
<p>本政策说明我们在您使用本应用时如何收集、使用和保护您的个人信息。</p>
<h3>一、我们收集的信息</h3>
<ul>
<li><b>账号信息：</b>姓名、手机号和所在公司，用于登录和识别身份。</li>
<li><b>位置信息：</b>仅在考勤打卡、巡更和拍照水印时使用。</li>
<li><b>相机和相册：</b>用于上传工单、巡查和申请所需的照片。</li>
</ul>
<h3>二、信息的使用</h3>
<p>您的信息只用于为您和您所在的公司提供服务。未经您同意，我们不会向第三方提供，法律另有规定的除外。</p>
<h3>三、信息的保护</h3>
<p>数据在传输中加密，并保存在境内的服务器上。您可以随时在“我的”中查看和更正个人信息，或者申请注销账号。</p>
<h3>四、联系我们</h3>
<p>对本政策有任何疑问，请联系所在公司的管理人员。</p>`

serveOpenly(userApi.portalAgreement, () => ({ agreeMent: { agreementText } }))
