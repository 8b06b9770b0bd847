import type { Meeting, SignIns } from '@/api/meetingApi'

/** What a meeting is called by its met_type. Its own screen has another word for the third. */
export const meetingKinds: Record<number, string> = { 1: '周会', 2: '月会', 3: '总会', 4: '临时会议' }
export const meetingManners: Record<number, string> = { 1: '现场会议', 2: '网络会议' }

export const isOnline = ({ met_manner }: Pick<Meeting, 'met_manner'>) => Number(met_manner) === 2
/** Whether it was cancelled, or has ended */
export const isOver = ({ met_state }: Pick<Meeting, 'met_state'>) => [3, 4].includes(Number(met_state))
export const hasEnded = ({ met_state }: Pick<Meeting, 'met_state'>) => Number(met_state) === 4

/** By its agree_type */
export const opinions = ['', '同意', '反对', '弃权']

/** By the meet_sign less 1 */
export const signInWords = ['未签到', '已签到']

/** Who hasn't signed in, and who has */
export const everybodyIn = ({ notSignIn, hasSignIn }: SignIns) => [...(notSignIn ?? []), ...(hasSignIn ?? [])]
