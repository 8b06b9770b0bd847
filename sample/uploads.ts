import { createHash } from 'node:crypto'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { uploadApi } from '../src/api/index.ts'
import { Refusal, serve } from './serve.ts'

const files = new Map<string, { type: string; content: Buffer }>()

/** Keeps a file and answers its address, which is the same wherever the same file is kept. */
export function keep(dataUrl: string): string {
  const [, type, base64] = dataUrl.match(/^data:([^;,]+)[^,]*;base64,(.+)$/s) ?? []
  if (!type || !base64) throw new Refusal('文件格式不正确')
  const content = Buffer.from(base64, 'base64')
  const url = `/uploads/${createHash('sha1').update(content).digest('hex').slice(0, 12)}.${type.split('/')[1]}`
  files.set(url, { type, content })
  return url
}

serve(uploadApi.uploadImage, ({ imageBase64 }) => keep(imageBase64))
serve(uploadApi.uploadVideo, ({ file }) => keep(file))

export function handOut(request: IncomingMessage, response: ServerResponse) {
  const file = files.get(`/uploads${request.url!.split('?')[0]}`)
  if (file) response.writeHead(200, { 'Content-Type': file.type }).end(file.content)
  else response.writeHead(404).end()
}
