import type { DueMeter, DueMeterQuery, OlderMeter } from '../../api/meterApi.ts'
import type { Id } from '../../api/types.ts'

/** A meter on the way from door to door, or only its id, by which it is read once the user gets there */
export type Household = Partial<DueMeter> & { id: Id }

/** Where the meters on the way come from, and how many stand there before them */
export interface DueList {
  query: DueMeterQuery
  before: number
}

/** A meter on the way in the older records */
export type OlderHousehold = Pick<
  OlderMeter,
  | 'id'
  | 'pro_id'
  | 'proName'
  | 'doorCode'
  | 'wp_nubmer'
  | 'wp_type'
  | 'waterType'
  | 'power_type'
  | 'price'
  | 'mea_chushi'
  | 'cycle_time'
  | 'currentDay'
  | 'cbTotal'
  | 'baoCun'
> & {
  /** Whether cbTotal has been saved, be it before a reload */
  isSaved?: boolean
}
