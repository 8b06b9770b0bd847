import type { ResignationDetail } from '@/api/quitApi'

type Progress = Pick<ResignationDetail, 'applicant_state' | 'dimission_state' | 'mandatory_dimission'>

/** Codes of applicant_state */
export const approved = 2
export const refused = 3
export const closed = 4

export const hasLeft = ({ dimission_state }: Progress) => Number(dimission_state) === 1
export const isForced = ({ mandatory_dimission }: Progress) => Number(mandatory_dimission) === 1

/** Whether the applicant still has to confirm the departure, force it or give up. */
export function needsApplicant(resignation: Progress): boolean {
  const state = Number(resignation.applicant_state)
  return !hasLeft(resignation) && (state === approved || (state === refused && !isForced(resignation)))
}
