import type { Renovation } from './applyApi.ts'
import { find, get, list, post, record, submit } from './endpoint.ts'
import type { DataListPage, Id, ListPage, OrgDeta, ProDeta, Told, UserData, Who } from './types.ts'
import type { SealIdentity } from './usingChapter.ts'

export interface LoginRequest {
  loginName: string
  loginPwd: string
  wxLogins: string | null
  openIds?: null
  slide_ticket?: string
}

export interface LoginResult {
  uuid?: string
  user: UserData
  /** Empty or missing for a user without a company. */
  draloOrganizeList?: OrgDeta[]
  /** The company to start in. */
  orgId?: Id
}

export interface NewPassword {
  mobile: string
  password: string
  surePassword: string
}

export interface SliderCaptcha {
  challengeId: string
  bgImage: string
  pieceImage: string
  sliderTop?: number
  sliderSize?: number
}

export interface Agreement {
  /** HTML */
  agreementText: string
}

export const login = record<LoginRequest, LoginResult>('/api/sys/sys_login')
export const sendPictureCode = post('/api/sys/sys_auth_code')
export const sendSms = post<{ mobile: string; slide_ticket: string; type?: string }>('/api/sys/send_mobile_sys_forget')
export const checkSms = post<{ mobile: string; mailCode: string }>('/api/sys/check_mobile_sys_forget')
export const findPassword = post<NewPassword & { code: string }, Told>('/api/sys/emp_pwd_find_tel')
export const updatePwd = post<NewPassword>('/api/sys/sys_pwd_find_tel')
export const getSliderCaptcha = record<object, SliderCaptcha | { data: SliderCaptcha }>('/api/sys/get_slider_captcha')
export const checkSliderCaptcha = record<{ challengeId: string; x: number }, { slide_ticket?: string }>(
  '/api/sys/check_slider_captcha',
)
export const checkIsEmployee = record<{ user_id: Id }, { is_employee: boolean }>('/api/sys/check_is_employee')
export const getPostToken = get<object, string | Record<string, unknown>>('/api/sys/getCsrfToken')
export const getWaitThingList = post('/api/sys/dralotodolist/getDralotodolistList')

// An account is used on one phone at a time.

export interface AppLogin {
  userId: Id
  /** 2 is this app. */
  logType: '2'
}

export interface WxAccount {
  /** -1 where no account is bound to this WeChat id. */
  codes?: number
  user_tel?: string
  user_pwd?: string
}

export const wxsqLogin = record<{ openId: string }, WxAccount>('/rest/v1/wxScanCodeLogin/getUserInfoByOpenidApp')
/** Answers logState 1 where the account is in use on another phone, and else maybe nothing. */
export const checkWhetherLog = find<AppLogin & { uuid: string; logPhoneInfo: string }, { logState: number }>(
  '/rest/v1/draloSysLogCheckService/checkWhetherLog',
)
export const submitApplyLog = post('/rest/v1/draloSysLogCheckService/submitApplyLog')
export const quitUserAppLog = post<AppLogin>('/rest/v1/draloSysLogCheckService/quitUserAppLog')
export const checkLoggerAgreeState = post('/rest/v1/draloSysLogCheckService/checkLoggerAgreeState')
export const loggerSelectApplyInfo = post<AppLogin>('/rest/v1/draloSysLogCheckService/loggerSelectApplyInfo')
export const agreeOrRefuseLog = post<AppLogin & { checkType: number }>('/rest/v1/draloSysLogCheckService/agreeOrRefuseLog')
/** Answers 0 where another phone has taken the session over. */
export const getWhetherByForceLogin = record<AppLogin & { uuid: string }, { data: number | string | null }>(
  '/rest/v1/draloSysLogCheckService/getWhetherByForceLogin',
)
export const compulsoryCode = post<{ tel: string }>('/rest/v1/draloSysLogCheckService/forceLoginSendVerificationCode')

// A new phone number

export interface PhoneReplacement {
  user_id: Id
  /** The new number. */
  user_tel: string
  /** The old one. */
  tel: string
  code: string
  code1: string
}

export const getObtain = post<{ tel: string; slide_ticket: string }>('/rest/v1/draloSysUserUpdTelService/sendNote')
export const getVerification = post<{ tel: string; code: string; tel1?: string; code1?: string }>(
  '/rest/v1/draloSysUserUpdTelService/checkNoteCodeByTelAndCode',
)
export const getReplace = post<PhoneReplacement, Told>('/rest/v1/draloSysUserUpdTelService/updateTelById')
export const updatePhone = post<{ user_id: Id; user_tel: string }>('/rest/v1/draloOrganizeInfoService/updateUserHeadPortrait')

// Profile and account

export interface BillingInfo {
  org_name?: string
  org_institution_code?: string
  org_register_place?: string
  org_create_bank?: string
  org_account?: string
  org_enterprise_hot_line?: string
}

export const updateImage = post<{ user_id: Id; user_head_portrait: string }>(
  '/rest/v1/draloOrganizeInfoService/updateUserHeadPortrait',
)
export const updateUserTopImage = post('/rest/v1/draloPortalUserOrderServiceImpl/update_my_info')
export const updateUserTopImage2 = post<{ user_head_portrait: string }>(
  '/rest/v1/draloEmployeeApprovalSelectService/updateEmployeeInfo',
)
export const introduction = post<{ user_id: Id; user_brief_introduction?: string }, UserData>(
  '/rest/v1/sysLoginService/updateUserBriefIntroduction',
)
/** Has closed the account only if it answers code 0. */
export const cancellation = post<{ user_id: Id; userSpecialist: 0 }, Told & { code: number }>(
  '/rest/v1/draloPortalUserOrderServiceImpl/update_my_expert_log_out',
)
export const getBilling = record<{ org_id: Id; pageIndex: number }, BillingInfo>(
  '/rest/v1/draloOrganizeGloryServiceImpl/organizeAccountSelect',
)
export const getpersonList = record<Who, ProDeta>('/rest/v1/draloOaWorkService/getDraloOrganizeEmployeeByOrgAndUser')
export const employeeInfoUrl = record<Who, ProDeta>('/rest/v1/draloOaWorkService/getDraloOrganizeEmployeeByOrgAndUser')

// Address book and user manual

/** A company, branch or project of the address book. CentJi says which, and so which fields it has. */
export interface AddressBookNode {
  CentJi: 'org' | 'bra' | 'pro'
  organizeName?: string
  organizePhone?: string
  organizeLogo?: string
  branchOrganizeName?: string
  branchOrganizePhone?: string
  branchOrganizeLogo?: string
  projectName?: string
  projectPhone?: string
  low?: AddressBookDepartment[]
  /** Whether its departments are shown. */
  oneTypes?: boolean
}

export interface AddressBookDepartment {
  deptId: Id
  deptName: string
  deptPhone?: string
  mailList?: AddressBookEmployee[]
  /** Whether its employees are shown. */
  twoTypes?: boolean
}

export interface AddressBookEmployee {
  sys_user_id: Id
  employee_name: string
  employee_mobile: string
  user_logo?: string
}

export interface AddressBookEntry {
  sys_user_id: Id
  employee_name: string
  employee_mobile: string
  employee_logo?: string
  /** The capital letter under which the employee is filed. */
  letter: string
  dept_name?: string
  post_name?: string
}

export interface ManualEntry {
  manual_name: string
  /** 1 is a procedure, 2 a usage method, 3 a video lecture. */
  manual_type: number
  manual_typename: string
  manual_remarks?: string
  begin_time?: string
  video_link?: string
  red_dot?: number
  views?: number
  detailList?: ManualStep[]
}

export interface ManualStep {
  manual_illustrate?: string
  manual_image1?: string
  manual_image2?: string
  manual_image3?: string
}

export interface ManualRequest {
  user_id: Id
  submit_type: string
  manual_form: string
  submit_text: string
  submit_remark: string
  submit_name: string
}

export const mailList = list<Who & { searchData: string | null }, DataListPage<AddressBookNode>>(
  '/rest/v1/draloOaMaillistService/getDraloOaMailListAlls',
  'dataList',
)
export const mailLists = list<{ org_id: Id; user_id?: Id; searchData: string | null }, ListPage<AddressBookEntry>>(
  '/rest/v1/draloOaMaillistService/getDraloOaMailListAll',
)
export const messageList = post('/rest/v1/draloProjectAddressListService/getMessageList')
export const readMessage = post('/rest/v1/draloProjectAddressListService/updateMessageRead')
export const getManuallist = list<{ pageIndex: number; manual_position: number; names: string | null }, ListPage<ManualEntry>>(
  '/rest/v1/draloUserManualService/getDraloUserManualListPageByCondition',
)
export const gettypeList = list<Who & { type: string }, ListPage<{ menu_name: string }>>(
  '/rest/v1/draloUserManualService/getTypeByHouTai',
)
export const getsubmitClick = post<ManualRequest>('/rest/v1/draloUserManualService/addSubmitInfo')

// Home screen and app versions

export interface Advertisement {
  show_pictures: string
  hyperlink?: string
}

export interface ExpiringContract {
  outsourcing_unit_company_name: string
  pay_end_time: string
}

/** Answers 1 where the day's tip is due, and else maybe nothing. */
export const getTipc = find<{ user_id: Id }, { data?: number | string | null }>(
  '/rest/v1/draloOaEmployeeTipsService/getSameDayDraloOaEmployeeTips',
)
export const getAdvertisement = list<{ position: number; platform: number }, ListPage<Advertisement>>(
  '/rest/v1/draloOaAdvertisementService/getDraloOaAdvertisementListByPosition',
)
export const getExpiring = list<{ uuid: string }, ListPage<ExpiringContract>>(
  '/rest/v1/draloOaFinancialOutsourcingUnitService/getExpiringOutsourceContracts',
)
/** Records that a store page was opened: app_type 1 is this app's, 3 the owners'. */
export const appDownloads = post<Who & { user_roles: number; app_type: number }>(
  '/rest/v1/draloAppDownloadsService/addDraloAppDownloads',
)
export const getupdate = post('/rest/v1/draloSysAppUpgradeService/getDraloSysAppUpgradeListPage')
export const getForce = find('/rest/v1/draloSysAppUpgradeService/getNewAppInfoByType')
/** Asked of the administration site without a session */
export const getEmployeeAppEditionByNew = record<object, { edition_number?: string }>(
  '/rest/v1/draloSysAppEditionService/getEmployeeAppEditionByNew',
)

export interface PhoneLookUp extends Who {
  view_reason: string
  /** The room or user whose number it is. */
  pid: Id
  view_entrance: string
  view_type: string
}

/** The number may be shown once the answer has the id of the record. */
export const getviewPhone = post<PhoneLookUp, { id?: Id }>('/rest/v1/draloOaLookPhoneRecordService/addDraloOaLookPhoneRecord')

// Renovation approvals

export type PendingRenovation = Pick<
  Renovation,
  | 'id'
  | 'renovate_district'
  | 'renovate_floor'
  | 'renovate_unit'
  | 'renovate_house_number'
  | 'renovate_type'
  | 'begin_time'
  | 'renovate_deposit'
>

export interface RenovationWorker {
  worker_name: string
  worker_tel: string
  worker_card: string
}

export const getRenovate = list<
  { pageIndex: number; project_id: Id | null; renovate_state: number },
  ListPage<PendingRenovation>
>('/rest/v1/draloOaRenovateService/getDraloOaRenovateListPage')
export const getexminSubmit = post<{ id: Id; state: number; check_id: Id }, Told>(
  '/rest/v1/draloOaRenovateService/updateDraloOaRenovateById',
)
export const getRenovators = list<{ pid: Id }, ListPage<RenovationWorker>>(
  '/rest/v1/draloOaRenovateWorkerService/getDraloOaRenovateWorkerList',
)

// Bookkeeping

export interface FinanceClass {
  id: Id
  text: string
  value: Id
  children?: FinanceClass[]
}

export interface FinanceClassPath {
  one_id?: Id
  two_id?: Id
  three_id?: Id
  four_id?: Id
  one_name?: string
  two_name?: string
  three_name?: string
  four_name?: string
}

export interface BookkeepingEntry {
  org_id: Id | null
  project_id: Id | null
  /** 1 on the income form, 2 on the expense form. */
  bookkeeping_type: number
  bookkeeping_mode?: string | null
  bookkeeping_class_id?: Id | null
  bookkeeping_class_twoid?: Id | null
  bookkeeping_class_threeid?: Id | null
  bookkeeping_class_fourid?: Id | null
  bookkeeping_money: string | null
  bookkeeping_cycle_start_time: string | null
  bookkeeping_cycle_end_time?: string | null
  bookkeeping_district_code?: string | null
  bookkeeping_tower_code?: string | null
  bookkeeping_unit_number?: string | null
  bookkeeping_room_code?: string | null
  bookkeeping_outsourcing_id?: Id | null
  bookkeeping_abstract: string | null
  bookkeeping_payee: string | null
  bookkeeping_agent?: Id | null
  bookkeeping_time?: string | null
  bookkeeping_voucher: string | null
  bookkeeping_payment_method: string
  /** The name of the way of payment. */
  resource: string | null
  classList?: unknown
  record_park_lot?: Id | null
  record_park_park?: Id | null
  selectedBuildingData?: { fullName: string } | null
  repairs_picture?: string[]
}

export interface PaymentCodeRequest extends Who {
  project_id: Id | null
  bookkeeping_money: string | null
  ruleForm: BookkeepingEntry
}

interface Tower {
  project_id: Id
  build_district_code: string
}

interface Unit extends Tower {
  build_tower_code: string
}

interface Scope {
  org_id: Id | null
  project_id: Id | null
}

export const getClassification = post('/rest/v1/draloOaBookkeepingService/getDraloOaFinancialClassFicationTreeStructure')
export const getClassification2 = list<{ financial_classification_name: string }, ListPage<FinanceClass>>(
  '/rest/v1/draloOaBookkeepingService/getDraloOaFinancialClassFicationTreeStructure2',
)
export const getClass = record<{ id: Id }, FinanceClassPath>(
  '/rest/v1/draloOaBookkeepingService/getDraloOaFinancialClassFicationById',
)
export const getOutsource = list<Scope, ListPage<{ id: Id; outsourcing_unit_company_name: string }>>(
  '/rest/v1/draloOaBookkeepingService/getDraloOaFinancialOutSourcingUnit',
)
export const getAgent = list<Scope & { create_time: string | null }, ListPage<{ employee_id: Id; employee_name: string }>>(
  '/rest/v1/draloOaBookkeepingService/getEmployeePerson',
)
export const getOrganiz = list<{ project_id: Id }, ListPage<{ build_district_code: string }>>(
  '/rest/v1/draloOaBookkeepingService/getDraloOrganizeProjectBuildDistrict',
)
export const getFloorList = list<Tower, ListPage<{ build_tower_code: string }>>(
  '/rest/v1/draloOaBookkeepingService/getDraloOrganizeProjectBuildTower',
)
export const getunitList = list<Unit, ListPage<{ room_unit_number: string }>>(
  '/rest/v1/draloOaBookkeepingService/getDraloOrganizeProjectRoomUnit',
)
export const getRoomCode = list<Unit & { room_unit_number: string }, ListPage<{ room_code: string }>>(
  '/rest/v1/draloOaBookkeepingService/getDraloOrganizeProjectRoomRoomCode',
)
export const getsubmitForm = post<BookkeepingEntry, { code?: number; data?: unknown }>(
  '/rest/v1/draloOaBookkeepingService/addDraloOaBookkeeping',
)
/** Answers the key of the payment page and the code by which to ask for the payment. */
export const getpayClick = record<PaymentCodeRequest, { key: string; code: string }>(
  '/rest/v1/draloOaBookkeepingService/scanToPay',
)
/** Answers 0 once the money has come, and before maybe nothing. */
export const getpayJuage = find<{ code: string }, { data?: number | string | null }>(
  '/rest/v1/draloOaBookkeepingService/SFJZList',
)

// Seal use

export interface SealApplication {
  id: Id
  /** Rows that wait for a seal may name the application here. */
  application_id?: Id
  /** Who has applied. No list shows it, so it may be missing. */
  user_id?: Id
  stamp_file_name: string
  stamp_file?: string
  /** Picture addresses, joined with commas. */
  stamp_position?: string
  stamp_purpose: string
  stamp_type: string
  /** 0 已撤回, 1 待审批, 2 审批中, 3 审批拒绝, 4 待盖章, 5 盖章中, 6 盖章完成 */
  apply_status?: number
  /** 0 待盖章, 1 盖章中, 2 盖章完成. Only rows that wait for a seal have it. */
  stamped_status?: number
  org_id?: Id
  org_name?: string
  pro_name?: string
  user_dept_name?: string
  user_post_name?: string
  user_name: string
  begin_times: string
  redDot?: number
}

export interface ChosenSeal {
  /** The seal's name. */
  stamp_type: string
  custodian_name: string
  stamp_name_custodian_name: string
}

export interface SealApproval {
  user_head_portrait?: string
  employee_name: string
  dept_name?: string
  post_name?: string
  approve_time?: string
  /** 0 下级未审批, 1 待审批, 2 同意, 3 拒绝 */
  approvel_state: number
  opinion?: string
}

export interface Stamping {
  stamp_name: string
  custodian_dept_name?: string
  custodian_post_name?: string
  custodian_employee_name?: string
  /** 0 待盖章, anything else 盖章完成 */
  stamped_status: number
  stamp_time?: string
  stamp_dept_name?: string
  stamp_post_name?: string
  /** Picture addresses, joined with commas. */
  stamp_image?: string
}

export interface SealApplicationDetail {
  baseInfo: {
    stamp_file_name: string
    apply_status: number
    stamp_purpose: string
    stamp_position?: string
    dept_name?: string
    post_name?: string
    employee_name: string
    begin_time: string
    headquartersStampList?: ChosenSeal[]
    branchOfficeStampList?: ChosenSeal[]
    projectStampList?: ChosenSeal[]
    /** 1 where the user may decide now. */
    show_audit_button?: number
  }
  auditList: SealApproval[]
  stampedList: Stamping[]
}

/** The chosen seals of the head company (type 1), of a branch (2) or of a project (3). */
export interface SealGroup {
  type: 1 | 2 | 3
  org_id?: Id | null
  org_name?: string | null
  pro_id?: Id | null
  pro_name?: string | null
  stamps: { id: Id; stamp_type: string }[]
}

export interface SealApplicationForm extends Who {
  pro_id: Id | null
  /** The department for which the user applies */
  dept_id: Id
  dept_info: SealIdentity
  stamp_file_name: string
  stamp_purpose: string
  stamp_file: string
  stamp_position: string
  stamp_ids: Id[]
  stamp_type: SealGroup[]
}

export interface SealApprovalQuery {
  pageIndex: number
  org_id: Id
  /** Whose decision the applications wait for. */
  approved_by?: Id
  /** Who has decided them. */
  actual_approver?: Id
  /** Whose subordinates' applications they are, with levelAll 111. */
  user_id?: Id
  levelAll?: '111'
  pro_id?: Id | null
  approvel_state?: number
}

export const getUsing = list<
  { pageIndex: number; user_id: Id; isSelectAll: number; head_office_id: Id },
  ListPage<SealApplication>
>('/rest/v1/draloOaStampApplicationService/getDraloOaStampApplicationListPageByCondition')
export const updateStampRed = post<{ id: Id; stamp_red_state: number }>(
  '/rest/v1/draloOaStampApplicationService/updateStampInfoById',
)
export const getUsingDetail = record<{ id: Id }, SealApplicationDetail>('/rest/v1/draloOaStampApplicationService/getStampDetail')
/** Has filed it only if it answers something. */
export const getsearchFrom = submit<SealApplicationForm>('/rest/v1/draloOaStampApplicationService/addDraloOaStampApplication')
export const getRevoke = post<{ id: Id; user_id: Id }>('/rest/v1/draloOaStampApplicationService/revokeStamp')
export const getListUsing = list<SealApprovalQuery, ListPage<SealApplication>>(
  '/rest/v1/draloOaStampApprovalService/getDraloOaStampApprovalListPageByCondition',
)
/** Agrees (2) or refuses (3). */
export const getApproval = post<Who & { application_id: Id; opinion: string | null; approvel_state: 2 | 3 }>(
  '/rest/v1/draloOaStampApprovalService/updateDraloOaStampApprovalById',
)
export const waitStamped = list<{ pageIndex: number; custodian: Id; org_id: Id }, ListPage<SealApplication>>(
  '/rest/v1/draloOaStampApplicationService/getToBeStampedListPageByCondition',
)
export const sureStamped = post<{ id: Id; stamp_user_id: Id; seal_user: Id; seal: number; stamp_image: string }>(
  '/rest/v1/draloOaStampApplicationService/updateDraloOaStampApplicationById',
)

// Bank accounts

export interface BankAccount {
  id: Id
  bank_deposit: string
  card_number: string
  /** 1 is the default account. */
  default_card: number
  /** 1 is the wage account. */
  bank_card_purpose: number
}

export const getBankCard = list<{ userId: Id }, ListPage<BankAccount>>(
  '/rest/v1/draloOaReimbursementService/getBankAccountByUserId',
)
export const addBankAccount = post<Omit<BankAccount, 'id'> & { user_id: Id; person_name: string }>(
  '/rest/v1/draloOaReimbursementService/addBankAccount',
)
/** The msg comes in the answer or in its data. */
export const editCard = post<{ id: Id; bankDeposit: string; cardNumber: string }, Told & { data?: Told | null }>(
  '/rest/v1/draloOaReimbursementService/updateBankAccountByCDO',
)
export const delCard = post<{ id: Id }, Told>('/rest/v1/draloOaReimbursementService/deleteBankAccountById')
export const gzCard = post<{ id: Id; userId: Id }, Told>('/rest/v1/draloOaReimbursementService/updateBankCardPurpose')
export const defaultCard = post<{ id: Id; userId: Id; defaultCard: number }, Told>(
  '/rest/v1/draloOaReimbursementService/updateDefaultCard',
)

/** 15 is the privacy policy, which people read before they sign in. */
export const portalAgreement = record<{ id: number }, { agreeMent?: Agreement }>(
  '/rest/v1/draloPortalUserFranchiseServiceImpl/portalAgreement',
)
