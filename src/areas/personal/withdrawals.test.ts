import { expect, test } from 'vitest'
import { problemOf } from './withdrawals'

const wallet = { user_id: 1, franchiseMoney: 0, openid: 'wx', bankId: 7 }

test.each([
  [0, '100', 300, undefined],
  [0, '200', 200, undefined],
  [0, '150.005', 300, '金额最多两位小数'],
  [0, '200.01', 300, '微信最高提现金额为200￥'],
  [0, '99.99', 300, '最低提现金额100￥'],
  [0, '', 300, '最低提现金额100￥'],
  [0, '160', 150, '余额不足'],
  [1, '20000', 30_000, undefined],
  [1, '20000.01', 30_000, '银行卡最高提现金额为20000￥'],
] as const)('to %s, %s yuan of %s: %s', (txType, cashMoney, money, problem) => {
  expect(problemOf({ ...wallet, txType, cashMoney, money })).toBe(problem)
})

test('money has to go somewhere', () => {
  const draft = { ...wallet, cashMoney: '150', money: 300 }
  expect(problemOf({ ...draft, txType: 0, openid: null })).toBe('请绑定微信')
  expect(problemOf({ ...draft, txType: 1, bankId: null })).toBe('请绑定银行卡')
})
