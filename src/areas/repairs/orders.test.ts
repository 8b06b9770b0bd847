import { expect, test } from 'vitest'
import { picturesOf } from './orders'

test.each<[string | null, string[]]>([
  ['["a.png","b.png"]', ['a.png', 'b.png']],
  ['"a.png,b.png"', ['a.png', 'b.png']],
  ['[]', []],
  ['""', []],
  ['', []],
  ['null', []],
  [null, []],
  ['a.png', []],
])('the pictures %j are %j', (repairsPicture, pictures) => expect(picturesOf(repairsPicture)).toEqual(pictures))
