/*
 * Hands `openWith` example parameters for pages, keyed by page path, as soon as the module is
 * loaded.
 */
import { exampleProcedure } from './procedures.ts'
import { openWith } from '../examples.ts'

/**
 * Two of the pages get this whole record, the edit page only its id.
 */
const item = exampleProcedure
openWith({
  'pages/organization/detailOrganization': { obj: { id: 1601, type: 3, workType: 0 } },
  'pages/organization/workOrganization': { id: 1605 },
  'pages/organization/workCycleplan': { id: 1606 },
  'pages/report/reportDetail': { item: 1603, type: 0 },
  'pages/report/personDetail': { org_id: 12, project_id: 101, user_id: 1004 },
  'pages/workPublicityDetail/workPublicityDetail': { id: 1501, type: 1 },
  'pages/workPress/detailWorkPress': { item },
  'pages/workPress/securityStaffDetail': { item },
  'pages/workPress/editWorkProcess': { id: item.id },
})
