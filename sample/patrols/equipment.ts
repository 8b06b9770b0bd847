/** Equipment and facilities, each of which a post maintains in every cycle */
import type { MaintenanceTask } from '../../src/api/eventApi.ts'
import { dateText, parseDate } from '../../src/common/dates.ts'
import { numberFrom } from '../common.ts'
import { dayFromNow, on, past } from '../dates.ts'
import { inChargeFor, projectOf, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import type { Post } from '../snapshots/store.ts'
import { perWorld, type Visitor } from '../worlds.ts'

/** A period within which the equipment has to be maintained once */
export interface Maintenance {
  id: number
  begin: string
  end: string
  made?: {
    by: Account
    time: string
    way: string
    content: string
    photos: string[]
    isDamaged: boolean
    /** What was reported for repair */
    repair?: Post
  }
}

export interface Equipment {
  id: number
  projectId: number
  name: string
  /** 1 设备, 2 设施 */
  kind: 1 | 2
  cycle: number
  keeper: Account
  place: string
  photo?: string
  facts: Partial<MaintenanceTask>
  /** The current one comes last. */
  maintenances: Maintenance[]
}

/** The days between two maintenances, by the code of the cycle */
const lengths = [0, 1, 7, 30, 90, 182, 365, 15]

export const current = ({ maintenances }: Equipment) => maintenances.at(-1)!
/** 0 is due, 1 maintained, 2 missed. */
export function stateOf({ made, end }: Maintenance) {
  if (made) return 1
  return end < dayFromNow(0) ? 2 : 0
}
export function nextBegin(equipment: Equipment) {
  const date = parseDate(current(equipment).begin)
  date.setDate(date.getDate() + lengths[equipment.cycle])
  return dateText(date)
}

const lift = photoOf('elevator')
const pump = photoOf('engine')
const power = photoOf('lightning')
const camera = photoOf('security-camera')
const extinguisher = photoOf('fire-extinguisher')
const gym = photoOf('barbell')
const fan = photoOf('fan')

const everythingIn = perWorld((): Equipment[] => {
  type Draft = Partial<Equipment> &
    Pick<Equipment, 'name' | 'cycle' | 'keeper' | 'place'> & {
      /** How many days of the current period have passed, and whether it has been maintained */
      passed?: number
      isMade?: boolean
      past?: number
    }

  function equipment({ passed = 0, isMade, past: earlier = 3, ...given }: Draft): Equipment {
    const length = lengths[given.cycle]
    const maintenances = Array.from({ length: earlier + 1 }, (_, index): Maintenance => {
      const begin = -passed - (earlier - index) * length
      const wasMade = index === earlier ? isMade : index !== 1
      const made: Maintenance['made'] = {
        by: given.keeper,
        time: past(Math.min(begin + Math.floor(length / 3), 0), '10:40'),
        way: '维护保养',
        content: '清洁、润滑并试运行，各项指标正常。',
        photos: given.photo ? [given.photo] : [],
        isDamaged: false,
      }
      return { id: 0, begin: dayFromNow(begin), end: dayFromNow(begin + length - 1), made: wasMade ? made : undefined }
    })
    return {
      id: 0,
      projectId: 101,
      kind: 1,
      ...given,
      maintenances,
      facts: {
        brand_models: '标准型',
        equipment_time: '2019-06-18',
        project_phone: '0471-5550101',
        superior_unit: '内蒙古安达特种设备维保有限公司',
        maintenance_user: '张师傅',
        person_liable_name: '欧阳慕晴',
        person_liable_tel: '13800138004',
        ...given.facts,
      },
    }
  }

  const checkedYearly = { annually: '已年检', yearCheckTime: on(-120, '00:00').slice(0, 10), nextYearCheckTime: dayFromNow(245) }
  const liftFacts = {
    ...checkedYearly,
    brand_models: '曳引式客梯 TKJ1000/1.75',
    equipment_introduce: '载重 1000 公斤，限乘 13 人。',
  }
  const lifts = ['一期1号楼1单元', '一期1号楼2单元', '一期2号楼1单元', '二期3号楼1单元', '二期5号楼1单元']

  const all = numberFrom(4951, [
    equipment({
      name: '二期地下车库生活水泵房2号变频恒压供水机组',
      cycle: 3,
      keeper: 'caretaker',
      place: '二期地下车库B1层东侧水泵房',
      photo: pump,
      passed: 12,
      past: 12,
      facts: { brand_models: 'WFY-24-60 变频恒压供水设备', annually: '未年检' },
    }),
    equipment({
      name: '南门入口灭火器箱',
      kind: 2,
      cycle: 7,
      keeper: 'caretaker',
      place: '南门岗亭旁',
      photo: extinguisher,
      passed: 3,
    }),
    equipment({ name: '儿童游乐区滑梯', kind: 2, cycle: 2, keeper: 'caretaker', place: '中心花园', passed: 2, past: 0 }),
    equipment({
      name: '健身步道器材',
      kind: 2,
      cycle: 2,
      keeper: 'caretaker',
      place: '中心花园',
      photo: gym,
      passed: 4,
      isMade: true,
    }),
    ...lifts.map((place, index) =>
      equipment({
        name: `${place}客梯`,
        cycle: 7,
        keeper: 'repairer',
        place,
        photo: lift,
        facts: liftFacts,
        passed: 2 + index,
        isMade: index > 1,
      }),
    ),
    equipment({ name: '1号配电室高压柜', cycle: 4, keeper: 'repairer', place: '一期配电室', photo: power, passed: 95 }),
    equipment({ name: '地下车库排风机', cycle: 5, keeper: 'repairer', place: '二期地下车库', photo: fan, passed: 30 }),
    equipment({ name: '周界监控摄像头', cycle: 3, keeper: 'guard', place: '小区围墙', photo: camera, passed: 8, isMade: true }),
    equipment({ name: '收费处叫号机', cycle: 6, keeper: 'cashier', place: '客服中心', passed: 40, past: 1 }),
    equipment({ name: '项目部应急发电机', cycle: 4, keeper: 'manager', place: '一期配电室', photo: power, passed: 20 }),
  ])
  numberFrom(
    5201,
    all.flatMap(({ maintenances }) => maintenances),
  )
  return all
})

export const companyOf = ({ projectId }: Equipment) => projectOf(projectId)!.orgId

/** What somebody who has left used to maintain is their next superior's. */
export function equipmentIn(visitor: Visitor): Equipment[] {
  const all = everythingIn(visitor)
  for (const one of all) one.keeper = inChargeFor(visitor, one.keeper, companyOf(one))
  return all
}
export const isDue = (equipment: Equipment) => stateOf(current(equipment)) === 0
