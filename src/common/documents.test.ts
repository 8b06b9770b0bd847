import { expect, test, vi } from 'vitest'
import { openDocument } from './documents'

const { openDocumentFromUrl, navigateTo, tellOn } = vi.hoisted(() => ({
  openDocumentFromUrl: vi.fn(),
  navigateTo: vi.fn(),
  tellOn: vi.fn(),
}))
vi.mock('@capacitor/file-viewer', () => ({ FileViewer: { openDocumentFromUrl } }))
vi.mock('../platform/system', () => ({ onPhone: true, PhoneError: Error }))
vi.mock('../screens/stack', () => ({ topScreen: { value: {} }, navigationOf: () => ({ navigateTo }) }))
vi.mock('./feedback', () => ({ tellOn, whileLoading: (work: () => unknown) => work() }))
vi.mock('./photos/photos', () => ({}))
vi.stubGlobal('location', { origin: 'https://app.example.com' })

test('a phone shows documents in its own viewer', async () => {
  openDocumentFromUrl.mockResolvedValue(undefined)
  await openDocument('https://files.example.com/合同 1.docx')
  await openDocument('/files/a.pdf')
  expect(openDocumentFromUrl.mock.calls).toEqual([
    [{ url: 'https://files.example.com/%E5%90%88%E5%90%8C%201.docx' }],
    [{ url: 'https://app.example.com/files/a.pdf' }],
  ])
  expect(navigateTo).not.toHaveBeenCalled()
  expect(tellOn).not.toHaveBeenCalled()
})

test.each([
  ['https://files.example.com/a.PDF?version=2', true],
  ['https://files.example.com/a.docx?from=b.pdf', false],
  ['https://', false],
  ['javascript:alert(1)//a.pdf', false],
  [undefined, false],
])('where the phone can’t show %s, the app does: %s', async (address, isPdf) => {
  navigateTo.mockClear()
  tellOn.mockClear()
  openDocumentFromUrl.mockRejectedValue(new Error('OS-PLUG-FLVW-0010'))
  await openDocument(address)
  expect(navigateTo.mock.calls).toEqual(isPdf ? [[`pages/webview/pdfWebview?url=${encodeURIComponent(address!)}`]] : [])
  expect(tellOn).toHaveBeenCalledTimes(isPdf ? 0 : 1)
})
