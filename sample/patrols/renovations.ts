/** Renovations from the owner's application over the checks on site to the refund of the deposit */
import type { CheckAnswer, RenovatedPlace } from '../../src/api/fitmentApi.ts'
import type { DepositRefundApplication, RenovationApplication } from '../../src/api/applyApi.ts'
import { file, outcomeOf, type Decision, type Filed } from '../approvals.ts'
import { numberFrom } from '../common.ts'
import { dayFromNow, on } from '../dates.ts'
import { roomAt } from '../estates.ts'
import { projectOf, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import { perWorld } from '../worlds.ts'

/**
 * What superiors decide: the owner's application, and later that for the refund. The applicant is who has taken it in for the
 * owner.
 */
interface Application<Facts> extends Filed {
  projectId: number
  facts: Facts
}

/** A check on site: 1 of the work as it goes on, 2 of all of it at the end */
export interface Check {
  kind: 1 | 2
  /** The first day on which it can be made */
  date: string
  made?: { by: Account; time: string; answers: CheckAnswer[] }
}

export interface Renovation extends Application<Partial<RenovationApplication>> {
  roomId: number
  place: RenovatedPlace
  /**
   * Kept in order of date and never empty: currentCheck goes by position for the first due and the
   * last made, and falls back on the first.
   */
  checks: Check[]
}

export interface Refund extends Application<Partial<DepositRefundApplication>> {
  renovation: Renovation
  /** Once the agreed sum has been transferred */
  payout?: { time: string; remark: string; image: string }
}

/** What is checked, by the kind of check */
export const checklists = {
  1: [
    '施工人员是否佩戴出入证',
    '是否存在拆改承重墙、楼板或烟道的情况',
    '现场是否配备灭火器，动火作业是否办理审批手续',
    '建筑垃圾是否袋装并堆放在指定地点',
    '卫生间、厨房防水层是否完好',
    '是否在规定时间内施工',
  ],
  2: [
    '竣工现场与报审图纸是否一致',
    '给排水管道是否通畅、无渗漏',
    '强弱电线路与漏电保护是否正常',
    '外立面、空调机位是否按规定安装',
    '公共区域的墙面、地面、电梯是否完好',
  ],
} as const
/**
 * The id follows from the position in the list: the first item of kind 1 is 101, the last of kind
 * 2 is 205. Moving an item gives it another id, and the two kinds stay apart only while a list has
 * at most 100 items.
 */
export const itemId = (kind: 1 | 2, index: number) => kind * 100 + index + 1

/** The check that counts now: the first one that is due, or else the last one made */
export function currentCheck({ checks }: Renovation): Check {
  // Days are compared as text, today included. A check that was missed stays due until it is made.
  const due = checks.find(({ made, date }) => !made && date <= dayFromNow(0))
  // With two of three checks made and the last still ahead, this gives the second. When none is
  // made and none is due, checks[0] is the one to come.
  return due ?? checks.findLast(({ made }) => made) ?? checks[0]
}
/**
 * Goes by the day alone; whether the renovation has been approved is for isUnderWay to say. The
 * refused sample that began 12 days ago has a check that is due here all the same.
 */
export const isDue = ({ made, date }: Check) => !made && date <= dayFromNow(0)
/** Nobody checks what hasn't been approved. */
export const isUnderWay = ({ steps }: Renovation) => outcomeOf(steps) === 1

const plan = photoOf('blueprint')
const view = photoOf('couch')
const site = photoOf('paint-roller')
const wall = photoOf('wall')

/** Nearly all was well, each time something else not. */
const answersTo = (kind: 1 | 2, faulty: number): CheckAnswer[] =>
  checklists[kind].map((_, index) => {
    const answer = { pid: itemId(kind, index), check_result: 1, check_remarks: '', check_images: null }
    if (index === faulty) {
      // The position of the check picks the fault: check 0 fails item 0, check 1 item 1, and the
      // final check item 2. Both photos go into one string, joined by @.
      return {
        ...answer,
        check_result: 3,
        check_remarks: '现场不符合要求，已通知业主三日内整改。',
        check_images: `${site}@${wall}`,
      }
    }
    // Two items further on there is a lesser remark. For the final check that is item 4, the last
    // of its list; a larger number would match no item and drop the remark.
    return index === faulty + 2 ? { ...answer, check_result: 2, check_remarks: '个别位置需要清理。' } : answer
  })

interface Draft {
  /** From which day to which, counted from today */
  days: [begin: number, end: number]
  room?: string
  /** Where it isn't in a room */
  place?: RenovatedPlace
  /** How many checks have been made */
  made?: number
  /** What the superiors have said so far, one after the other: 1 agrees, 2 refuses */
  decisions?: Decisions
  facts?: Partial<RenovationApplication>
}
type Decisions = (1 | 2)[]

const byCompany = {
  renovate_type: 1,
  renovate_outsource_org_name: '内蒙古鼎尚空间装饰设计工程有限责任公司',
  renovate_outsource_org_tel: '0471-5550188',
  renovate_construct_image: plan,
  renovate_result_image: view,
}
const byOwner = { renovate_type: 2 }

const cashier = { applicant: 'cashier', superiors: 2 } as const
const withWords = (decisions: Decisions, reason: string) =>
  decisions.map((state): Decision => [state, state === 1 ? '材料齐全，同意。' : reason])

export const renovationsIn = perWorld((visitor) => {
  // Decisions default to two agreements, one for each of the two superiors, so a draft that says
  // nothing about them has been agreed to by both.
  function renovation({ days: [begin, end], room: path, place, made = 0, decisions = [1, 1], facts }: Draft): Renovation {
    // A draft with a place names no room, so the default flat supplies roomId and the owner's
    // data. The pavilion blanks the owner through its facts.
    const room = roomAt(101, path ?? '一期-1号楼-1单元-101')
    // The middle check falls halfway: days [-20, 10] give checks at -20, -5 and 10. With two made,
    // the third is still ahead, while [-41, -1] has had its third due since yesterday.
    const checks: Check[] = [
      { kind: 1, date: dayFromNow(begin) },
      { kind: 1, date: dayFromNow(Math.round((begin + end) / 2)) },
      { kind: 2, date: dayFromNow(end) },
    ]
    // slice copies the list but not the checks in it, so made lands on the same objects that are
    // filed below.
    checks.slice(0, made).forEach((check, index) => {
      check.made = { by: 'caretaker', time: `${check.date} 10:${20 + index}:00`, answers: answersTo(check.kind, index) }
    })
    // Filed at least four days before the work begins and no later than two days ago: a start in 5
    // days gives -2, one 20 days back gives -24.
    const filing = {
      ...cashier,
      filed: on(Math.min(begin - 4, -2), '09:30'),
      decisions: withWords(decisions, '图纸涉及拆除承重墙，请修改后重新申请。'),
    }
    return file(visitor, filing, {
      projectId: 101,
      roomId: room.id,
      checks,
      place: place ?? {
        house_type: 1,
        renovate_district: room.district,
        renovate_floor: room.tower,
        renovate_unit: room.unit,
        renovate_house_number: room.code,
      },
      facts: {
        proName: projectOf(101)!.name,
        roomTypeInfo: '两室一厅一卫',
        roomArea: room.area,
        roomOwnerName: room.owner.name,
        roomOwnerTel: room.owner.tel,
        renovate_owner_name: room.owner.name,
        renovate_owner_tel: room.owner.tel,
        renovate_begin_time: on(begin, '08:00'),
        renovate_last_time: on(end, '18:00'),
        renovate_deposit: 2000,
        renovate_collect_way: 5,
        ...facts,
      },
    })
  }

  // Each lasts 40 days and lies 9 days further back than the one before: index 0 runs from -100 to
  // -60, index 7 from -163 to -123.
  const finished = (index: number, path: string) =>
    renovation({
      days: [-100 - index * 9, -60 - index * 9],
      room: path,
      made: 3,
      facts: index % 2 ? byOwner : byCompany,
    })

  const pavilion = { house_type: 2, pubilc_name: '一期中心花园东侧凉亭及周边木栈道' }
  const shop = { house_type: 3, roomInfo: '南门商铺12号' }

  const renovations = numberFrom(4801, [
    renovation({ days: [5, 65], room: '一期-2号楼-1单元-302', decisions: [], facts: byCompany }),
    renovation({ days: [7, 40], room: '二期-5号楼-2单元-601', decisions: [1], facts: byOwner }),
    renovation({
      days: [9, 30],
      place: shop,
      decisions: [],
      facts: { ...byCompany, roomTypeInfo: '临街商铺', roomArea: 46, renovate_address: '滨河路 18 号南门东侧' },
    }),
    renovation({ days: [-3, 27], room: '二期-3号楼-1单元-402', facts: byCompany }),
    renovation({
      days: [-2, 12],
      place: pavilion,
      facts: { ...byCompany, roomTypeInfo: '公共区域', roomOwnerName: '', roomOwnerTel: '' },
    }),
    renovation({ days: [-20, 10], room: '一期-1号楼-2单元-501', made: 2, facts: byOwner }),
    renovation({ days: [-41, -1], room: '二期-3号楼-2单元-102', made: 2, facts: byCompany }),
    renovation({ days: [3, 45], room: '一期-1号楼-1单元-401', facts: byOwner }),
    renovation({ days: [-12, 20], room: '一期-2号楼-2单元-202', decisions: [2], facts: byOwner }),
    ...['一期-1号楼-1单元-202', '一期-1号楼-2单元-302', '一期-2号楼-1单元-501', '一期-2号楼-2单元-601'].map((path, index) =>
      finished(index, path),
    ),
    ...['二期-3号楼-1单元-301', '二期-3号楼-2单元-502', '二期-5号楼-1单元-101', '二期-5号楼-2单元-402'].map((path, index) =>
      finished(index + 4, path),
    ),
  ])

  // Here days counts back from today, so 6 is six days ago; in a Draft the past is negative.
  function refund(
    renovation: Renovation,
    days: number,
    facts: Partial<DepositRefundApplication>,
    decisions: Decisions = [],
  ): Refund {
    const deductions = ['renovate_penal_sum', 'renovate_manage', 'renovate_garbage_clear', 'renovate_other'] as const
    // A deduction that isn't given counts as 0. With 300 for garbage, 1700 of the deposit of 2000
    // go back.
    const deducted = deductions.reduce((sum, field) => sum + Number(facts[field] ?? 0), 0)
    const filing = {
      ...cashier,
      filed: on(-days, '14:10'),
      decisions: withWords(decisions, '楼道墙面划伤尚未修复，请修复后再申请。'),
    }
    // Deposit, name and telephone are read from the renovation once, so later changes there don't
    // reach these facts. The given facts are spread last and win over what is worked out here.
    return file(visitor, filing, {
      projectId: renovation.projectId,
      renovation,
      facts: {
        renovate_completed_images: plan,
        renovate_out_refund: deducted,
        renovate_refund_money: Number(renovation.facts.renovate_deposit) - deducted,
        tkr: renovation.facts.roomOwnerName,
        roomOwnerTel: renovation.facts.roomOwnerTel,
        ...facts,
      },
    })
  }

  // The last eight are the finished ones, so anything added to renovations belongs before them.
  // The first four of these get a refund application, the others none.
  const ended = renovations.slice(-8)
  const refunds = numberFrom(4901, [
    refund(ended[0], 1, {
      renovate_refund_way: 1,
      refund_way: photoOf('qr-code'),
      renovate_garbage_clear: 300,
      renovate_completed_waterway_images: photoOf('pipe'),
      renovate_completed_circuit_images: photoOf('plug'),
      renovate_completed_central_images: photoOf('fan'),
      renovate_completed_fuel_images: photoOf('flame'),
      renovate_completed_heating_images: photoOf('thermometer'),
      renovate_completed_fire_check_images: photoOf('fire-extinguisher'),
    }),
    refund(ended[1], 2, { renovate_refund_way: 3, refund_way: '6217 0000 1234 5678 901', renovate_penal_sum: 200 }, [1]),
    refund(ended[2], 6, { renovate_refund_way: 2, refund_way: '138****8821' }, [1, 1]),
    refund(ended[3], 15, { renovate_refund_way: 2, refund_way: '136****0417', renovate_other: 150 }, [2]),
  ])
  return { renovations, refunds }
})
