import { expect, test } from 'vitest'
import { namesOf } from './names'

test('only namesakes show their posts', () => {
  const people = [
    { name: '李伟', post: '工程部-水电维修工' },
    { name: '孙海涛', post: '秩序部-巡逻岗' },
    { name: '李伟', post: '秩序部-巡逻岗' },
  ]
  expect(namesOf(people)).toEqual(['工程部-水电维修工-李伟', '孙海涛', '秩序部-巡逻岗-李伟'])
})
