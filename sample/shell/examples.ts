import { openWith } from '../examples.ts'
import { contract } from '../pdf.ts'

openWith({ 'pages/webview/pdfWebview': { url: contract } })
