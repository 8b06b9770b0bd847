import { list, post, record } from './endpoint.ts'
import type { LawsuitDetail, LawsuitParty } from './reimApi.ts'
import type { Id, ListPage, Who } from './types.ts'

/** A document of the library. The units say whom it is for. */
export interface LibraryDocument {
  file_title: string
  file_number?: string | null
  file_kind?: string | null
  /** The category, such as 劳动合同 */
  file_kind_child?: string | null
  /** Where the file is, or several of them, joined with @ */
  file_path?: string | null
  file_text?: string | null
  /** Who has added it, and when */
  user_name?: string | null
  create__time?: string | null
  org_id?: Id | null
  org_name?: string | null
  project_name?: string | null
  dept_names?: string | null
  post_names?: string | null
  /** The user's unread mark, for deleteRedDot, or 0 */
  red_dot_id: number
}

export interface LibraryQuery {
  effective: 1
  pageIndex: number
  user_id: Id
  org_id: null
  pro_id: Id
  file_kind: string
  file_kind_child: string
}

/** A closed lawsuit. Fields are missing where they don't apply. */
export interface Judgment extends Omit<LawsuitDetail, 'information' | 'sentence_images'> {
  org_id?: Id | null
  /** The day on which it was closed */
  sentence_times?: string | null
  /** 1 业主, anything else 其他 */
  defendant_people?: number | null
  information?: Defendant[] | null
  /** Who appeals, and against whom: 1 一审原告, anything else 一审被告 */
  first_instance?: number | null
  first_instance_people?: number | null
  /** The same for a retrial, each with their side in the second instance: 1 二审上诉人, anything else 二审被上诉人 */
  second_instance?: number | null
  instance?: number | null
  second_instance_people?: number | null
  instance1?: number | null
  /** How many days before the hearing */
  before_day_remind?: number | string | null
  /** A list of addresses, or a single one */
  sentence_images?: string[] | string | null
}

/** One on the other side. How companies are described depends on who has registered the lawsuit. */
export interface Defendant extends LawsuitParty {
  other_phone?: string | null
  the_unit_address?: string | null
  enterprise_the_contact?: string | null
  enterprise_contact_phone_number?: string | null
}

export const getFileList = list<LibraryQuery, ListPage<LibraryDocument>>(
  '/rest/v1/draloOaFileService/getDraloOaFileListPageByEffective',
)
export const getMyFiles = list<Who & { file_kind: '我的文件'; pageIndex: number }, ListPage<LibraryDocument>>(
  '/rest/v1/draloOaFileService/getMyFiles',
)
export const fileAll = post('/rest/v1/draloOaFileService/getDraloOaFilePageByFileListEmployee')
export const fileById = record<{ file_number: string; org_id: Id }, LibraryDocument>(
  '/rest/v1/draloOaFileService/getDraloOaFileByFile_number',
)
export const transferList = post('/rest/v1/draloOaFileService/updateDraloOaFileById')
export const sentenceList = list<Who & { case_state: 3; name: null; pageIndex: number }, ListPage<Judgment>>(
  '/rest/v1/draloOaLitigationService/getDraloOaLitigationListPageByCondition',
)
export const deleteRedDot = post<{ redDotId: Id }>('/draloPublicRedDot/draloPublicRedDot/deleteRedDot_red')
