/** What there is to read of a closed lawsuit. Its record holds only what applies to it. */
import type { Defendant, Judgment } from '@/api/fileApi'
import { companySide, filingMethods, otherSide, outcomeOf, proceedings } from '@/common/lawsuits'
import { maskPhone } from '@/common/texts'

export interface Section {
  title: string
  facts: [label: string, value: string | number | null | undefined][]
  /** Pictures and documents, in any of the forms in which the back end names addresses */
  files?: [label: string, addresses: unknown][]
}

export const kindOf = ({ identity }: Pick<Defendant, 'identity'> = {}) =>
  identity == null ? undefined : ['自然人', '法人'][Number(identity)]

const sideIn = (words: [string, string], code: number | null | undefined) =>
  code == null ? undefined : words[Number(code) === 1 ? 0 : 1]
const inFirst = (code: number | null | undefined) => sideIn(['一审原告', '一审被告'], code)
const inSecond = (code: number | null | undefined) => sideIn(['二审上诉人', '二审被上诉人'], code)
const inBoth = (first: number | null | undefined, second: number | null | undefined) =>
  [inFirst(first), inSecond(second)].filter(Boolean).join(' ')

const reminders: Record<number, string> = { 1: '前一天', 2: '前两天', 3: '前三天' }

function aboutOther(defendant: Defendant, side: string, title: string): Section {
  return {
    title,
    facts: [
      [`${side}身份`, kindOf(defendant)],
      ['姓名', defendant.name],
      ['单位名称', defendant.outsourcing_unit_company_name],
      ['民族', defendant.national],
      ['年龄', defendant.age],
      ['备用电话', maskPhone(defendant.phone)],
      ['备用联系电话', maskPhone(defendant.other_phone)],
      ['证件号码', defendant.certificate_id],
      ['营业执照号', defendant.business_license_number],
      ['居住地', defendant.to_live],
      ['单位地址', defendant.the_unit_address],
      ['企业地址', defendant.corporate_office_address],
      ['法定代表人', defendant.outsourcing_unit_director_name],
      ['电话', maskPhone(defendant.outsourcing_unit_director_phone)],
      ['企业联系人', defendant.enterprise_the_contact],
      ['企业联系电话', maskPhone(defendant.enterprise_contact_phone_number)],
    ],
    files: [
      ['身份证正面', defendant.id_card_positive],
      ['身份证反面', defendant.id_card_reverse],
      ['营业执照', defendant.the_business_license],
      ['企业官网查询信息', defendant.enterprise_information],
    ],
  }
}

/** What the people are whom the company has sued, or who have sued it */
export const sideOfOthers = (lawsuit: Judgment) => otherSide(lawsuit).replace('--', '被告')

export function sectionsOf(lawsuit: Judgment): Section[] {
  const { defendant_people, information } = lawsuit
  const side = sideOfOthers(lawsuit)
  const others = side === '被告' ? '被告人' : side
  return [
    {
      title: '基本信息',
      facts: [
        ['编号', lawsuit.id],
        ['登记时间', lawsuit.submission_time],
        ['发布人', lawsuit.user_name],
        ['所属公司', lawsuit.org_name],
        [others, defendant_people == null ? undefined : Number(defendant_people) === 1 ? '业主' : '其他'],
        ['本公司身份', companySide(lawsuit)],
        ['立案时间', lawsuit.register_time],
      ],
    },
    ...(information ?? []).map((one, index) => aboutOther(one, side, `${others}${index + 1}`)),
    {
      title: '立案信息',
      facts: [
        ['上述人', inFirst(lawsuit.first_instance)],
        ['被上述人', inFirst(lawsuit.first_instance_people)],
        ['再审申请人', inBoth(lawsuit.second_instance, lawsuit.instance)],
        ['再审被申请人', inBoth(lawsuit.second_instance_people, lawsuit.instance1)],
        ['立案方式', filingMethods[Number(lawsuit.filing_method)]],
        ['涉案金额', lawsuit.filing_money],
        ['案件文号', lawsuit.case_number],
        ['案由', lawsuit.cause_ofaction],
        ['诉讼请求', lawsuit.cause_request],
        ['事实与理由', lawsuit.liti_remarks],
      ],
      files: [['诉讼图片', lawsuit.liti_images]],
    },
    {
      title: '开庭信息',
      facts: [
        ['开庭时间', lawsuit.open_court_time],
        ['提醒时间', reminders[Number(lawsuit.before_day_remind)]],
        ['提醒人', lawsuit.remind_people_name?.join('、')],
        ['开庭法院', lawsuit.open_court],
        ['开庭法庭', lawsuit.open_court_s],
        ['法院地址', lawsuit.court_address],
        ['法官姓名', lawsuit.judge_name],
        ['法官电话', maskPhone(lawsuit.judge_number)],
      ],
    },
    {
      title: '结案信息',
      facts: [
        ['结案状态', outcomeOf(lawsuit)],
        ['案次状态', proceedings[Number(lawsuit.case_count)]],
        ['判决时间', lawsuit.sentence_time],
        ['调解时间', lawsuit.mediate_time],
        ['调解说明', lawsuit.mediate_reason],
        ['撤诉时间', lawsuit.charges_time],
        ['撤诉原因', lawsuit.charges_reason],
        ['驳回时间', lawsuit.rejected_time],
        ['驳回原因', lawsuit.rejected_reason],
      ],
      files: [
        ['判决书', lawsuit.sentence_images],
        ['调解书', lawsuit.mediate_image],
        ['裁决文书', lawsuit.rejected_images],
      ],
    },
  ]
}
