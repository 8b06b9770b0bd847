import { post } from './endpoint.ts'
import type { Who } from './types.ts'

export const AnswerRed = post<Who & { selectType: number }, { count1: number; count2: number; count3: number }>(
  '/rest/v1/draloUserCenterRemindServiceImpl/getHuiDaWenidChaXun',
)
