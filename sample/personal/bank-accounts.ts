/** The accounts to which people get their wages and expenses. */
import type { BankAccount } from '../../src/api/userApi.ts'
import { nextId } from '../common.ts'
import type { Account } from '../people.ts'
import type { Caller } from '../serve.ts'
import { perWorld } from '../worlds.ts'

/**
 * Each holder in this list has exactly one account with default_card 1 and exactly one with
 * bank_card_purpose 1. For the caretaker these are two different accounts, for the others the same
 * one.
 */
export const accountsIn = perWorld(() => {
  const account = (holder: Account, bank_deposit: string, card_number: string, isDefault = true, isForWages = true) => ({
    holder,
    id: nextId(),
    bank_deposit,
    card_number,
    default_card: Number(isDefault),
    bank_card_purpose: Number(isForWages),
  })
  return [
    account('caretaker', '中国建设银行呼和浩特滨河路支行', '6217000180001234567', true, false),
    account('caretaker', '内蒙古自治区农村信用社联合社呼和浩特市赛罕区昭乌达路分社', '6228480098765432118', false, true),
    account('repairer', '中国农业银行呼和浩特赛罕支行', '6228480098700011223'),
    account('cashier', '中国工商银行呼和浩特新华街支行', '6222020602001234561'),
    account('manager', '中国建设银行呼和浩特滨河路支行', '6217000180001234575'),
    account('head', '中国银行呼和浩特分行', '6216600100001234560'),
  ]
})

/**
 * The array is a new one, but its elements are those of the store: changing an account here
 * changes it for good, while adding to this array doesn't.
 */
export const ownAccounts = (caller: Caller) => accountsIn(caller).filter(({ holder }) => holder === caller.account)

/**
 * Both flags start at 0, so a new account takes neither role from an existing one.
 */
export function openAccount(caller: Caller, { bank_deposit, card_number }: Pick<BankAccount, 'bank_deposit' | 'card_number'>) {
  const account = { holder: caller.account, id: nextId(), bank_deposit, card_number, default_card: 0, bank_card_purpose: 0 }
  accountsIn(caller).push(account)
  return account
}
