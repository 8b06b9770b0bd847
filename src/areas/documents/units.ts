import { splicing } from '@/common/texts'

/** For whom a rule or a document is, by company, project, department and post: where it names no post, for all below as well. */
export const unitsText = (...units: [company: unknown, project: unknown, department: unknown, post: unknown]) =>
  splicing(false, units) + (units.every(Boolean) ? '' : '以下')
