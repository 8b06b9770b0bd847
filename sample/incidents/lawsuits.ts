/** The company's lawsuits, from the filing to how they end */
import { sumOf } from '../../src/common/money.ts'
import { numberFrom } from '../common.ts'
import { dayFromNow, on } from '../dates.ts'
import { roomAt } from '../estates.ts'
import { owedFees } from '../fees/store.ts'
import { mark } from '../marks.ts'
import { partnerNamed } from '../partners.ts'
import { pdfOf } from '../pdf.ts'
import { superiorsOf, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import type { Caller } from '../serve.ts'
import { notify } from '../sockets.ts'
import { perWorld, type Visitor } from '../worlds.ts'

/** One on the other side */
export interface Party {
  /** 1 业主, 2 其他, 3 外包单位 */
  kind: 1 | 2 | 3
  name: string
  tel: string
  address: string
  /** Of an identity card, or of a business licence */
  number: string
  /** Both sides of the identity card, or the business licence */
  pictures: string[]
  /** A natural person has these, … */
  person?: { nation: string; age: number; sex: 1 | 2 }
  /** … and a legal person somebody who speaks for it, and a document about it. */
  company?: { director: string; document: string }
}

interface Hearing {
  day: string
  court: string
  room: string
  address: string
  judge: string
  judgeTel: string
  /** Who is reminded, and how many days before */
  reminded: Account[]
  daysBefore: number
}

interface Outcome {
  /** 1 胜诉, 2 败诉, 3 调解, 4 其他, 5 撤诉, 6 驳回 */
  state: 1 | 2 | 3 | 4 | 5 | 6
  day: string
  /** Judgements need none, withdrawals have no document. */
  reason?: string
  document?: string
}

export interface Lawsuit {
  id: number
  orgId: number
  projectId?: number
  name: string
  /** 1 一审, 2 二审, 3 再审(审判监督), 4 行政复议, 5 仲裁 */
  proceeding: 1 | 2 | 3 | 4 | 5
  /** 1 the company brings the case, 2 the case is against it. */
  side: 1 | 2
  /** 1 现场立案, 2 网上立案, 3 邮递立案 */
  filedBy: 1 | 2 | 3
  /** Who has registered it, and when the suit was brought */
  registrar: Account
  submitted: string
  /** Yuan in dispute */
  amount: number
  cause: string
  claims: string
  facts: string
  documents: string[]
  others: Party[]
  /** The court's number, and the day on which it has accepted the case */
  number?: string
  accepted?: string
  hearing?: Hearing
  outcome?: Outcome
}

/** 1 待受理, 4 待审理, 5 待开庭, 2 待结案, 3 已结案. A hearing is over on the day after it. */
export function stageOf({ outcome, hearing, accepted }: Lawsuit): 1 | 2 | 3 | 4 | 5 {
  if (outcome) return 3
  if (hearing) return hearing.day < dayFromNow(0) ? 2 : 5
  return accepted ? 4 : 1
}

const paper = (title: string, ...lines: string[]) => pdfOf([title, '', ...lines])
const complaint = paper('民事起诉状', '原告：绿源物业管理有限公司', '诉讼请求：判令被告支付所欠费用及违约金。')
const mediation = paper('民事调解书', '双方自愿达成协议，被告分三期付清所欠费用。')
const judgement = paper('民事判决书', '被告于本判决生效后十日内支付所欠费用。')
const dismissal = paper('民事裁定书', '驳回起诉。')
const licence = paper('企业信用信息公示报告', '登记状态：存续')
const [card, certificate] = ['identification-card', 'certificate'].map(photoOf)

const owner = (path: string, age: number): Party => {
  const { district, tower, unit, code, owner } = roomAt(101, path)
  const number = `1501051${String(owner.id).padStart(10, '0')}X`
  const address = `阳光花园${district}${tower}${unit}${code}室`
  const { name, tel, sex } = owner
  return { kind: 1, name, tel, address, number, pictures: [card, card], person: { nation: '汉族', age, sex } }
}
const company = (name: string): Party => {
  const { tel, director, id } = partnerNamed(name)
  const number = `91150105MA0${id}X`
  return {
    kind: 3,
    name,
    tel,
    address: '呼和浩特市赛罕区',
    number,
    pictures: [certificate],
    company: { director, document: licence },
  }
}
const worker: Party = {
  kind: 2,
  name: '乌兰',
  tel: '13947110235',
  address: '呼和浩特市新城区海拉尔东路',
  number: '150102198803121526',
  pictures: [card, card],
  person: { nation: '蒙古族', age: 38, sex: 2 },
}

export const lawsuitsIn = perWorld((visitor): Lawsuit[] => {
  const hearing = (days: number, court = '呼和浩特市赛罕区人民法院'): Hearing => ({
    day: dayFromNow(days),
    court,
    room: '第三法庭201室',
    address: '呼和浩特市赛罕区学苑东街',
    judge: '李慧敏',
    judgeTel: '04715550260',
    reminded: ['manager'],
    daysBefore: 1,
  })
  const numberOf = (days: number, n: number) => `（${dayFromNow(-days).slice(0, 4)}）内0105民初${2100 + n}号`
  const lawsuit = (days: number, name: string, others: Party[], more: Partial<Lawsuit>): Lawsuit => ({
    id: 0,
    orgId: 12,
    projectId: 101,
    name,
    proceeding: 1,
    side: 1,
    filedBy: 2,
    registrar: 'manager',
    submitted: on(-days, '10:30'),
    amount: 0,
    cause: '物业服务合同纠纷',
    claims: '一、判令被告支付所欠费用；二、判令被告支付违约金；三、诉讼费用由被告承担。',
    facts:
      '被告系阳光花园业主。原告按照《前期物业服务合同》提供了保洁、秩序维护、设施维修和绿化养护等服务，被告自合同约定的缴费日起一直未缴纳费用。原告多次电话、上门和书面催缴，被告均以各种理由拒绝，故诉至法院，请求依法支持原告的全部诉讼请求。',
    documents: [complaint],
    others,
    ...more,
  })
  /** Against an owner, for what they owe */
  const unpaid = (days: number, path: string, more: Partial<Lawsuit> = {}) => {
    const room = roomAt(101, path)
    const owed = owedFees(visitor, 'property', room.id).flatMap(({ money, late }) => [money, late])
    return lawsuit(days, `${room.owner.name}拖欠物业费案`, [owner(path, 40 + (room.id % 20))], { amount: sumOf(owed), ...more })
  }
  const taken = (days: number, n: number) => ({ accepted: dayFromNow(-days), number: numberOf(days, n) })

  const lawsuits = numberFrom(5201, [
    unpaid(2, '一期-1号楼-1单元-202'),
    unpaid(16, '一期-1号楼-1单元-402', taken(9, 18)),
    lawsuit(40, '味佳餐饮拖欠场地租金案', [company('味佳餐饮服务有限公司')], {
      ...taken(31, 7),
      cause: '租赁合同纠纷',
      claims: '判令被告支付两个季度的场地租金。',
      facts: '被告租用南门商铺经营餐饮，连续两个季度未付租金。',
      amount: 16_401,
      hearing: hearing(6),
    }),
    lawsuit(75, '乌兰滑倒受伤赔偿案', [worker], {
      ...taken(70, 3),
      side: 2,
      filedBy: 1,
      cause: '公共场所管理人责任纠纷',
      claims: '判令被告赔偿医疗费、误工费共计 12800 元。',
      facts: '原告称雪后在南门广场滑倒，被告没有及时清扫和设置警示牌。',
      amount: 12_800,
      hearing: hearing(-3),
    }),
    unpaid(160, '一期-1号楼-2单元-202', {
      ...taken(150, 61),
      hearing: hearing(-110),
      outcome: { state: 1, day: dayFromNow(-95), document: judgement },
    }),
    lawsuit(210, '洁达保洁服务费争议仲裁', [company('洁达保洁服务有限公司')], {
      ...taken(200, 44),
      proceeding: 5,
      side: 2,
      filedBy: 3,
      cause: '服务合同纠纷',
      claims: '裁决被申请人支付增加的保洁费用。',
      facts: '双方对春节期间增加的保洁人员费用没有书面约定。',
      amount: 9600,
      hearing: hearing(-170, '呼和浩特仲裁委员会'),
      outcome: { state: 3, day: dayFromNow(-165), reason: '双方各承担一半费用。', document: mediation },
    }),
    unpaid(240, '一期-1号楼-2单元-302', {
      amount: 2386.4,
      ...taken(230, 39),
      hearing: hearing(-205),
      outcome: { state: 5, day: dayFromNow(-206), reason: '业主已缴清全部费用。' },
    }),
    lawsuit(300, '电梯困人精神损害赔偿案', [owner('二期-3号楼-1单元-501', 38)], {
      ...taken(290, 12),
      proceeding: 2,
      side: 2,
      cause: '物业服务合同纠纷',
      claims: '撤销一审判决，改判支付精神损害抚慰金 5000 元。',
      facts: '电梯停运 25 分钟，维保单位在约定时间内到场。',
      amount: 5000,
      hearing: hearing(-250, '呼和浩特市中级人民法院'),
      outcome: { state: 6, day: dayFromNow(-240), reason: '上诉理由不成立。', document: dismissal },
    }),
  ])
  for (const lawsuit of lawsuits.slice(0, 3)) mark(visitor, lawsuit, ...concerned(visitor, lawsuit))
  return lawsuits
})

/** Who looks after a lawsuit */
const concerned = (visitor: Visitor, { registrar, orgId }: Lawsuit): Account[] => [
  registrar,
  ...superiorsOf(visitor, registrar, orgId),
]

/** Keeps what has come of a lawsuit. All others who look after it, or are reminded of its hearing, find it unread. */
export function moveOn(
  caller: Caller,
  lawsuit: Lawsuit,
  step: Partial<Pick<Lawsuit, 'accepted' | 'amount' | 'number' | 'hearing' | 'outcome'>>,
) {
  Object.assign(lawsuit, step)
  const others = new Set([...concerned(caller, lawsuit), ...(lawsuit.hearing?.reminded ?? [])])
  others.delete(caller.account)
  mark(caller, lawsuit, ...others)
  notify(caller, caller.account, ...others)
}
