import { post } from './endpoint.ts'
import type { Id } from './types.ts'

export const deleteRedDot = post<{ redDotId: Id }>('/draloPublicRedDot/draloPublicRedDot/deleteRedDot_red')
