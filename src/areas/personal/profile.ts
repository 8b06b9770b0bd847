import { userData } from '@/common/session'

/** Changes one field of the user's record, as the others may have changed since a screen has read it. */
const change = (part: Partial<NonNullable<typeof userData.value>>) => {
  if (userData.value) userData.value = { ...userData.value, ...part }
}

export const setPortrait = (userHeadPortrait: string) => change({ userHeadPortrait })
export const setIntroduction = (userBriefIntroduction: string) => change({ userBriefIntroduction })
export const setNumber = (userTel: string) => change({ userTel })
