import { expect, test } from 'vitest'
import { createSSRApp, h } from 'vue'
import { renderToString } from 'vue/server-renderer'
import instructionsVue from './instructionsVue.vue'

const claims = { await: 3, agree: 0, reject: 1 }

test.each([
  [0, '待审批'],
  [1, '已通过'],
  ['1', '已通过'],
  ['2', '已拒绝'],
  [7, '未审批'],
  ['', '未审批'],
  [null, '未审批'],
  [undefined, '未审批'],
  [3, '待审批', claims],
  [0, '已通过', claims],
  ['', '未审批', claims],
])('a step with the state %j reads %s', async (approval_state, label, actionsType?) => {
  const step = { approval_user_name: '李建国', approval_time: '2024-05-06 14:30:59', approval_state }
  const html = await renderToString(createSSRApp(() => h(instructionsVue, { dataList: [step], actionsType })))
  const text = html.replace(/<[^>]*>/g, ' ')
  expect(text).toContain(label)
  expect(text).toContain('2024-05-06 14:30 ')
})
