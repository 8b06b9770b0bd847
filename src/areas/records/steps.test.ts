import { expect, test } from 'vitest'
import { readSteps, stepsOf, stepsText } from './steps'

test('steps survive the way to the back end and back, and what can’t be read is no step', () => {
  const key = Symbol()
  const steps = [
    { key, imgArr: ['/a.png', '/b.png'], textarea: '核对工具', videoArr: '/c.mp4' },
    { key, imgArr: [], textarea: '签字', videoArr: null },
    { key, imgArr: [], textarea: '离开' },
  ]
  const text = stepsText(steps)
  expect(text).toContain('{"imgArr":[{"url":"/a.png"},{"url":"/b.png"}],"textarea":"核对工具","videoArr":"/c.mp4"}')
  expect(text).toContain('{"imgArr":[],"textarea":"离开"}')
  expect(stepsOf({ workflow_step: text })).toEqual(steps.map((step) => ({ ...step, key: expect.any(Symbol) })))
  for (const workflow_step of [null, '', '[]']) expect(readSteps({ workflow_step })).toEqual([])
  for (const workflow_step of ['no JSON', '{}', 'null']) {
    expect(stepsOf({ workflow_step })).toEqual([])
    expect(readSteps({ workflow_step })).toBeUndefined()
  }
})
