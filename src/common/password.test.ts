import { expect, test } from 'vitest'
import { passwordStrength } from './password'

test.each([
  ['abcd1234', '弱'],
  ['abcd123!', '强'],
  ['abcd1234!', '强'],
  ['abcd1234_', '弱'],
  ['abc123!', '弱'],
  ['12345678!', '弱'],
  ['abcdefgh12', '中'],
  ['abcd_1234密码', '中'],
  // Longer ones rate lower: the short rule comes first.
  ['abcd1234!!', '中'],
  ['abcdefghijkl', '弱'],
])('%s is %s', (password, strength) => expect(passwordStrength(password)).toBe(strength))
