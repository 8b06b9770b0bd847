import { expect, test } from 'vitest'
import { maskName } from './served'

test.each([
  [null, ''],
  ['王', '*'],
  ['王敏', '*敏'],
  ['张秀兰', '张*兰'],
  ['欧阳海燕', '欧阳*燕'],
  ['阿依古丽买买提', '阿依*丽买买提'],
])('the owner %s is kept as %s', (name, masked) => expect(maskName(name)).toBe(masked))
