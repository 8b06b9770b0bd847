import type { LibraryDocument } from '@/api/fileApi'
import { companyName } from '@/common/scope'
import { splicing } from '@/common/texts'

/** For whom a rule or a document is, by company, project, department and post: where one is missing, for all below as well. */
export const unitsText = (...units: [company: unknown, project: unknown, department: unknown, post: unknown]) =>
  splicing(false, units) + (units.every(Boolean) ? '' : '以下')

export const documentUnits = ({ org_id, org_name, project_name, dept_names, post_names }: LibraryDocument) =>
  unitsText(companyName(org_id, org_name ?? ''), project_name, dept_names, post_names)
