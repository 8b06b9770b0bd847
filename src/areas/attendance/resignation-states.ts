import type { ResignationApplication } from '@/api/quitApi'

/** Codes of applicant_state */
export const approved = 2
export const refused = 3
export const closed = 4

/** Whether the applicant still has to confirm the departure, force it or give up. */
export function needsApplicant({ applicant_state, dimission_state, mandatory_dimission }: ResignationApplication): boolean {
  const state = Number(applicant_state)
  const hasLeft = Number(dimission_state) === 1
  const isForced = Number(mandatory_dimission) === 1
  return !hasLeft && (state === approved || (state === refused && !isForced))
}
