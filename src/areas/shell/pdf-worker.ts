// A worker knows nothing of what the page has added.
import 'core-js/stable'
import 'pdfjs-dist/legacy/build/pdf.worker.min.mjs'
