/** Takes from a browser of today what the oldest phones' web views lack, so that a test fails if the app needs it. */
import data, { type CompatStatement, type Identifier } from '@mdn/browser-compat-data' with { type: 'json' }

/** As PHONES.md promises, and as vite.config.ts builds. */
const oldest = { webview_android: 80, webview_ios: 15 } as const

interface Feature {
  name: string
  /** Without one, all of it is missing. */
  member?: string
}

export const missing = Object.entries({ ...data.javascript.builtins, ...data.api } as Record<string, Identifier>).flatMap(
  ([name, { __compat, ...members }]): Feature[] => {
    if (cameLater(__compat)) return [{ name }]
    const later = Object.keys(members).filter((member) => cameLater(members[member]!.__compat))
    return later.map((member) => ({ name, member }))
  },
)

/** What never came to phones is left alone: the app asks for it before it uses it. */
function cameLater(feature?: CompatStatement): boolean {
  return Object.entries(oldest).some(([webView, version]) => {
    const support = [feature?.support[webView as keyof typeof oldest] ?? []].flat()
    const releases = support.filter(({ flags, prefix, alternative_name }) => !flags && !prefix && !alternative_name)
    return releases.length > 0 && releases.every(({ version_added }) => Number(version_added) > version)
  })
}

/** Runs in the page before the app. */
export function forget(features: Feature[]) {
  const scope = globalThis as unknown as Record<string, { prototype?: object } | undefined>
  for (const { name, member } of features) {
    const owner = name === 'TypedArray' ? Object.getPrototypeOf(Int8Array) : scope[name]
    if (!member) delete scope[name]
    else if (member.endsWith('_static')) delete owner?.[member.replace('_static', '')]
    else for (const holder of [owner, owner?.prototype]) delete holder?.[member]
  }
}
