import { record } from './endpoint.ts'
import type { BuildingNode, Id } from './types.ts'

/** The project's districts, with all that they hold. */
export const getRoomOwnerall = record<{ proId: Id; no_owner: 1 }, { building?: BuildingNode[] | null }>(
  '/api/sys/project_dis_tower_owner',
)
