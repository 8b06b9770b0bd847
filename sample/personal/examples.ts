/*
 * Registers the parameters with which some pages under pages/mine open as examples. Ids and names
 * come from people, so they match the rest of the sample data.
 */
import { openWith } from '../examples.ts'
import { people } from '../people.ts'

const { id: userId, name: userName } = people.manager
/**
 * Shared by both withdrawal pages; the second adds time, code and money5 to it.
 */
const draft = {
  user_id: people.head.id,
  money: 350,
  franchiseMoney: 0,
  userName: people.head.name,
  bankCard: '6217 **** **** 6688',
  bankName: '建设银行',
  cashMoney: '150',
  txType: 1,
} as const

openWith({
  'pages/mine/chat2': { val: { userId, userType: 1, userName }, logerInfo: { userName: people.head.name } },
  'pages/mine/reportLot': { by_user_id: userId },
  'pages/mine/withdrAwal2': { val: draft },
  'pages/mine/withdrAwal3': { val: { ...draft, time: '2026-05-06 10:20:00', code: 'TX6001', money5: 150 } },
  'pages/mine/qzLogin': { userId: people.head.id, uuid: 'that of a login' },
})
