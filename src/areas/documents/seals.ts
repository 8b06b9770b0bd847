/** Applications to use a company seal, as lists hand them over and as the back end then says how they stand */
import { userApi } from '@/api'
import type { Who } from '@/api/types'
import type { SealApplication, SealApplicationDetail } from '@/api/userApi'
import { who } from '@/common/session'
import { useHandedRow } from '@/composables/useItem'
import { usePagedList, type Page } from '@/composables/usePagedList'
import { useRecord } from '@/composables/useRecord'
import { onLoad } from '@/screens/hooks'

/** A row of a list. Rows from the list of all subordinates say so: from there nobody stamps. */
type SealRow = SealApplication & { source?: 'Approval' }

export type SealRecord = SealRow & Partial<SealApplicationDetail['baseInfo'] & Omit<SealApplicationDetail, 'baseInfo'>>

/** The day of a time that lists show, unless it comes as 3天前 */
export const filingDay = (time: string | undefined) => (time?.includes('前') ? time : time?.split(' ')[0])

export function useSealList(read: (pageIndex: number, user: Who) => Promise<Page<SealApplication>>) {
  const list = usePagedList((pageIndex) => read(pageIndex, who()), { idOf: ({ id }) => id })
  onLoad(list.reload)
  return list
}

/**
 * The application that a screen is about. Until it has been read, there are no `auditList` and no `stampedList`. `row` is what the
 * address says of it: the ids in it count, and what the user may try, as the back end has the last word on that.
 */
export function useSealRecord() {
  const { meant: row, handed } = useHandedRow<SealRow>()
  // The row of a seal may have an id of its own.
  const id = row?.application_id ?? row?.id ?? ''
  const reading = useRecord(
    async () => {
      const { baseInfo, auditList, stampedList } = await userApi.getUsingDetail({ id })
      return { ...baseInfo, auditList: auditList ?? [], stampedList: stampedList ?? [] } as SealRecord
    },
    {
      handed: handed && {
        ...handed,
        dept_name: handed.user_dept_name,
        post_name: handed.user_post_name,
        employee_name: handed.user_name,
        begin_time: handed.begin_times,
      },
    },
  )
  onLoad(reading.load)
  return { ...reading, row, id }
}

/** The chosen seals by their groups. One that is missing has no line. */
export const groupsOf = ({ headquartersStampList, branchOfficeStampList, projectStampList }: SealRecord) =>
  [
    { group: '总公司', seals: headquartersStampList },
    { group: '分公司', seals: branchOfficeStampList },
    { group: '项目', seals: projectStampList },
  ].flatMap(({ group, seals }) => (seals ? { group, seals } : []))

/** Every company has a 公章 of its own: a name goes with its group. */
const nameIn = (group: string, name: string) => `${name}（${group}）`
const chosenSeals = (application: SealRecord) =>
  groupsOf(application).flatMap(({ group, seals }) => seals.map((seal) => ({ ...seal, name: nameIn(group, seal.stamp_type) })))

/** The names of the chosen seals */
export const sealNames = (application: SealRecord) =>
  chosenSeals(application)
    .map(({ name }) => name)
    .join('、')

/** How far each seal is. The back end doesn't say there to which group one belongs: its name and its keeper do. */
export function stampingsOf(application: SealRecord) {
  const left = new Set(chosenSeals(application))
  return (application.stampedList ?? []).map((stamping) => {
    const alike = [...left].filter(({ stamp_type }) => stamp_type === stamping.stamp_name)
    const ofKeeper = alike.find(({ custodian_name }) => custodian_name === stamping.custodian_employee_name)
    const seal = ofKeeper ?? (alike.length === 1 ? alike[0]! : undefined)
    if (seal) left.delete(seal)
    return { ...stamping, stamp_name: seal?.name ?? stamping.stamp_name }
  })
}
