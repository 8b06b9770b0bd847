import { chatApi } from '@/api'
import { isCurrent, userData, who } from '@/common/session'

/** Changes one field of the user's record, as the others may have changed since a screen has read it. */
const change = (part: Partial<NonNullable<typeof userData.value>>) => {
  if (userData.value) userData.value = { ...userData.value, ...part }
}

export const setPortrait = (userHeadPortrait: string) => change({ userHeadPortrait })
export const setIntroduction = (userBriefIntroduction: string) => change({ userBriefIntroduction })
export const setNumber = (userTel: string) => change({ userTel })

/** Reads the user's number anew: it may have changed on another phone, or without an answer. */
export async function readNumber(): Promise<string> {
  const asked = who()
  const { userTel } = await chatApi.getuserInfoByLogger({ userId: asked.user_id })
  if (isCurrent(asked)) setNumber(userTel)
  return userTel
}
