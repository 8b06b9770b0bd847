import { expect, test } from 'vitest'
import { editable, htmlOf } from './typed-text'

test('readers see what was typed, and whoever edits it gets it back', () => {
  const typed = '气温 < 5 度时停工\n“A&B” 单元除外 &lt;重要&gt;'
  expect(htmlOf(typed)).toBe('气温 &lt; 5 度时停工<br>“A&amp;B” 单元除外 &amp;lt;重要&amp;gt;')
  expect(editable(htmlOf(typed)).text).toBe(typed)
})

test.each(['<p>各位同事：</p><p><b>停水</b></p>', '第一条&nbsp;停水<br>第二条', '气温 < 5 度'])('%s keeps its markup', (html) => {
  const { text, toHtml } = editable(html)
  expect(toHtml(text)).toBe(html)
})
