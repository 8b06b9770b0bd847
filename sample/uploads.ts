import { createHash } from 'node:crypto'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { uploadApi } from '../src/api/index.ts'
import { Refusal, serve } from './serve.ts'

const files = new Map<string, { type: string; content: Buffer }>()

/**
 * Keeps a file and answers its address, which is the same wherever the same file is kept. It ends as the type of the file says,
 * or in an extension of its own.
 */
export function keep(dataUrl: string, extension?: string): string {
  const [, type, base64] = dataUrl.match(/^data:([^;,]+)[^,]*;base64,(.+)$/s) ?? []
  if (!type || !base64) throw new Refusal('文件格式不正确')
  const content = Buffer.from(base64, 'base64')
  const url = `/uploads/${createHash('sha1').update(content).digest('hex').slice(0, 12)}.${extension ?? type.split('/')[1]}`
  files.set(url, { type, content })
  return url
}

/** The same photo taken into two forms is two files. */
let uploads = 0
const upload = (dataUrl: string) => `${keep(dataUrl)}?${++uploads}`
serve(uploadApi.uploadImage, ({ imageBase64 }) => upload(imageBase64))
serve(uploadApi.uploadVideo, ({ file }) => upload(file))

export function handOut(request: IncomingMessage, response: ServerResponse) {
  const file = files.get(`/uploads${request.url!.split('?')[0]}`)
  if (file) response.writeHead(200, { 'Content-Type': file.type }).end(file.content)
  else response.writeHead(404).end()
}
