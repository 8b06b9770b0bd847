import { find, list, post, record, rows } from './endpoint.ts'
import type { AllPage, Id, ListPage, OrganisationMember, Who } from './types.ts'

/** What an owner has reported from inside a home. */
export interface RepairOrder {
  id: Id
  /** The number of the order, by which its payment is asked for as well. */
  repairsCode: string
  /**
   * 1 filed, 2 taken in by customer service, 3 dispatched, 4 accepted by the repairer, 5 in repair, 6 ended,
   * 7 cancelled by customer service, 8 cancelled by the owner
   */
  repairsStatus: number | string
  /** Once the repair has ended: 1 unpaid, 2 paid, 3 free of charge. */
  moneyState: number | string
  money: number | string
  /** The room, without the project. */
  address: string
  projectName: string
  buildDistrictCode?: string | null
  buildTowerCode?: string | null
  roomUnitNumber?: string | null
  roomCode?: string | null
  roomId: Id
  userName: string
  userTel: string | null
  subjectName: string
  repairsInfo: string
  /** JSON: a list of addresses, or one text of addresses joined with commas. */
  repairsPicture: string | null
  repairsCreateTime: string
  /** When the owner wants the visit. */
  repairsAppointmentStartTime: string
  repairsAppointmentEndTime: string
  /** The visit as arranged by customer service. */
  toDoorTime: string | null
  /** The dispatch to the user, or else the order's first one. Empty before any. */
  sendOrdersId: Id
}

export interface RepairOrderRow extends RepairOrder {
  createTime: string
  /** How long the order may still wait to be accepted, in words. */
  surplusTime?: string | null
  /** Whether the order waits for the user. */
  dot?: number
}

/** The dispatch of an order to one repairer. It has no id: repairer, dispatcher and time together tell which one it is. */
export interface SendOrder {
  sysEmpUserName: string
  sysEmpUserTel: string | null
  /** Who dispatched the order. */
  sysUserName: string
  createTime: string
  /** 3 the repair has begun, 4 this repairer has finished. */
  status: number
  beginTime: string | null
  endTime: string | null
  /** Seconds worked */
  time: number
  orderMoney: number | string
  attentionInfo: string | null
  /** Picture addresses, joined with commas. */
  picture: string | null
}

export interface RepairDetail {
  repairsUser: RepairOrder
  /** The user's own dispatch comes first. */
  orders: SendOrder[] | null
  attentionInfo: string | null
  /** Seconds worked by all repairers */
  all_time: number
  /** Yuan per hour, despite its name */
  every_minute: number
  proId: Id
  orderHaveEnd: boolean
}

/** A repair that the user has filed for an owner, known by its repairs_code. */
export interface ProxyRepair {
  address: string
  user_name: string
  user_tel: string
  room_id: Id
  subjectName: string
  repairs_code: string
  /** The codes of repairsStatus and moneyState. */
  repairs_status: number
  money_state: number
  repairs_appointment_start_time?: string | null
  repairs_appointment_end_time?: string | null
  repairs_info: string
  /** JSON: a list of addresses. */
  repairs_picture: string | null
  repairs_matters_need_attention: string | null
  money: number | string
  ordersInfo?: ProxyRepairDispatch | null
}

export interface ProxyRepairDispatch {
  /** When the repair was reported. */
  begin_time: string
  /** When it was dispatched. */
  create_time: string | null
  /** The repairer */
  user_name: string | null
  user_tel: string | null
  todoor_time: string | null
  /** Who dispatched it. */
  sys_user_name: string | null
  /** When the repair began. */
  operation_time: string | null
  /** Seconds worked */
  time: number | null
  /** Picture addresses, joined with commas. */
  picture: string | null
}

/** Whom to send. A lone repairer may be left open down to the post. */
export interface RepairWorker {
  orgId: Id | null
  proId: Id | null
  deptId: Id | null
  postId: Id | null
  employeeId: Id | null
}

export interface RepairWorkerQuery extends Who {
  /** 1 companies, 2 projects, 3 departments, 4 posts, 5 employees */
  level: number
  project_id?: Id | null
  dept_id?: Id | null
  post_id?: Id | null
  /** The project selected on this phone. */
  right_project_id: Id
  /** The order to which employees are added. */
  data_id?: Id
}

export interface RepairListQuery {
  /** 1 customer service's orders, 2 those dispatched to the user */
  status: number
  curPage: number
  limit: number
  proId: Id | null
  user_id: Id
  type: 1
  result: null
  createTime: null
}

export const changeCompany = post<{ org_id: Id; userId?: Id }>('/rest/v1/app_switchover_organize')

// Orders

/** What the types mean is up to the tabs of the calling screen. */
export const repairList = list<
  { org_id: Id; type: number; curPage: number; limit: number },
  AllPage<Pick<RepairOrder, 'id' | 'sendOrdersId' | 'address' | 'repairsCreateTime'>>
>('/rest/v1/get_repairs_user_sure_order', 'all')
/** Answers nothing at all where there is nothing. */
export const repairsUserList = list<RepairListQuery, { all: RepairOrderRow[] }>('/api/sys/repairs_user_list', 'all')
export const repairDetail = record<{ type?: number | null; repairsId: Id }, RepairDetail>('/rest/v1/owner_repairs_info_by_emp')

// The repairer

/** Accepts (status 1) or refuses (2) the dispatch that id names, with the reason for a refusal. */
export const orderOn = post<{ repartsId: Id; id: Id; status: 1 | 2; info: string }>('/rest/v1/repairs_user_sure_order')
/** predictTime is in minutes. */
export const startRepair = post<{ repairsId: Id; sendOrderId: Id; weiXiu: 1; predictTime: number }>(
  '/rest/v1/emp_begin_to_repair',
)
/** Pauses (state 1) or resumes (0) after so many seconds of work. */
export const beginRepair = post<{ sendOrderId: Id; time: number; state: 0 | 1 }>('/rest/v1/suspend_begin_to_repair')
/** Takes one to three picture addresses, joined with commas, and tells whether all repairers have finished. */
export const endRepair = post<{ repairsId: Id; sendOrderId: Id; time: number; picture: string }, { orderIsEnd: boolean }>(
  '/rest/v1/suspend_end_to_repair',
)
/** Prepares the payment. The key of the payment page is the order's number. */
export const repaidQrCode = post<{ user_id: Id; pay_path: 'ygd'; money: number | string; code: string }>(
  '/rest/v1/draloProjectRepairsUserService/getRepairsQrCode',
)
/** Answers the seconds worked so far. The clock runs where state is 0. Until it has counted, there may be none. */
export const parseTime = record<
  { sendOrderId: Id },
  { repairsSendOrders?: { time?: number | string | null } | null; state?: number | string | null }
>('/rest/v1/get_repair_time')
/** Only the text 0 means paid. */
export const costStateSelect = record<{ code: string }, { code: number | string | null }>(
  '/rest/v1/repairsService/getRepirsCostState',
)

// Repairs filed for owners

export const getOwnerInfo = find<{ room_id: Id }, { ownerName?: string | null; ownerTel?: string | null }>(
  '/rest/v1/draloOaNonsystemAccountsService/getOwnerInfoByRoomId',
)
/** Answers false, or nothing, where the owner has repairs to pay first. */
export const getProperty = find<{ room_id: Id }, boolean>('/rest/v1/getProperty')
/** Some answers name the list datalist, others list. */
export const replaceRepair = find<Who & { pageIndex: number }, Partial<ListPage<ProxyRepair>> & { list?: ProxyRepair[] }>(
  '/rest/v1/repairsService/getReplaceRepairList',
)

// Customer service. Times are written like 2024-05-06 08:00:00.

export const cancelRepairOrder = post<{ repartsId: Id; sign: 11; text: string }>('/api/sys/repairs_refuse')
/** The user takes care of the order in person. */
export const changeRepairOrder = post<{ repartsId: Id; toTime: string; info: string }>('/api/sys/repairs_order_receiving')
export const acceptRepairOrder = post<{ id: Id; repairs_status: 2; user_id: Id }>(
  '/rest/v1/repairsService/createDraloProjectRepairsServiceOrderRecord',
)
/** Dispatches the order that repartsId names (type 1), or reassigns the dispatch that it names (type 2). */
export const sendRepairOrder = post<{
  repartsId: Id
  workers: RepairWorker[]
  info: string | null
  type: 1 | 2
  toTime: string
}>('/api/sys/repairs_send_order_for_user')
export const getRepairEmployeeList = record<
  { roomId: Id },
  { draloOrganizeEmployee: { deptName: string; postName: string; employeeName: string; employeeId: Id }[] }
>('/api/sys/get_employee_list_by_project_id')
export const getProjectScopeLimitCorporateLevel = rows<RepairWorkerQuery, Omit<OrganisationMember, 'sys_user_id'>>(
  '/api/sys/getProjectScopeLimitCorporateLevel',
)
export const repairsEmployeeAddOrderUser = post<{ repartsId: Id; workers: RepairWorker[] }>(
  '/rest/v1/repairs_employee_add_order_user',
)
