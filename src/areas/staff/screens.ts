import type { DismissalApplication, RaiseApplication } from '../../api/applyApi.ts'
import type { BlacklistApplication } from '../../api/articleApi.ts'
import type { ClaimRecord } from '../../api/claimsApi.ts'
import type { ReimbursementRecord } from '../../api/reimApi.ts'
import type { IncentiveRecord, PrizepunApplication } from '../../api/staffApi.ts'
import type { Id } from '../../api/types.ts'
import { screen } from '../../screens/table/screen.ts'

/** An expense claim, with its row where a list opens it */
type Claim = { id: Id; item?: ReimbursementRecord }

export const staff = {
  'pages/mine/settlement/settlementIndex': screen<{ flag: 0 | 1 }>('理赔审批'),
  'pages/mine/settlement/settlementDetail': screen<{ item: ClaimRecord; type?: 0 | 1 }>('理赔详情'),
  'pages/mine/increase/increaseIndex': screen<{ flag: 0 | 3 }>('加薪申请'),
  'pages/mine/increase/increaseDetail': screen<{ item: RaiseApplication; types?: string }>('加薪申请详情'),
  'pages/mine/dismissal/dismissalIndex': screen('解聘申请'),
  'pages/mine/dismissal/dismissalDetail': screen<{ item: DismissalApplication; tab?: number }>('解聘详情'),
  'pages/mine/renewal/applyRenewal': screen('合同续签记录'),
  'pages/mine/renewal/applyRenewal2': screen('合同续签申请'),
  'pages/mine/renewal/applyRenewal3': screen<{ id: Id }>('合同续签详情'),
  'pages/mine/renewal/renewalApproval': screen('合同续签审批'),
  'pages/mine/renewal/renewalDetail': screen<{ id: Id; type?: 1 }>('合同续签审批详情'),
  'pages/mine/blacklistapply': screen('黑名单审批'),
  'pages/mine/blacklistapplyDetail': screen<{ item: BlacklistApplication; tab?: number }>('黑名单审批详情'),
  'pages/wages/formWages': screen('我的工资表'),
  'pages/wages/payrollWages': screen('薪资详情'),
  'pages/wages/detailWages': screen<{ time: string; post_id: Id }>('工资表详情'),
  'pages/wages/bonusWages': screen<{ time: string; post_id: Id }>('奖金'),
  'pages/wages/fineWages': screen<{ time: string; post_id: Id }>('罚金'),
  'pages/wages/bonusDetail': screen('奖金详情'),
  'pages/staffet/myStaffetList': screen<{ type: 1 | 2 }>('员工奖惩'),
  'pages/staffet/staffetList': screen('员工奖惩'),
  'pages/staffet/rewardAndPunishmentApprovalList': screen<{ item: PrizepunApplication }>('员工奖惩审批'),
  'pages/staffet/treatMe': screen<{ type?: 1 | 2 }>('员工奖惩待审批'),
  'pages/staffet/staffApproved': screen<{ type?: 1 | 2 }>('员工奖惩已审批'),
  'pages/staffet/application': screen('员工奖惩我的申请'),
  'pages/staffet/dotApply': screen<{ flag: 1 | 2 | 3 }>('奖惩审批'),
  'pages/staffet/increaseStaffet': screen('增加奖惩'),
  'pages/staffet/employeeStaffet': screen<{ post_id: Id; employee_id_list?: string }>('选择人员'),
  'pages/staffet/rewardAndPunishmentApprovalDetails': screen<{ id: Id; type?: 1 | 2 | 3 }>('奖惩详情'),
  'pages/staffet/detailsStaffet': screen<{ item: IncentiveRecord; type?: 1 | 2 }>('奖惩详情'),
  'pages/staffet/agreeStaffet': screen<{ id: Id }>('确认同意'),
  'pages/staffet/rejectStaffet': screen<{ id: Id }>('确认驳回'),
  'pages/mine/apply/apply': screen('审批'),
  'pages/reimAdmin/addReim': screen('报销申请'),
  'pages/reimAdmin/reimAdminList': screen<{ type?: 0 | 1 }>('报销管理'),
  'pages/reimAdmin/reimAdminDetails': screen<Claim & { type?: 1 | 2 | 3; instructionsFlag?: 1 }>('报销详情'),
  'pages/reimAdmin/reimApprovalList': screen('报销审批'),
  'pages/reimAdmin/reimbursedDetail': screen<Claim & { type?: 1 }>('待报销'),
  'pages/reimAdmin/reimbursed': screen('报销列表'),
  'pages/shift/moneyList': screen('加薪记录'),
  'pages/shift/moneyList_detail': screen<{ shiftInfo: Id }>('加薪详情'),
}
