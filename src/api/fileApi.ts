import { list, post, record } from './endpoint.ts'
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

/** A lawsuit of the company. Fields are missing where they don't apply. */
interface Lawsuit {
  id: Id
  org_name: string
  liti_name: string
  /** 1 待受理, 4 待审理, 5 待开庭, 2 待结案, 3 已结案 */
  case_state: number
  /** 1 胜诉, 2 败诉, 3 调解, 5 撤诉, 6 驳回 */
  close_state?: number | null
  /** 1 一审, 2 二审, 3 再审 */
  case_count?: number
  /** The company is 1 原告, anything else 被告. */
  book_org_iden?: number
  submission_time?: string | null
  /** Who has registered it */
  user_name?: string | null
  register_time?: string | null
  /** 1 现场立案, 2 网上立案, 3 邮递立案 */
  filing_method?: number | string | null
  filing_money?: number | string | null
  case_number?: string | null
  cause_request?: string | null
  liti_remarks?: string | null
  liti_images?: string[] | null
  open_court_time?: string | null
  remind_people_name?: string[] | null
  open_court?: string | null
  open_court_s?: string | null
  court_address?: string | null
  judge_name?: string | null
  judge_number?: string | null
  mediate_time?: string | null
  mediate_reason?: string | null
  /** Picture addresses, joined with commas */
  mediate_image?: string | null
  charges_time?: string | null
  charges_reason?: string | null
  sentence_time?: string | null
  /** A list of picture addresses, or a single one */
  sentence_images?: string[] | string | null
}

/** A closed lawsuit */
export interface Judgment extends Lawsuit {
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
  /** 1 前一天, anything else 前两天 */
  before_day_remind?: number | string | null
}

export interface Defendant {
  /** 0 自然人, 1 法人, each with fields of its own */
  identity?: number
  name?: string | null
  certificate_id?: string | null
  national?: string | null
  age?: number | string | null
  phone?: string | null
  other_phone?: string | null
  to_live?: string | null
  the_unit_address?: string | null
  corporate_office_address?: string | null
  enterprise_the_contact?: string | null
  enterprise_contact_phone_number?: string | null
  /** Picture addresses: both sides of the identity card, or business licence and published information */
  id_card_positive?: string | null
  id_card_reverse?: string | null
  the_business_license?: string | null
  enterprise_information?: string | null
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
