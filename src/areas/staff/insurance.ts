import type { ClaimRecord } from '@/api/claimsApi'
import { splicing } from '@/common/texts'

export const claimants = ['', '业主', '租户', '车辆', '外包单位', '内部员工', '其他']
export const claimKinds = [
  '',
  '车辆理赔',
  '高空抛物',
  '漏水漏电',
  '设备设施',
  '交通事故',
  '人身意外',
  '工伤理赔',
  '盗窃理赔',
  '高空坠物',
]

/** Where it happened, such as 二期-3栋-1单元-301 */
export const placeOf = ({ district, floor, unit, house_number }: ClaimRecord) =>
  splicing(false, [district, floor, unit, house_number])

/** What a list of claims asks for: what the user decides, or all of the subordinates */
export const claimQuery = (flag: string | undefined) =>
  flag === '1' ? ({ ins_state: 4, query_type: 2 } as const) : ({ ins_state: 3, query_type: 1 } as const)
