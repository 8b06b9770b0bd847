/** Documents, such as contracts and judgements: PDFs, and what office programs write. */
import { choosePdf } from '../platform/camera'
import { viewFile } from '../platform/links'
import { navigationOf, topScreen } from '../screens/stack'
import { pageUrl } from '../screens/url'
import { tellOn, whileLoading } from './feedback'
import { uploadSingleImage } from './photos/photos'

/**
 * Opens a document at a tap, by its address: in the phone's own viewer, or in a new tab of a browser. A PDF that the phone
 * can't show opens on a screen of the app, and of anything else the user hears.
 */
export async function openDocument(address: string | null | undefined) {
  const screen = topScreen.value!
  // The back end names whole addresses. Others are the app's own.
  const url = address?.startsWith('/') ? location.origin + address : (address ?? '')
  if (await whileLoading(() => viewFile(url), '加载中', screen)) return
  if (/^https?:[^?#]+\.pdf([?#]|$)/i.test(url)) {
    await navigationOf(screen).navigateTo(pageUrl('pages/webview/pdfWebview', { url }))
  } else tellOn(screen, '文件无法打开')
}

/** Lets the user choose a PDF, uploads it, and answers with its name and address. Nothing if they have thought better of it. */
export async function uploadPdf(): Promise<{ name: string; address: string } | undefined> {
  const file = await choosePdf()
  return file && { name: file.name, address: await whileLoading(() => uploadSingleImage(file), '上传中') }
}
