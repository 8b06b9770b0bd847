/**
 * The back end misbehaves towards whoever brings a cookie `weather`, so that screens can be tried out in each:
 * answers without data, answers whose fields are null, an error of something on the way, a page in place of an answer,
 * and none at all. `digits` swaps numbers and texts of digits, as back ends in other languages do, and says "1" or "0" for yes and
 * no. `sparse` sends only what the app's types promise, and what may be missing every other time.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { keepWord } from './promised.ts'

export const weathers = ['empty', 'nulls', 'error', 'page', 'offline', 'digits', 'sparse'] as const
type Weather = (typeof weathers)[number]

const strayPage = '<!doctype html><title>Bad Gateway</title><h1>502</h1>'

export function respond(
  { headers, url }: IncomingMessage,
  response: ServerResponse,
  status: number,
  envelope: { data?: unknown },
) {
  const send = (status: number, type: string, body: string) => response.writeHead(status, { 'Content-Type': type }).end(body)
  const sendJson = (envelope: object) => send(status, 'application/json', JSON.stringify(envelope))

  const weather = headers.cookie?.match(/\bweather=(\w+)/)?.[1] as Weather | undefined
  if (weather === 'empty') sendJson({ ...envelope, data: null })
  else if (weather === 'nulls') sendJson({ ...envelope, data: withNulls(envelope.data) })
  else if (weather === 'digits') sendJson({ ...envelope, data: swapped(envelope.data) })
  else if (weather === 'sparse')
    sendJson({ ...envelope, data: keepWord(new URL(url!, 'http://localhost').pathname, String(headers.uuid), envelope.data) })
  else if (weather === 'error') send(502, 'text/html', strayPage)
  else if (weather === 'page') send(200, 'text/html', strayPage)
  else if (weather === 'offline') response.destroy()
  else sendJson(envelope)
}

/** Lists keep their rows, and rows and records their fields, but each of these is null. */
function withNulls(value: unknown): unknown {
  if (Array.isArray(value)) return value.map((row) => (isObject(row) ? withNulls(row) : row))
  if (isObject(value)) return Object.fromEntries(Object.entries(value).map(([name, field]) => [name, withNulls(field)]))
  return null
}

/** Where a number and a text of digits say different things */
const typed = new Set(['code', 'repeat'])

/** 302 comes as "302", and "302" as 302, but for phone numbers. */
function swapped(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(swapped)
  if (isObject(value))
    return Object.fromEntries(Object.entries(value).map(([name, field]) => [name, typed.has(name) ? field : swapped(field)]))
  if (typeof value === 'number' || typeof value === 'boolean') return String(Number(value))
  const isNumber = typeof value === 'string' && /^(0|[1-9]\d{0,14})(\.\d+)?$/.test(value) && !/^1\d{10}$/.test(value)
  return isNumber ? Number(value) : value
}

const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null
