/** The rules of the companies, for whom they are, and who has read them */
import type { RequiredReading } from '../../src/api/noticeApi.ts'
import type { RegulationForm } from '../../src/api/regulationsApi.ts'
import { found, nextId, same } from '../common.ts'
import { dayFromNow, now, on } from '../dates.ts'
import { accountOf, accounts, companyOf, postIn, projectOf, subordinatesOf, worksFor, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import type { Caller } from '../serve.ts'
import { notify } from '../sockets.ts'
import { perWorld, type Visitor } from '../worlds.ts'

/**
 * A rule belongs to one company. Project, department and post narrow down whom it is for, and each
 * one left out means that it doesn't matter; appliesTo checks them together.
 */
export interface Rule {
  id: number
  name: string
  /** Missing for one that belongs to none of the kinds */
  kind?: string
  orgId: number
  projectId?: number
  department?: string
  post?: string
  publisher: Account
  /**
   * rulesFor sorts by this as text, so the year has to come first and the parts need a fixed
   * width.
   */
  published: string
  /** The first day on which it no longer holds */
  ends?: string
  /**
   * Sent to phones as open_rules 2 instead of 1; it has no part in deciding for whom a rule holds.
   */
  isForOwners?: boolean
  /** Nobody goes on before they have read it. */
  isRequired?: boolean
  /** HTML */
  content: string
  /** Who has read it, and when they did first */
  readers: Map<Account, string>
}

/**
 * Turns plain text into HTML paragraphs and escapes it, so that a typed < shows up as such. The &
 * is replaced first, since otherwise the &lt; made from a < would become &amp;lt;.
 */
const article = (...paragraphs: string[]) =>
  paragraphs.map((text) => `<p>${text.replaceAll('&', '&amp;').replaceAll('<', '&lt;')}</p>`).join('')

/**
 * The list is live: publishRule appends to it and read writes into the readers of its rules.
 * Sample readers get the time of publication as their time of reading.
 */
export const rulesIn = perWorld((): Rule[] => {
  const rule = (
    id: number,
    published: string,
    name: string,
    facts: Omit<Rule, 'id' | 'published' | 'name' | 'readers'>,
    ...readers: Account[]
  ): Rule => ({ id, published, name, ...facts, readers: new Map(readers.map((reader) => [reader, published])) })
  const ofHead = { orgId: 12, publisher: 'head' as const }
  // Without as const, the publisher would be inferred as any string and not fit Account.
  const ofManager = { orgId: 12, projectId: 101, publisher: 'manager' as const }
  return [
    rule(
      911,
      on(-120, '09:00'),
      '员工考勤与请假制度',
      {
        ...ofHead,
        kind: '人事制度',
        content: article(
          '一、各岗位按排班表上下班，打卡范围为所在项目门岗 300 米以内。',
          '二、请假须提前两小时提交申请，由直接上级审批；请病假的，返岗当天补交就诊证明。',
          '三、漏打卡的，三日内提交补卡申请，每月不超过三次。',
        ),
      },
      'cashier',
      'manager',
    ),
    rule(
      912,
      on(-64, '14:20'),
      '收费窗口服务规范',
      {
        ...ofManager,
        department: '财务部',
        post: '收费员',
        kind: '服务规范',
        content: article('业主到窗口办理业务，先问好、再核对房号，收款后当面开具票据。', '当日现金须在下班前转存。'),
      },
      'cashier',
    ),
    rule(913, on(-37, '10:05'), '楼栋管家入户服务规范', {
      ...ofManager,
      department: '客服部',
      kind: '服务规范',
      isForOwners: true,
      content: `<p>入户前电话预约，到门口先敲门、报姓名与来意，穿好鞋套。</p>
        <table border="1"><tr><th>事项</th><th>时限</th></tr><tr><td>报修回复</td><td>30 分钟内</td></tr><tr><td>投诉回访</td><td>当日</td></tr></table>
        <p>工牌与鞋套按图示佩戴：</p><p><img src="${photoOf('identification-badge')}" alt="工牌"></p>
        <ul><li>不收受业主的现金与礼品；</li><li>不在业主家中吸烟、使用卫生间。</li></ul>
        <p><img src="${photoOf('sneaker')}" alt="鞋套"></p>`,
    }),
    rule(914, on(-12, '16:45'), '配电房出入登记要求', {
      ...ofManager,
      department: '工程部',
      content: article('进入配电房须两人同行，并在登记簿上写明时间、事由。'),
    }),
    rule(902, on(-8, '10:30'), '夜间门岗工作规范', {
      orgId: 31,
      kind: '安全制度',
      publisher: 'head',
      isRequired: true,
      content: article('一、22:00 后来访车辆须登记车牌、来访房号与联系电话。', '二、每两小时巡查一次地库出入口。'),
    }),
  ]
})

/**
 * Says whether a rule holds for one account, going by the post that person has in the rule's
 * company. Rule 912, for example, names project 101, a department and a post, so a colleague in
 * the same project but in another department fails at the third condition.
 */
function appliesTo({ orgId, projectId, department, post }: Rule, visitor: Visitor, account: Account): boolean {
  const own = postIn(account, orgId)
  return (
    worksFor(visitor, account, orgId) &&
    (!projectId || projectId === own.projectId) &&
    (!department || department === own.department) &&
    (!post || post === own.post)
  )
}

/** The rules of a company that hold for somebody, or for anybody below them. The newest come first. */
export function rulesFor(caller: Caller, orgId: unknown, ofSubordinates = false): Rule[] {
  // Somebody without subordinates gets an empty list here and therefore no rules when asking for
  // theirs.
  const concerned = ofSubordinates ? subordinatesOf(caller, caller.account, orgId) : [caller.account]
  // A rule drops out on the very day in ends, because equal dates count as over; they are compared
  // as text and need the same form. One person it applies to is enough, and the rule still appears
  // once. toSorted makes a new array and leaves the stored order alone.
  return rulesIn(caller)
    .filter((rule) => rule.orgId === Number(orgId) && !(rule.ends && rule.ends <= dayFromNow(0)))
    .filter((rule) => concerned.some((account) => appliesTo(rule, caller, account)))
    .toSorted((one, other) => other.published.localeCompare(one.published))
}

/** Somebody reads a rule, which counts from the first time on. */
export function read(caller: Caller, id: unknown): Rule {
  const rule = found(rulesIn(caller).find((rule) => same(rule.id, id)))
  // Later openings keep the first time. Once the account is in here, requiredOf no longer holds
  // the person up with this rule.
  if (!rule.readers.has(caller.account)) rule.readers.set(caller.account, now())
  // This is the stored rule itself, so the caller sees the reader just added, and changes to it
  // would stay.
  return rule
}

/** What somebody has to read before they go on, which others have published */
export const requiredOf = (caller: Caller, orgId: unknown): RequiredReading[] =>
  rulesFor(caller, orgId)
    .filter(({ isRequired, publisher, readers }) => isRequired && publisher !== caller.account && !readers.has(caller.account))
    .map(({ id, name, published, content }) => ({
      id,
      type: 2,
      name,
      begin_time: published,
      org_name: companyOf(orgId)!.orgName,
      content,
      popUp: true,
    }))

/**
 * Adds a rule made from the form. Kind, department and post aren't set, so it holds for everybody
 * in the project, or in the whole company if the project is missing or unknown. Each line of the
 * remarks becomes a paragraph: a and b on two lines give two, and empty remarks give one empty
 * paragraph. The publisher has to be a known account.
 */
export function publishRule(caller: Caller, form: RegulationForm, orgId: number) {
  rulesIn(caller).push({
    id: nextId(),
    name: form.rules_regulations_name ?? '',
    orgId,
    projectId: projectOf(form.project_id)?.id,
    publisher: accountOf(form.publisher_id)!,
    published: now(),
    ends: form.rules_failure_time ?? undefined,
    content: article(...(form.remarks ?? '').split('\n')),
    readers: new Map(),
  })
  // Everyone in the company is notified, even if the rule is for one project; rulesFor sorts out
  // later who gets to see it.
  notify(caller, ...accounts.filter((account) => worksFor(caller, account, orgId)))
}
