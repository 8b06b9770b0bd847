/** What kind of work a record is about, by its record_work_recordtype */
export const recordKinds: Record<number, string> = { 0: '工作记录', 1: '工作安排', 2: '循环计划', 3: '公区报事报修' }
export const reportKinds: Record<number, string> = { ...recordKinds, 3: '公区报修' }

/** The same by the work_type of what owners may see */
export const publicityKinds: Record<number, string> = {
  1: '工作安排',
  2: '循环计划',
  3: '工作记录',
  4: '公区报修',
  5: '公区报事',
}

/** For how long owners see it: from 1 for a day to 4 for a year. Whoever sees it for longer sees it for less, too. */
export const periods = ['日', '周', '月', '年']
