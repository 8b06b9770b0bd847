/** The shapes that several API modules share, with the names that the back end gives their fields. */

/** The back end sends ids as numbers or as digits. */
export type Id = number | string

/** The user and the company, as most requests name them. */
export interface Who {
  user_id: Id
  org_id: Id
}

/** A page of a list, or all rows of a short one. */
export interface ListPage<Row> {
  datalist: Row[]
  isEndPage?: boolean
  total?: number
}

/** The page form of cycle plans, the chat history and the address book. */
export interface DataListPage<Row> {
  dataList: Row[]
  total?: number
  pages?: number
}

/** The page form of meter readings, to-dos and performance figures. */
export interface RecordPage<Row> {
  records: Row[]
  total?: number
  pages?: number
  current?: number
}

/** The page form of repair orders. */
export interface AllPage<Row> {
  all: Row[]
  total: number
  curPage?: number
  pageSize?: number
}

/** A reply whose text confirms to the user what has happened. */
export interface Told {
  msg?: string
}

/** A tab that only those may open who hold its menu right. */
export interface MenuTab {
  name: string
  menuId: Id
  /** Whether the user may open it, once the back end has been asked. */
  state?: boolean
  count?: number
}

export interface UserData {
  userId: Id
  userName: string
  userTel: string
  /** 2 is a woman. */
  userSex?: number
  userHeadPortrait?: string
  userBriefIntroduction?: string
  userCardCode?: string
  nickName?: string
  orgId?: Id
  orgName?: string
  address?: string
  companyAddress?: string
  detailedAddress?: string
}

/** A company that employs the user. */
export interface OrgDeta {
  orgId: Id
  orgName: string
  orgShortName?: string
  orgLogo?: string
  orgLegalPersonId?: Id
  address?: string
  companyAddress?: string
  orgAddress?: string
}

/** The user's post in the current company. */
export interface ProDeta {
  employee_project_id?: Id
  project_name?: string
  employee_org_id?: Id
  employee_org_project_id?: Id
  org_name?: string
  orgLogo?: string
  postName?: string
  departmentName?: string
  user_name?: string
  employee_code?: string
}

/** A company or project in which the user may act. */
export interface ScopeNode {
  /** 1 is a company, 2 a project. */
  node_type: number | string
  node_id: Id
  node_name: string
  /** A project's company. */
  organize_id?: Id
}

/** A district, tower, unit or room of a project, each with what it holds. */
export interface BuildingNode {
  /** The name to show, at every level. */
  buildDistrictCode?: string | null
  /** The id of a district or room. Where it is missing, infoId is, and the other way round for towers and units. */
  buildId?: Id | null
  infoId?: Id | null
  childList?: BuildingNode[] | null
}

/** A comment on a snapshot */
export interface SnapshotComment {
  id: Id
  user_id: Id
  userName: string
  /** The portrait comes under either name. */
  headImg?: string | null
  user_head_portrait?: string | null
  begin_time: string
  comment_content: string
  /** Whether the user likes it. */
  sfClick: number | boolean
  click_fabulous_count: number
  replyTotal: number
  /** Whether the user follows its author. */
  concernFlag?: number | boolean
}

/** A company, project, department or post: has the id and the name of the level that was asked for. */
export interface OrganisationUnit {
  org_id?: Id
  org_name?: string
  project_id?: Id
  project_name?: string
  dept_id?: Id
  dept_name?: string
  post_id?: Id
  post_name?: string
}

/** One of the posts that somebody holds. */
export interface EmployeePost {
  orgId?: Id
  orgName?: string
  projectName?: string
  orgDeptName?: string
  orgPostName?: string
}

/** One step of an approval: who decides, and what they decided. */
export interface ApprovalStep {
  head_portrait?: string
  approval_user_name: string
  approval_time?: string
  approval_note?: string
  /** 0 待审批, 1 已通过, 2 已拒绝, anything else 未审批 */
  approval_state: number
  /** The approver's posts in words, put together on the phone */
  splicing?: string
}

/** A payment that waits for the payer: the key of the payment page, and the code by which to ask for its state. */
export interface PaymentOrder {
  key: string
  code: string
}

/** Only the text 0 means paid. */
export interface PaymentState {
  code?: number | string | null
}

/** The room of a bill for property fees, heating or cooling */
export interface BilledRoom {
  roomId: Id
  /** Its name */
  roomInfo: string
  roomNature?: string | null
  ownerName?: string | null
  ownerTel?: string | null
  /** Square metres */
  area?: number | string | null
}

/** An employee to choose: sys_user_id is the person's user id. */
export interface Colleague {
  sys_user_id: Id
  employee_name: string
}

/** A unit of the organisation or, at the last level, an employee */
export interface OrganisationMember extends OrganisationUnit, Partial<Colleague> {
  employee_id?: Id
}

/** An answer that says by a code of its own whether anything was done, 0 if so, and otherwise by msg why not. */
export interface InnerAnswer<Data = unknown> extends Told {
  code?: number
  data?: Data | null
}

/** A node of a tree in which one ticks whom one means. */
export interface ChoiceNode {
  id: Id
  /** The name to show */
  nam: string
  choose?: boolean
  lower?: ChoiceNode[] | null
}
