import type { PhoneUse, SmsReminder } from '@/api/chargeApi'
import type { Id } from '@/api/types'
import { who } from '@/common/session'
import { h5BaseUrl } from '@/common/settings'

/** A text message that asks an owner to pay, and the record that their number was used for it */
export interface Reminder {
  sms: SmsReminder
  phoneUse?: PhoneUse
  /** Records the use only once the message has opened. */
  opensFirst?: boolean
}

/** What the back end needs to write a reminder: the chosen fees, and the whole bill. */
export const smsAbout = (
  chosen: object[],
  bill: object,
  more: Omit<SmsReminder, 'orderList' | 'orderJson' | 'linkUrl' | 'userId'>,
): SmsReminder => ({
  ...more,
  orderList: JSON.stringify(chosen),
  orderJson: JSON.stringify(bill),
  linkUrl: `${h5BaseUrl}/#/pages/h5goTo/h5SmsPayment`,
  userId: who().user_id,
})

export const phoneUseOf = (pid: Id, name: string | null | undefined, entrance: string, type = '业主'): PhoneUse => ({
  ...who(),
  pid,
  view_reason: '员工APP发送催费短信',
  view_entrance: entrance,
  view_type: type,
  sensitive_info_type: 'MOBILE',
  viewed_person_name: name,
})
