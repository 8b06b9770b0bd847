/** The map service's address search, both ways. */
import { mapUrl } from '../settings'

interface Answer {
  status: string
}

interface FoundPlace extends Answer {
  msg?: string
  location: { lon: number; lat: number }
  formatted_address: string
}

interface FoundAddress extends Answer {
  result?: { formatted_address?: string; address?: string }
}

/**
 * The status is text, so a number 0 would not count as success.
 */
export const succeeded = ({ status }: Answer) => status === '0'

/**
 * Resolves whatever the status says, so check `succeeded` before reading the location.
 */
export const findPlace = (addr: string, key: string) => ask<FoundPlace>({ key, addr, format: 'json' })

/** The address of a place, empty where the service knows none. */
export async function addressOf(lon: number, lat: number, tk: string): Promise<string> {
  const answer = await ask<FoundAddress>({ postStr: JSON.stringify({ lon, lat, ver: 1 }), type: 'geocode', tk })
  // With || an empty formatted_address gives way to address as well. A failed status ends as empty
  // text, but errors from `ask` still reach the caller.
  return (succeeded(answer) && (answer.result?.formatted_address || answer.result?.address)) || ''
}

async function ask<Found extends Answer>(query: Record<string, string>): Promise<Found> {
  const response = await fetch(`${mapUrl}/geocoder?${new URLSearchParams(query)}`)
  // fetch resolves for error codes too, so they are turned into a failure here, before the body is
  // parsed.
  if (response.status !== 200) throw new Error(`The map service answers ${response.status}`)
  return response.json()
}
