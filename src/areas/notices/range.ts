import type { NoticeForm } from '@/api/noticeApi'
import type { Id } from '@/api/types'

/** Whom a notice is for, in the order of the tabs */
export const rangeKinds = ['员工', '业主', '业态', '欠费楼栋']
/** The last of them. Nobody can write to those in arrears alone: all owners of their buildings get the notice, too. */
export const inArrears = 4

/** What was ticked on each level */
export interface RangeChoice {
  oneArr?: Id[]
  twoArr?: Id[]
  threeArr?: Id[]
  fourArr?: Id[]
}

/** What was ticked on the tab of one kind, which the form keeps for the next time */
export interface PickedRange {
  /** Counts from 1, like the tabs */
  kind: number
  ticks: string[]
  names: string[]
}

const most = 5
/** The first few of many, and how many there are */
export const shortened = (names: string[]) =>
  `${names.slice(0, most).join('、')}${names.length > most ? `等${names.length}项` : ''}`

/** Whom a notice is for, in words, such as 员工：客服部-楼栋管家 */
export function rangeText({ kind, names }: PickedRange) {
  const whom = kind === inArrears ? '欠费楼栋的业主（含未欠费的）' : rangeKinds[kind - 1]
  return `${whom}：${shortened(names)}`
}

const names = (ids: Id[] = []) => ids.map(String)

/** The range in the notice's form. The kinds count from 1. */
export function rangeFields({ oneArr = [], twoArr = [], threeArr = [], fourArr }: RangeChoice, kind: number) {
  const isFor = { staff: kind === 1, owners: kind === 2 || kind === inArrears, tenants: kind === 3 }
  return {
    notice_scope: isFor.owners ? 2 : kind,
    notice_staff_org_id: isFor.staff ? oneArr : [],
    notice_staff_department_id: isFor.staff ? twoArr : [],
    notice_staff_post_id: isFor.staff ? threeArr : [],
    notice_owner_project_id: isFor.owners ? oneArr : [],
    notice_owner_areanumber: isFor.owners ? names(twoArr) : [],
    notice_owner_floornumber: isFor.owners ? names(threeArr) : [],
    notice_owner_unitnumber: isFor.owners ? names(fourArr) : [],
    notice_format_project_id: isFor.tenants ? oneArr : [],
    notice_format_room_id: isFor.tenants ? twoArr : [],
  } satisfies Partial<NoticeForm>
}
