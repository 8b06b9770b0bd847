/** The companies that work on the estates or rent from them, and their contracts. */
import { numberFrom } from './common.ts'
import { dayFromNow, monthFromNow } from './dates.ts'

interface Contract {
  id: number
  projectId: number
  /** What for. Where the partner pays, it is the name of the class in the books. */
  name: string
  /** Who pays: 1 the partner, 2 the company, as the books have it */
  direction: 1 | 2
  /** Yuan a quarter */
  money: number
  begin: string
  end: string
}

export interface Partner {
  id: number
  name: string
  director: string
  tel: string
  contracts: Contract[]
}

const contract = (
  projectId: number,
  direction: 1 | 2,
  name: string,
  money: number,
  end = `${monthFromNow(14)}-01`,
): Contract => ({
  id: 0,
  projectId,
  name,
  direction,
  money,
  begin: `${monthFromNow(-10)}-01`,
  end,
})

const partner = (name: string, director: string, tel: string, ...contracts: Contract[]): Partner => ({
  id: 0,
  name,
  director,
  tel,
  contracts,
})

export const partners = numberFrom(1761, [
  partner('洁净洗衣店', '陈桂芳', '04715550031', contract(101, 1, '场地租金', 3600)),
  partner('味佳餐饮服务有限公司', '马福生', '04715550032', contract(101, 1, '场地租金', 8200.5)),
  partner('内蒙古蒙智慧社区充电设施运营管理有限责任公司', '巴特尔', '04715550033', contract(101, 1, '充电桩场地使用费', 12_800)),
  partner('丰达快递驿站', '许志远', '04715550034', contract(101, 1, '场地租金', 1500)),
  partner('晨光广告传媒', '宋佳', '04715550035', contract(101, 1, '电梯广告位费', 5400)),
  partner('清泉饮用水配送站', '高建国', '04715550036', contract(101, 1, '设备摆放费', 600)),
  partner(
    '洁达保洁服务有限公司',
    '白雪莲',
    '04715550041',
    contract(101, 2, '保洁服务', 46_500, dayFromNow(20)),
    contract(102, 2, '保洁服务', 22_800),
  ),
  partner('迅捷电梯维保有限公司内蒙古自治区呼和浩特分公司', '崔永亮', '04715550042', contract(101, 2, '电梯维保', 10_800)),
  partner('绿茵园艺工程队', '郝春生', '04715550043', contract(101, 2, '绿化养护', 15_000)),
  partner('安盾保安服务有限公司', '韩铁军', '04715550044', contract(301, 2, '秩序维护', 58_000)),
])
numberFrom(
  1801,
  partners.flatMap(({ contracts }) => contracts),
)

export const partnerWith = (id: unknown) => partners.find((partner) => String(partner.id) === String(id))
export function partnerNamed(name: string): Partner {
  const partner = partners.find((partner) => partner.name === name)
  if (!partner) throw new Error(`There is no partner ${name}`)
  return partner
}

/** Those with a contract in a project */
export const partnersIn = (projectId: unknown) =>
  partners.filter(({ contracts }) => contracts.some((contract) => String(contract.projectId) === String(projectId)))

/** Contracts with their partners, by who pays */
export const contractsPaidBy = (direction: 1 | 2) =>
  partners.flatMap((partner) =>
    partner.contracts.filter((contract) => contract.direction === direction).map((contract) => ({ partner, contract })),
  )
