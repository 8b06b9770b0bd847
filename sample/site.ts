/** The site beside the app, of which only the page exists on which people choose a document. */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { text } from 'node:stream/consumers'
import { keep } from './uploads.ts'

const page = `<!doctype html>
<html lang="zh-CN">
  <meta charset="utf-8" />
  <meta name="viewport" content="width=device-width, initial-scale=1" />
  <title>选择文件</title>
  <style>
    body { margin: 72px 24px; font: 16px/1.6 sans-serif; text-align: center; }
    label { display: block; padding: 16px; border-radius: 24px; background: #2a63ce; color: #fff; }
    input { position: absolute; opacity: 0; }
  </style>
  <body>
    <p>支持 DOCX、XLSX、PDF 格式</p>
    <label>选择文件<input type="file" accept=".docx,.xlsx,.pdf" /></label>
    <script>
      if (location.hash !== '#/pages/commPdf') document.body.textContent = '示例网站没有这个页面。'
      document.querySelector('input')?.addEventListener('change', ({ target: { files: [file] } }) => {
        const reader = new FileReader()
        reader.onload = async () => {
          const answer = await fetch('?' + file.name.split('.').pop(), { method: 'POST', body: reader.result })
          parent.postMessage([{ filePath: await answer.text() }], '*')
        }
        reader.readAsDataURL(file)
      })
    </script>
  </body>
</html>`

export async function showSite(request: IncomingMessage, response: ServerResponse) {
  response.setHeader('Content-Type', 'text/html; charset=utf-8')
  response.end(request.method === 'POST' ? keep(await text(request), request.url!.split('?')[1]) : page)
}
