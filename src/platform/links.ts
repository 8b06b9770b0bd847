import { AppLauncher } from '@capacitor/app-launcher'
import { FileViewer } from '@capacitor/file-viewer'
import { onPhone } from './system'

const schemes = ['https:', 'http:', 'market:', 'tel:', 'sms:']

/**
 * Opens an address outside of the app, like a web page or a store, and answers whether something opened.
 * Addresses come from the back end too: those of any other kind open nothing.
 */
export async function openAddress(address: string): Promise<boolean> {
  if (!schemes.includes(schemeOf(address))) return false
  if (onPhone) return (await AppLauncher.openUrl({ url: address })).completed
  if (/^https?:/i.test(address)) open(address, '_blank', 'noopener')
  else location.href = address
  return true
}

function schemeOf(address: string): string {
  try {
    return new URL(address).protocol
  } catch {
    return ''
  }
}

/** Shows a file in the phone's own viewer, or in a new tab, and answers whether it could. Screens take `openDocument`. */
export async function viewFile(address: string): Promise<boolean> {
  if (!/^https?:$/.test(schemeOf(address))) return false
  if (!onPhone) return openAddress(address)
  return FileViewer.openDocumentFromUrl({ url: new URL(address).href }).then(
    () => true,
    () => false,
  )
}

export const call = async (number: string | null | undefined) => Boolean(number) && openAddress(`tel:${number}`)

/** Opens a text message, which the user then sends. Several numbers are joined by semicolons. */
export function writeSms(numbers: string, text: string) {
  // Android reads what follows the ?, iPhones what follows the &.
  return openAddress(`sms:${numbers}${text && `?&body=${encodeURIComponent(text)}`}`)
}
