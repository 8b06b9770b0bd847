import { locked, record } from './endpoint.ts'
import type { Id, Who } from './types.ts'

export const AnswerRed = record<Who & { selectType: number }, { count1: number; count2: number; count3: number }>(
  '/rest/v1/draloUserCenterRemindServiceImpl/getHuiDaWenidChaXun',
)
/** Declares a standard answer void, with the reason. */
export const getZuoFei = locked<Who & { id: Id; anLibrary_cancel_content: string }>(
  '/rest/v1/draloOaAnswerService/getMyselfReply',
)
