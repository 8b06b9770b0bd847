import DOMPurify from 'dompurify'

/** All that a text may hold. None of it does anything, passes for a part of the app or covers it. */
const allowed = {
  ALLOWED_TAGS: [
    ...['h1', 'h2', 'h3', 'h4', 'h5', 'h6', 'p', 'div', 'section', 'blockquote', 'pre', 'hr', 'br'],
    ...['span', 'font', 'a', 'b', 'strong', 'i', 'em', 'u', 's', 'del', 'sub', 'sup', 'small', 'code'],
    ...['ul', 'ol', 'li', 'table', 'caption', 'colgroup', 'col', 'thead', 'tbody', 'tfoot', 'tr', 'th', 'td'],
    ...['img', 'video', 'source'],
  ],
  ALLOWED_ATTR: [
    ...['style', 'align', 'valign', 'color', 'size', 'bgcolor', 'border', 'width', 'height'],
    ...['href', 'src', 'alt', 'poster', 'controls', 'colspan', 'rowspan', 'start', 'type'],
  ],
  ALLOW_ARIA_ATTR: false,
  ALLOW_DATA_ATTR: false,
}
const allowedStyles =
  /^(color|background-color|display|width|height|line-height|vertical-align|(white-space|font|text|margin|padding|border|list-style)\b.*)$/

const purifier = DOMPurify(window)
purifier.addHook('afterSanitizeAttributes', (element) => {
  const { style } = element as HTMLElement
  for (const name of [...style]) if (!allowedStyles.test(name)) style.removeProperty(name)
})

/** Leaves of an HTML text what only shows itself, whoever has written it. For RichText. */
export const purify = (html: string): string => purifier.sanitize(html, allowed)
