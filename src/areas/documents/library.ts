/** The kinds of documents and their categories, each with the right that opens it */

interface Kind {
  /** Stands before its name */
  tag: string
  name: string
  menuId: string
}

export const kinds: Kind[] = [
  { tag: '预案', name: '应急预案', menuId: '411' },
  { tag: '范本', name: '范本资料', menuId: '412' },
  { tag: '文件', name: '公司文件', menuId: '413' },
  { tag: '设备', name: '公司设备资料', menuId: '414' },
  { tag: '设备', name: '小区固定设备资料', menuId: '415' },
  { tag: '基建', name: '小区基建文件', menuId: '416' },
  { tag: '函件', name: '函件文件', menuId: '417' },
  { tag: '我的', name: '我的文件', menuId: '745' },
]

/** The kind of the user's own documents, as lists ask for it */
export const ownKind = '我的'

interface Categories {
  /** The kind, as lists ask for it */
  text: string
  /** Each with its right. One has none: the back end says by itself whether it opens. */
  categories: [name: string, menuId?: string][]
}

/** By the names of the kinds. The contracts have a place of their own on the menu. */
export const categoriesOf: Record<string, Categories | undefined> = {
  应急预案: {
    text: '应急预案',
    categories: [
      ['火灾应急预案', '434'],
      ['水浸应急预案', '435'],
      ['电梯故障应急预案', '436'],
      ['治安应急预案', '437'],
      ['公共卫生应急预案', '438'],
      ['恶劣天气应急预案', '439'],
      ['水电气暖应急预案', '440'],
      ['故障应急预案', '441'],
      ['地震应急预案', '442'],
      ['设备故障应急预案', '994'],
      ['高空坠物应急预案', '995'],
      ['宠物伤人应急预案', '996'],
      ['老幼丢失应急预案', '997'],
      ['噪音扰民应急预案', '999'],
      ['其他应急预案', '443'],
    ],
  },
  合同管理: {
    text: '合同',
    categories: [
      ['劳动合同', '422'],
      ['物业合同', '423'],
      ['停车协议', '426'],
      ['装修协议', '427'],
      ['收益合同', '428'],
      ['维保合同', '429'],
      ['施工合同', '443'],
      ['租赁合同', '431'],
      ['房屋买卖合同', '432'],
      ['判决书合同'],
      ['其他合同', '433'],
    ],
  },
  范本资料: {
    text: '范本',
    categories: [
      ['人事范本', '444'],
      ['财务范本', '445'],
      ['行政范本', '446'],
      ['客服范本', '447'],
      ['工程范本', '448'],
      ['安全范本', '449'],
      ['清洁范本', '450'],
      ['绿化范本', '451'],
      ['车辆范本', '452'],
      ['其他范本', '453'],
    ],
  },
  公司文件: {
    text: '文件',
    categories: [
      ['标书', '454'],
      ['预算', '455'],
      ['报表', '456'],
      ['电梯资料', '915'],
      ['工作计划表', '457'],
      ['会议纪要', '458'],
      ['请示汇报', '459'],
      ['人事调动', '460'],
      ['其他文件', '461'],
    ],
  },
  公司设备资料: {
    text: '设备资料',
    categories: [
      ['办公设备资料', '462'],
      ['工程设备资料', '463'],
      ['绿化设备资料', '464'],
      ['安全设备资料', '465'],
      ['停车设备资料', '466'],
      ['清洁设备资料', '467'],
      ['其他设备资料', '468'],
    ],
  },
  小区固定设备资料: {
    text: '小区固定设备资料',
    categories: [
      ['消防设备资料', '470'],
      ['安保设备资料', '471'],
      ['监控设备资料', '472'],
      ['停车的设备资料', '473'],
      ['水电气暖资料', '474'],
      ['电梯设备资料', '475'],
      ['其他资料', '476'],
    ],
  },
  小区基建文件: {
    text: '基建文件',
    categories: [
      ['设计资料', '577'],
      ['施工资料', '578'],
      ['房屋资料', '579'],
      ['设备设施资料', '580'],
      ['管线资料', '581'],
      ['绿化资料', '582'],
      ['审批资料', '583'],
      ['证件资料', '584'],
      ['规划资料', '965'],
      ['其他资料', '585'],
    ],
  },
  函件文件: {
    text: '函件',
    categories: [
      ['接受函件', '477'],
      ['发出函件', '478'],
      ['其他函件', '479'],
    ],
  },
  我的文件: { text: ownKind, categories: [['文件列表', '947']] },
}
