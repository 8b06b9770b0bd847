import { ref } from 'vue'
import type { Punishment } from '@/api/arrangementApi'
import { useScreen } from '@/screens/hooks'

/**
 * Whether whoever had the work is punished for it, as the screen below has found. Where none has, as after a
 * notification, the user decides, and sees it.
 */
export function usePunishment() {
  const { isAsked, query } = useScreen()
  const { itIsPunish1, punishment, punishment_reason = '' } = isAsked ? query : { itIsPunish1: 'true' }
  return ref({ isOpen: itIsPunish1 === 'true', punishes: Number(punishment === '1'), reason: punishment_reason })
}
export type PunishmentChoice = ReturnType<typeof usePunishment>['value']

export const lacksReason = ({ punishes, reason }: PunishmentChoice) => !!punishes && !reason
export const punishmentOf = ({ punishes, reason }: PunishmentChoice): Punishment => ({
  punishment: punishes ? '1' : '0',
  punishment_reason: punishes ? reason : null,
})
