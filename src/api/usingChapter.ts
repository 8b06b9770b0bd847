import { record, rows } from './endpoint.ts'
import type { Id, OrganisationUnit } from './types.ts'

/** One of the user's departments, for which they may apply for a seal */
export interface SealIdentity {
  /** The department */
  id: Id
  name: string
  org_id?: Id | null
  project_id?: Id | null
}

export interface Seal {
  id: Id
  /** Its name */
  stamp_type: string
  /** The address of a picture */
  seal_photo?: string | null
}

export interface SealLists {
  stampHeadOfficeList?: Seal[] | null
  stampBranchOfficeList?: Seal[] | null
  stampProList?: Seal[] | null
}

export const getDeptInfo = rows<{ org_id: Id }, SealIdentity>('/api/sys/getDeptListByOrgIdAndUserId')
/** Takes the whole identity. */
export const getOrgAndPro = record<
  SealIdentity & { user_id: Id },
  { orgList?: OrganisationUnit[] | null; projectList?: OrganisationUnit[] | null }
>('/api/sys/getOrgAndProjectList')
/** Asked without a project for the seals of companies, and with one for those of the project */
export const getSealTypes = record<{ org_id: Id; pro_id: Id | null }, SealLists>(
  '/rest/v1/draloOaStampInstallService/getStampInstallList',
)
