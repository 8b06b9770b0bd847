import type { SalaryRecord } from '@/api/salaryApi'

interface Section {
  title: string
  /** What each amount is called, the field that holds it and, where it stands out, its colour */
  lines: [label: string, field: keyof SalaryRecord, colour?: string][]
}

/** What last month's wages consist of. The bonus stands there twice. */
export const lastMonthSections: Section[] = [
  {
    title: '补贴',
    lines: [
      ['津贴', 'salary_post_subsidy'],
      ['餐补', 'salary_meal_cost'],
      ['话补', 'salary_phone_cost'],
      ['交补', 'salary_traffic_cost'],
      ['住房', 'salary_housing_subsidy'],
      ['加班', 'salary_overtime_cost'],
    ],
  },
  {
    title: '责任工资',
    lines: [
      ['全勤', 'salary_total_management_system'],
      ['绩效', 'salary_performance_salary'],
      ['奖金', 'salary_bonus'],
    ],
  },
  {
    title: '奖惩',
    lines: [
      ['奖励', 'salary_bonus', 'waiting'],
      ['处罚', 'punish', 'refused'],
    ],
  },
  {
    title: '社保公积金',
    lines: [
      ['社保', 'salary_employee_sicial_money'],
      ['个税', 'salary_person_income_tax'],
      ['公积金', 'salary_employee_reserve_money'],
    ],
  },
]

/** The same of any month */
export const monthSections: Section[] = [
  {
    title: '补贴',
    lines: [
      ['岗位津贴', 'salary_post_subsidy'],
      ['全勤奖', 'salary_total_management_system'],
      ['餐补', 'salary_meal_cost'],
      ['电话费', 'salary_phone_cost'],
      ['交通费', 'salary_traffic_cost'],
      ['住房补贴', 'salary_housing_subsidy'],
      ['绩效工资', 'salary_performance_salary'],
      ['加班', 'salary_overtime_cost'],
    ],
  },
  {
    title: '奖惩',
    lines: [
      ['奖金', 'salary_bonus', 'waiting'],
      ['罚金', 'punish', 'refused'],
    ],
  },
  {
    title: '社保公积金',
    lines: [
      ['社保', 'salary_employee_sicial_money'],
      ['公积金', 'salary_employee_reserve_money'],
      ['个税', 'salary_person_income_tax'],
    ],
  },
]

/** What somebody earned before a raise */
export const payBefore: Section[] = [
  {
    title: '津贴',
    lines: [
      ['津贴', 'salary_post_subsidy'],
      ['全勤', 'salary_total_management_system'],
      ['餐补', 'salary_meal_cost'],
      ['话补', 'salary_phone_cost'],
      ['交补', 'salary_traffic_cost'],
      ['住房', 'salary_housing_subsidy'],
      ['绩效', 'salary_performance_salary'],
      ['加班', 'salary_overtime_cost'],
    ],
  },
  { title: '奖金', lines: [['奖金', 'salary_bonus', 'waiting']] },
  {
    title: '扣款',
    lines: [
      ['社保', 'salary_employee_sicial_money'],
      ['个税', 'salary_person_income_tax'],
      ['公积金', 'salary_employee_reserve_money'],
    ],
  },
]
