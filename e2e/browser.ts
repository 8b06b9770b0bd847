import { existsSync } from 'node:fs'

/** Chromium comes with an npm package, so that the tests need nothing that npm doesn't bring. */
export async function chromiumPath(): Promise<string> {
  if (process.env.CHROMIUM) return process.env.CHROMIUM
  // Makes the package bring its system libraries too, so that any Linux machine will do.
  process.env.AWS_LAMBDA_JS_RUNTIME = 'nodejs24.x'
  // The fonts that it brings know no Chinese. The machine's own may.
  if (existsSync('/etc/fonts')) process.env.FONTCONFIG_PATH = '/etc/fonts'
  const { default: chromium } = await import('@sparticuz/chromium')
  return chromium.executablePath()
}
