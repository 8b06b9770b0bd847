import { expect, test } from 'vitest'
import { latestDecision } from './latest-decision'

test.each([
  ['a refusal ends the flow', [2, 3], 0],
  ['the last of two has agreed', [1, 1], 1],
  ['the second is still to decide', [1, 0], 0],
  ['revoked before anybody decided', [3, 3], -1],
])('%s', (_, states, index) => {
  const steps = states.map((approval_state) => ({ approval_state }))
  expect(latestDecision(steps)).toBe(steps[index])
})
