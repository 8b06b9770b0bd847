/**
 * The back end misbehaves towards whoever brings a cookie `weather`, so that screens can be tried out in each:
 * answers without data, answers whose fields are null, an error of something on the way, a page in place of an answer,
 * and none at all.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'

export const weathers = ['empty', 'nulls', 'error', 'page', 'offline'] as const
export type Weather = (typeof weathers)[number]

const strayPage = '<!doctype html><title>Bad Gateway</title><h1>502</h1>'

export function respond({ headers }: IncomingMessage, response: ServerResponse, status: number, envelope: { data?: unknown }) {
  const send = (status: number, type: string, body: string) => response.writeHead(status, { 'Content-Type': type }).end(body)
  const sendJson = (envelope: object) => send(status, 'application/json', JSON.stringify(envelope))

  const weather = headers.cookie?.match(/\bweather=(\w+)/)?.[1] as Weather | undefined
  if (weather === 'empty') sendJson({ ...envelope, data: null })
  else if (weather === 'nulls') sendJson({ ...envelope, data: withNulls(envelope.data) })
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

const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null
