/** What somebody has typed, as the HTML that readers get */
export const htmlOf = (text: string) =>
  text.replace(/&/g, '&amp;').replace(/</g, '&lt;').replace(/>/g, '&gt;').replace(/\n/g, '<br>')

/** Markup that nobody has typed in the app: more than line breaks, and the marks that stand for those of a text */
const isFormatted = (html: string) => /<(?!br\s*\/?>)|&(?!(amp|lt|gt);)/i.test(html)

/**
 * A text to edit, and the way back to its HTML. One that was formatted elsewhere stays as it is, with its markup, which would
 * otherwise be lost.
 */
export function editable(html: string): { text: string; toHtml: (text: string) => string } {
  if (isFormatted(html)) return { text: html, toHtml: (text) => text }
  const text = html
    .replace(/<br\s*\/?>/gi, '\n')
    .replace(/&lt;/g, '<')
    .replace(/&gt;/g, '>')
    .replace(/&amp;/g, '&')
  return { text, toHtml: htmlOf }
}
