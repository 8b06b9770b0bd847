import { expect, test } from 'vitest'
import { maskOwner } from './owners'

test.each([
  [null, '', ''],
  ['王', '', ''],
  ['王伟', '*伟', '王*'],
  ['王志强', '王*强', '王*强'],
  ['欧阳慕晴', '欧*慕晴', '欧**晴'],
  ['古丽娜扎尔', '古*娜扎尔', '古**扎尔'],
])('the name %s is masked in both ways', (name, lightly, fully) => {
  expect(maskOwner(name, { hidesFirst: true, hidden: 1 })).toBe(lightly)
  expect(maskOwner(name)).toBe(fully)
})
