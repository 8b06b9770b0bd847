import { list } from './endpoint.ts'
import type { Id, ListPage, Who } from './types.ts'

/** Level 1 asks for the companies in which the user may act. */
export const applyUser = list<Who & { level: number }, ListPage<{ org_id: Id; org_name: string }>>(
  '/rest/v1/draloOaWorkflowService/applyUser',
)
