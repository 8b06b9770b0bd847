import type { Deposit } from '@/api/depositApi'
import { splicing } from '@/common/texts'

/** For which home a deposit was paid */
export const placeOf = ({ rel_area, rel_floor, rel_house, rel_unit }: Deposit) =>
  splicing(false, [rel_area, rel_floor, rel_house, rel_unit], '- ')
