import { chatApi } from '@/api'
import { lastChange } from '@/api/endpoint'
import type { UserData } from '@/api/types'
import { isCurrent, userData, who } from '@/common/session'
import { useReading } from '@/composables/useReading'

/** Changes one field of the user's record, as the others may have changed since a screen has read it. */
const change = (part: Partial<UserData>) => {
  if (userData.value) userData.value = { ...userData.value, ...part }
}

export const setPortrait = (userHeadPortrait: string) => change({ userHeadPortrait })
export const setIntroduction = (userBriefIntroduction: string) => change({ userBriefIntroduction })
export const setNumber = (userTel: string) => change({ userTel })

/** What can be read of the user's record. The rest comes with the login, and with the answer to its change. */
type Profile = Awaited<ReturnType<typeof chatApi.getuserInfoByLogger>>

/** Reads anew what people change of their record: that may have happened on another phone, or without an answer. */
export async function readProfile(): Promise<Profile> {
  const asked = who()
  const startedAt = performance.now()
  const user = await chatApi.getuserInfoByLogger({ userId: asked.user_id })
  // A change that was answered meanwhile knows better.
  if (isCurrent(asked) && lastChange <= startedAt) {
    const { userTel, userHeadPortrait } = user
    const read = Object.entries({ userTel, userHeadPortrait }).filter(([, value]) => value != null)
    change(Object.fromEntries(read))
  }
  return user
}

/** For a change of one field whose answer got lost: if the record holds what was `sent`, it is done. */
export function proofOf(field: keyof Profile, sent: () => string | undefined) {
  let user: Profile | undefined
  const read = useReading(async () => (user = await readProfile()))
  return { read, isDone: () => !!sent() && user?.[field] === sent() }
}
