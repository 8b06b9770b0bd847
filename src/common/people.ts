import type { Id } from '../api/types'

export interface Employee {
  employee_id: Id
  employee_name: string
}

/** An employee on a list where people are ticked. The employee_id comes as text. */
export type Ticked<Person extends Employee = Employee> = Person & { checked: boolean }
