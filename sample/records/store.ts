/** Finished work that owners may see, once whoever handles this in the project agrees. */
import { nextId, numberFrom } from '../common.ts'
import { on } from '../dates.ts'
import { superiorsOf, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import { perWorld, type Visitor } from '../worlds.ts'

export interface Publicity {
  id: number
  /** 1 工作安排, 2 循环计划, 3 工作记录, 4 公区报修, 5 公区报事 */
  kind: number
  name: string
  projectId: number
  worker: Account
  content: string
  photos: string[]
  completed: string
  /** The longest period for which owners see it: 0 none yet, 1 日, 2 周, 3 月, 4 年 */
  period: number
  published?: string
}

/** Who decides in each project. 翠湖苑 has nobody yet. */
const handlers: Record<number, Account | undefined> = { 101: 'manager', 301: 'head' }
export const handlerIn = (projectId: unknown) => handlers[Number(projectId)]

/** The handler, and who stands above them */
export function mayPublish(account: Account, projectId: number): boolean {
  const handler = handlerIn(projectId)
  return handler !== undefined && [handler, ...superiorsOf(handler)].includes(account)
}

const [broom, plant, lamp] = ['broom', 'plant', 'lamp'].map(photoOf)

export const publicityIn = perWorld((): Publicity[] => {
  const work = (
    kind: number,
    name: string,
    worker: Account,
    days: number,
    content: string,
    photo: string,
    period = 0,
  ): Publicity => ({
    id: 0,
    kind,
    name,
    projectId: 101,
    worker,
    content,
    photos: [photo],
    completed: on(-days, '16:30'),
    period,
    published: period ? on(-days, '18:05') : undefined,
  })
  return numberFrom(1501, [
    work(3, '南门广场大扫除', 'caretaker', 0, '清扫南门广场和两侧绿化带，清运落叶 12 袋。', broom),
    work(1, '更换二期路灯', 'repairer', 1, '更换二期主干道路灯 6 盏，全部改为 LED 灯。', lamp),
    work(2, '中心花园补种', 'caretaker', 3, '补种月季 40 株，浇透定根水。', plant, 3),
    work(4, '修复3栋入户灯', 'repairer', 5, '更换感应开关，夜间测试正常。', lamp, 1),
  ])
})

/** Work whose worker wants owners to see it. It waits until somebody decides. */
export function offerToOwners(visitor: Visitor, work: Omit<Publicity, 'id' | 'period' | 'published'>) {
  publicityIn(visitor).unshift({ id: nextId(), period: 0, ...work })
}
