/** Meetings: who comes, what is said and decided there, and what absence costs. */
import { meetingApi } from '../../src/api/index.ts'
import type { Meeting as MeetingFacts, MeetingSignIn } from '../../src/api/meetingApi.ts'
import type { Id } from '../../src/api/types.ts'
import { found, nextId, numberFrom, same } from '../common.ts'
import { countBy, countOnTab } from '../counters.ts'
import { minutesAgo, now, on } from '../dates.ts'
import { openWith, viewer } from '../examples.ts'
import { mark, markOf, unmark } from '../marks.ts'
import { accountOfEmployee, colleagueOf, employeesAt, projectsOf } from '../organisation.ts'
import { accounts, holdersOf, personOf, profileOf, superiorsOf, wordsFor, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { notify } from '../sockets.ts'
import { fine } from '../staff/incentives.ts'
import { perWorld, type Visitor } from '../worlds.ts'

/**
 * Staff are told by their account, people from outside by unit and name. Code that marks, notifies
 * or fines must pass over those without an account.
 */
interface Attendee {
  id: number
  /** An employee, or somebody from outside */
  account?: Account
  unit?: string
  name?: string
  /** 1 发起人, 2 参会人, 3 邀请人, 5 纪要人 */
  role: number
  /** 4 主持人, 5 纪要人, 7 both */
  office?: number
  /**
   * When the person signed in. Being absent is what counts as not signed.
   */
  signed?: string
}

/**
 * An answer to a decision, kept inside the entry it belongs to.
 */
interface Opinion {
  by: Account
  type: number
  reason: string | null
  time: string
}

/**
 * Title is null for what was said. The text goes out under a different field for each kind.
 */
interface Entry {
  id: number
  /** 1 is what somebody said, 2 what was decided. */
  kind: number
  by: Account
  time: string
  title: string | null
  text: string | null
  opinions: Opinion[]
}

interface Meeting {
  id: number
  orgId: number
  title: string
  /** 1 待开始, 2 会议准备中, 3 已取消, 4 已结束, 6 会议中 */
  state: number
  kind: number
  /** An online meeting has a platform for a place, and a code. */
  place: string
  /**
   * Its presence alone makes the meeting an online one in facts().
   */
  code?: string
  called: string
  begins: string
  ended?: string
  topic: string
  notice: string[]
  photos: string[]
  attendees: Attendee[]
  entries: Entry[]
}

/**
 * Holds the meeting itself, so title and company are read from there and not stored twice.
 */
interface Penalty {
  id: number
  meeting: Meeting
  account: Account
  /**
   * 1 came late, 2 left early, 3 did not come
   */
  type: number
  money: number
  cause: string | null
  /**
   * Why nothing has to be paid
   */
  pardon?: string
}

/**
 * An ordinary participant unless told otherwise. What is passed in more comes last and wins over
 * the defaults.
 */
const attendee = (account: Account, more: Partial<Attendee> = {}): Attendee => ({ id: nextId(), account, role: 2, ...more })
/**
 * The time is passed in, as the examples lie in the past while the handlers give the present.
 */
const said = (by: Account, time: string, text: string): Entry => ({
  id: nextId(),
  kind: 1,
  by,
  time,
  title: null,
  text,
  opinions: [],
})
const decided = (by: Account, time: string, title: string, text: string, opinions: Opinion[] = []): Entry => ({
  id: nextId(),
  kind: 2,
  by,
  time,
  title,
  text,
  opinions,
})

const [board, room, calendar] = ['presentation-chart', 'users-three', 'calendar-check'].map(photoOf)

/**
 * Each world gets its own meetings. Handlers change these objects in place, so everything that
 * shows a meeting must look it up here.
 */
const meetingsIn = perWorld((visitor): Meeting[] => {
  // Fills in what an example does not say. The id of 0 is only a filler until the list is numbered
  // below.
  const meeting = (title: string, state: number, more: Pick<Meeting, 'begins' | 'topic'> & Partial<Meeting>): Meeting => ({
    id: 0,
    orgId: 12,
    title,
    state,
    kind: 1,
    place: '物业中心会议室',
    called: on(-2, '09:20'),
    notice: [],
    photos: [],
    attendees: [attendee('manager', { role: 1, office: 4 }), attendee('caretaker'), attendee('repairer')],
    entries: [],
    ...more,
  })
  // Caretaker and repairer have not signed, so ending this meeting fines both. The guest from
  // outside is passed over, having no account.
  const running = meeting('阳光花园安全例会', 6, {
    begins: minutesAgo(25),
    topic: '一、地下车库充电桩的消防检查；二、夜间巡逻路线调整。',
    notice: [calendar!],
    photos: [room!],
    attendees: [
      attendee('manager', { role: 1, office: 4, signed: minutesAgo(28) }),
      attendee('cashier', { role: 5, office: 5, signed: minutesAgo(24) }),
      attendee('caretaker'),
      attendee('repairer'),
      { id: nextId(), unit: '滨河路消防站', name: '郑站长', role: 2, signed: minutesAgo(22) },
    ],
    entries: [
      said('manager', minutesAgo(18), '充电桩附近堆放的杂物必须当天清走，楼栋管家拍照存档。'),
      said('cashier', minutesAgo(12), '充电桩电费每周对账一次，差额超过五十元的要说明原因。'),
      decided(
        'manager',
        minutesAgo(9),
        '夜间巡逻改为两小时一次',
        '自下周一起，夜间巡逻由三小时一次改为两小时一次，路线增加地下车库。',
        [{ by: 'cashier', type: 1, reason: null, time: minutesAgo(6) }],
      ),
    ],
  })
  const coming = meeting('二次供水改造方案沟通会', 1, {
    kind: 4,
    begins: on(1, '15:00'),
    topic: '施工单位介绍改造方案，讨论停水时段。',
    place: '腾讯会议',
    code: '482 615 907 / 2580',
    attendees: [attendee('head', { role: 1, office: 7 }), attendee('manager'), attendee('caretaker'), attendee('repairer')],
  })
  // Everybody has signed here. For all but the head the spread of false adds nothing, so they keep
  // role 2.
  const over = meeting('上月工作总结会', 4, {
    kind: 2,
    called: on(-9, '11:00'),
    begins: on(-6, '14:00'),
    ended: on(-6, '15:35'),
    topic: '总结上月报修、收费和巡逻情况。',
    photos: [board!, room!],
    attendees: accounts.map((account) =>
      attendee(account, { signed: on(-6, '13:55'), ...(account === 'head' && { role: 1, office: 7 }) }),
    ),
    entries: [
      said('manager', on(-6, '14:20'), '上月报修 86 单，按时完成 81 单。'),
      decided('head', on(-6, '15:20'), '报修超时须说明原因', '超过时限的报修单由责任人当天写明原因。'),
    ],
  })
  // Those invited get a dot until they open the meeting. The head has called it and gets none.
  mark(visitor, coming, 'manager', 'caretaker', 'repairer')
  // The order fixes the ids, and the examples of other pages rely on the running meeting being
  // 7101.
  const meetings = numberFrom(7101, [
    running,
    coming,
    meeting('工程部设备交接会', 2, {
      kind: 4,
      begins: on(2, '09:00'),
      topic: '交接水泵房和配电房的钥匙、台账。',
      place: '工程部值班室',
      attendees: [attendee('repairer', { role: 1, office: 7 }), attendee('guard')],
    }),
    over,
    meeting('年度预算会', 3, { kind: 3, begins: on(-10, '09:00'), topic: '讨论明年的预算。' }),
  ])
  // The flattened list is new but holds the same attendees, so numbering it reaches into the
  // meetings. Fixed ids replace those from nextId.
  numberFrom(
    7401,
    meetings.flatMap(({ attendees }) => attendees),
  )
  // Entries are numbered through all meetings together, because decisionOf looks an entry up by
  // its id alone.
  numberFrom(
    7501,
    meetings.flatMap(({ entries }) => entries),
  )
  return meetings
})

const penaltiesIn = perWorld((visitor): Penalty[] => {
  const over = meetingsIn(visitor).find(({ state }) => state === 4)!
  // One penalty with money to pay and one that was pardoned, so both kinds can be seen in the
  // list.
  const penalties = numberFrom<Penalty>(7201, [
    { id: 0, meeting: over, account: 'caretaker', type: 1, money: 20, cause: '处理业主投诉，晚到十二分钟。' },
    { id: 0, meeting: over, account: 'repairer', type: 2, money: 0, cause: '配电房报警。', pardon: '因抢修提前离会。' },
  ])
  // Each penalty is marked only for the person it concerns.
  for (const penalty of penalties) mark(visitor, penalty, penalty.account)
  return penalties
})

/**
 * People from outside are never found this way, as they have no account to match.
 */
const attendeeOf = ({ attendees }: Meeting, account: Account) => attendees.find((attendee) => attendee.account === account)
const meetingOf = (visitor: Visitor, id: unknown) => found(meetingsIn(visitor).find((meeting) => same(meeting.id, id)))
/**
 * Relies on each meeting having an attendee with role 1 who is an employee.
 */
const callerOf = ({ attendees }: Meeting) => attendees.find(({ role }) => role === 1)!.account!
/**
 * flatMap drops attendees without an account, who cannot be notified.
 */
const tell = (visitor: Visitor, { attendees }: Meeting) => notify(visitor, ...attendees.flatMap(({ account }) => account ?? []))

/** Whoever has called the meeting, or holds an office in it */
const runs = (meeting: Meeting, caller: Caller) => {
  // Any office is enough: host, minute taker or both. Ordinary and invited participants without
  // one are left out.
  const officers = meeting.attendees.flatMap(({ account, role, office }) => (account && (role === 1 || office) ? account : []))
  return holdersOf(caller, officers, meeting.orgId).includes(caller.account)
}

/**
 * For changes open to every caller. States 3 and 4, cancelled and ended, are final, while 1, 2 and
 * 6 pass.
 */
function openMeeting(caller: Caller, id: unknown): Meeting {
  const meeting = meetingOf(caller, id)
  if ([3, 4].includes(meeting.state)) throw new Refusal('会议已经结束')
  return meeting
}

/**
 * The state is checked before the right, so after the end even the host is told that the meeting
 * is over. Returns the stored meeting, ready to be changed.
 */
function ownMeeting(caller: Caller, id: unknown): Meeting {
  const meeting = openMeeting(caller, id)
  if (!runs(meeting, caller)) throw new Refusal('只有会议的发起人、主持人和纪要人可以操作')
  return meeting
}

/**
 * The part that the list and the detail page have in common.
 */
const facts = (meeting: Meeting): MeetingFacts => ({
  id: meeting.id,
  met_title: meeting.title,
  met_state: meeting.state,
  met_type: meeting.kind,
  met_manner: meeting.code ? 2 : 1,
  place: meeting.place,
  met_bag_time: meeting.begins,
  met_end_time: meeting.ended ?? null,
})

/**
 * Asks for the words in the company of the meeting, as somebody may hold posts in several.
 */
const wordsOf = (account: Account, { orgId }: Meeting) => {
  const { name, department, post } = wordsFor(account, orgId)
  return { dept_name: department, post_name: post, employee_name: name }
}

const placeOf = (account: Account, { orgId }: Meeting) => {
  const { company, project } = wordsFor(account, orgId)
  return { orgName: company, proName: project ?? '' }
}

/**
 * With 1501 minutes to go this gives 1天1小时1分钟: 1501 / 1440 is 1 day, the remaining 61 minutes hold
 * 1 hour, and 1501 % 60 leaves 1. Once the meeting has begun it stays at zero. The T makes the
 * text an ISO time, which Date.parse reads as local time.
 */
function timeLeft({ begins }: Meeting): string {
  const minutes = Math.max(0, Math.round((Date.parse(begins.replace(' ', 'T')) - Date.now()) / 60_000))
  return `${Math.floor(minutes / 1440)}天${Math.floor((minutes % 1440) / 60)}小时${minutes % 60}分钟`
}

serve(meetingApi.MeetrinPage, ({ meeting_inquiry, meet_ry_sign, org_id, pageIndex }, caller) => {
  const mine = (meeting: Meeting) => attendeeOf(meeting, caller.account)
  // True as soon as one attendee has the caller among their superiors, whether or not the caller
  // attends as well.
  const ofSubordinates = (meeting: Meeting) =>
    accounts.some(
      (account) => attendeeOf(meeting, account) && superiorsOf(caller, account, meeting.orgId).includes(caller.account),
    )
  const meetings = meetingsIn(caller).filter((meeting) => {
    // Without a company the query is about signing in: the caller's meetings in all companies,
    // signed ones for 2 and unsigned ones otherwise.
    if (org_id === undefined) return mine(meeting) && !!mine(meeting)!.signed === (meet_ry_sign === 2)
    return same(meeting.orgId, org_id) && (meeting_inquiry === 2 ? ofSubordinates(meeting) : mine(meeting))
  })
  // Cut to a page first, so rows are only built for the meetings shown.
  const { datalist, ...page } = pageOf(meetings, pageIndex)
  return {
    ...page,
    datalist: datalist.map((meeting) => {
      const by = callerOf(meeting)
      const { dept_name, post_name, employee_name } = wordsOf(by, meeting)
      // dot is 1 while the caller's mark on the meeting stands. The last spread adds company,
      // project and sign-in state only to the list without a company.
      return {
        ...facts(meeting),
        dot: Number(markOf(caller, meeting) !== null),
        zuz_dept_name: dept_name,
        zuz_post_name: post_name,
        zuz_employee_name: employee_name,
        huiYiTimeMinute: timeLeft(meeting),
        ...(org_id === undefined && { ...placeOf(by, meeting), meet_fqr_name: employee_name, meet_ry_sign }),
      }
    }),
  }
})

/**
 * The text goes into minute_ry_minut for something said and into minute_ry_decis for a decision,
 * and the other one stays null.
 */
const entryFor = (meeting: Meeting, { id, kind, by, time, title, text, opinions }: Entry) => ({
  id,
  minuta_type: kind,
  ...wordsOf(by, meeting),
  minute_man_name: personOf(by).name,
  user_name: personOf(by).name,
  begin_time: time,
  met_bag_time: meeting.begins,
  minute_ry_minut: kind === 1 ? text : null,
  minute_ry_decis: kind === 2 ? text : null,
  decision_name: title,
  total: opinions.length,
  comments: opinions.map(opinionFor),
})
/**
 * entryFor names this function above its definition, which works because it is called only once a
 * request comes in, after the module has loaded.
 */
const opinionFor = ({ by, type, reason, time }: Opinion) => ({
  agree_type: type,
  user_name: personOf(by).name,
  information: personOf(by).name,
  begin_time: time,
  minute_reply: reason,
})

serve(meetingApi.MeetrinDetail, ({ id }, caller) => {
  const meeting = meetingOf(caller, id)
  // Opening the details is what takes the dot away, for this caller alone.
  unmark(caller, meeting, caller.account)
  return {
    ...facts(meeting),
    meet_code: meeting.code ?? null,
    begin_time: meeting.called,
    met_cont: meeting.topic,
    notify_image: meeting.notice.join(','),
    photo: meeting.photos.join(','),
    ryList: meeting.attendees.flatMap(({ account, role, office }) =>
      account ? { ...wordsOf(account, meeting), position_type: role, admin_type: office ?? null } : [],
    ),
    Minute: meeting.entries.map((entry) => entryFor(meeting, entry)),
  }
})

serve(meetingApi.MeetringetAcquisition, ({ p_id }, caller) => {
  const meeting = meetingOf(caller, p_id)
  return {
    datalist: meeting.attendees.map(({ account, unit, name }) =>
      account
        ? { nw_type: 1, ...wordsOf(account, meeting), user_head_portrait: profileOf(caller, account).portrait }
        : { nw_type: 2, wb_ry_unit: unit, wb_name: name },
    ),
  }
})

// Whoever runs a meeting

function end(caller: Caller, id: unknown) {
  // Refuses a meeting that is already over, so nobody is fined twice for the same absence.
  const meeting = ownMeeting(caller, id)
  Object.assign(meeting, { state: 4, ended: now() })
  for (const { account, signed } of meeting.attendees) {
    // Guests from outside and those who signed in owe nothing. Nobody else is spared, not even the
    // one ending the meeting.
    if (!account || signed) continue
    const { orgId, title } = meeting
    // The penalty below repeats the amount that fine() returns, so the two records agree.
    const { money } = fine(caller, caller.account, account, { orgId, money: 50, reason: `未参加会议（${title}）`, photos: [] })
    const penalty = { id: nextId(), meeting, account, type: 3, money, cause: null }
    penaltiesIn(caller).unshift(penalty)
    mark(caller, penalty, account)
  }
  // Comes last, so whoever looks after being told finds both the new state and the penalties.
  tell(caller, meeting)
}

serve(meetingApi.mettingTypeOne, ({ meet_id }, caller) => ({
  data: runs(meetingOf(caller, meet_id), caller) ? ('true' as const) : ('false' as const),
}))
serve(meetingApi.mettingType, ({ id }, caller) => end(caller, id))

/**
 * Names are compared in full after trimming. Of two people with the same name the first in
 * accounts is taken.
 */
function employeeNamed(name: string): Account {
  const account = accounts.find((account) => personOf(account).name === name.trim())
  if (!account) throw new Refusal(`没有名为${name}的员工`)
  return account
}
/**
 * Accepts both kinds of comma, the 、 and spaces: '甲，乙、 丙' gives 甲, 乙 and 丙. Empty pieces are
 * dropped, so an empty text gives no names.
 */
const namesIn = (text: string) => text.split(/[,，、\s]+/).filter(Boolean)

function join(caller: Caller, meeting: Meeting, account: Account, more: Partial<Attendee> = {}) {
  const present = attendeeOf(meeting, account)
  // Nobody is listed twice. Someone already there only gets the given fields changed and keeps id,
  // sign-in and mark; with nothing in more, nothing changes.
  if (present) return void Object.assign(present, more)
  meeting.attendees.push(attendee(account, more))
  mark(caller, meeting, account)
}

/** The host before may take the minutes, too, and goes on doing so. */
function makeHost(caller: Caller, meeting: Meeting, account: Account) {
  // Takes the host's part away first: 7 becomes 5, and 4 becomes no office.
  for (const one of meeting.attendees) if (one.office === 4 || one.office === 7) one.office = one.office === 7 ? 5 : undefined
  // Whoever still has an office at this point takes the minutes, so they get 7 and not 4. That
  // holds for the old host too: naming someone with 7 again goes from 7 to 5 and back to 7.
  // Without the loop before it, a host with 4 would become 7.
  join(caller, meeting, account, { office: attendeeOf(meeting, account)?.office ? 7 : 4 })
}

serve(meetingApi.xgMeetZtai, (change, caller) => {
  // Ending goes its own way with the fines, and other fields of the change are then ignored.
  if (change.met_state === 4) {
    end(caller, change.id)
    return 0
  }
  const meeting = ownMeeting(caller, change.id)
  if (change.met_cont) meeting.topic = change.met_cont
  if (change.meet_zcr_name) makeHost(caller, meeting, employeeNamed(change.meet_zcr_name))
  if (change.meet_yqr_name) join(caller, meeting, employeeNamed(change.meet_yqr_name), { role: 3 })
  for (const name of namesIn(change.meet_ch_name ?? '')) join(caller, meeting, employeeNamed(name))
  // Guests are added directly and not through join, as there is no account to look for or to mark.
  // They all get the same unit.
  for (const name of namesIn(change.meet_wb_name ?? '')) meeting.attendees.push({ id: nextId(), unit: '外部单位', name, role: 2 })
  tell(caller, meeting)
  return 0
})

/**
 * One row of the sign-in list. For a guest the unit stands in place of the company, and department
 * and post are null.
 */
const signInFor = (meeting: Meeting, { id: ple_id, account, unit, name, role, signed }: Attendee): MeetingSignIn => ({
  ple_id,
  p_id: meeting.id,
  ...(account
    ? { ...placeOf(account, meeting), ...wordsOf(account, meeting) }
    : { orgName: unit, proName: '', dept_name: null, post_name: null, employee_name: name }),
  position_type: role,
  meet_sign: signed ? 2 : 1,
  begin_time: meeting.called,
  update_time: signed ?? null,
})

serve(meetingApi.selectPeople, ({ id }, caller) => {
  const meeting = meetingOf(caller, id)
  // Called once for each half, so every attendee lands in exactly one of the two lists.
  const rows = (isSigned: boolean) =>
    meeting.attendees.filter(({ signed }) => !!signed === isSigned).map((one) => signInFor(meeting, one))
  return { hasSignIn: rows(true), notSignIn: rows(false) }
})
// Signs somebody in on their behalf, which only those who run the meeting may do.
serve(meetingApi.daiSignIn, ({ ple_id, p_id }, caller) => {
  const meeting = ownMeeting(caller, p_id)
  // Looked up by the attendee's id and not by account, so guests can be signed in as well.
  const person = found(meeting.attendees.find(({ id }) => same(id, ple_id)))
  // A second sign-in would overwrite the time of the first.
  if (person.signed) throw new Refusal('该人员已签到')
  person.signed = now()
  tell(caller, meeting)
})

// The entry without a project id stands for the company itself, so its own employees come before
// those of the projects.
serve(meetingApi.ryAddCha, ({ employee_org_id: org_id }, caller) => ({
  datalist: [{ project_id: undefined }, ...projectsOf(org_id)].flatMap(({ project_id }) =>
    employeesAt(caller, { org_id, project_id }).map(colleagueOf),
  ),
}))

/**
 * Takes employee ids, which must belong to known accounts.
 */
const joinAll = (caller: Caller, meeting: Meeting, ids: Id[]) =>
  ids.forEach((id) => join(caller, meeting, accountOfEmployee(id)!))

serve(meetingApi.addRyTianjia, ({ p_id, canhuiRt, employee_id_list }, caller) => {
  const meeting = ownMeeting(caller, p_id)
  // The host may also be in the list that follows. join then finds them present and leaves the
  // office as it is.
  if (canhuiRt) makeHost(caller, meeting, accountOfEmployee(canhuiRt)!)
  joinAll(caller, meeting, employee_id_list)
  tell(caller, meeting)
})

// Photos, minutes, decisions and opinions

serve(meetingApi.checkgetPhoto, ({ id }, caller) => ({ photo: meetingOf(caller, id).photos }))
// Open to every caller while the meeting is not over, unlike the changes that go through
// ownMeeting.
serve(meetingApi.getPhoto, ({ id, photo }, caller) => {
  const meeting = openMeeting(caller, id)
  // The text replaces the whole list, so it must name the old photos that are to stay. An empty
  // text removes them all.
  meeting.photos = photo.split(',').filter(Boolean)
  tell(caller, meeting)
})

serve(meetingApi.inquireType, (query, caller) => {
  // The meeting's id comes as pid when decisions are asked for, and as id for what was said.
  const meeting = meetingOf(caller, query.minuta_type === 2 ? query.pid : query.id)
  const entries = meeting.entries.filter(({ kind }) => kind === query.minuta_type)
  return { datalist: entries.map((entry) => entryFor(meeting, entry)) }
})
serve(meetingApi.addEmpPer, ({ pid, minuta_type, minute_minut, minute_decis, reply, employee_id_list }, caller) => {
  const meeting = ownMeeting(caller, pid)
  // Whoever is named as a speaker joins the meeting if they were not in it.
  joinAll(caller, meeting, employee_id_list)
  const speakers = employee_id_list.map((id) => accountOfEmployee(id)!)
  // A decision is always entered under the caller. Something said gets one entry for each speaker
  // with the same text, so two speakers make two entries, and with none named it counts as said by
  // the caller.
  if (Number(minuta_type) === 2) meeting.entries.push(decided(caller.account, now(), minute_decis ?? '', reply ?? ''))
  else for (const by of speakers.length ? speakers : [caller.account]) meeting.entries.push(said(by, now(), minute_minut ?? ''))
  tell(caller, meeting)
})

/**
 * Searches the entries of all meetings, which needs ids that are unique across them.
 */
const decisionOf = (visitor: Visitor, id: unknown) =>
  found(
    meetingsIn(visitor)
      .flatMap(({ entries }) => entries)
      .find((entry) => same(entry.id, id)),
  )

serve(meetingApi.addAgree, ({ p_id, agree_type, minute_reply, minute_relevancy }, caller) => {
  const meeting = openMeeting(caller, p_id)
  const opinion = { by: caller.account, type: agree_type, reason: minute_reply, time: now() }
  // Opinions are added at the end and never replaced, so someone who answers twice is counted
  // twice in total.
  decisionOf(caller, minute_relevancy).opinions.push(opinion)
  tell(caller, meeting)
})
// Here p_id is the decision, while addAgree uses the same name for the meeting.
serve(meetingApi.decisionOpinion, ({ p_id }, caller) => ({ datalist: decisionOf(caller, p_id).opinions.map(opinionFor) }))

// Penalties

const penaltiesOf = (caller: Caller, orgId: unknown) =>
  penaltiesIn(caller).filter(({ account, meeting }) => account === caller.account && same(meeting.orgId, orgId))

// Shows the caller's own penalties in one company. The cause fills one of three fields according
// to the type: a penalty of type 1 has late_cause, and the other two are null.
serve(meetingApi.meetPunish, ({ org_id, pageIndex }, caller) =>
  pageOf(
    penaltiesOf(caller, org_id).map((penalty) => ({
      id: penalty.id,
      p_id: penalty.meeting.id,
      pen_user_id: personOf(penalty.account).id,
      met_title: penalty.meeting.title,
      dot: Number(markOf(caller, penalty) !== null),
      penalty_type: penalty.type,
      penalty_amount: penalty.money,
      late_cause: penalty.type === 1 ? penalty.cause : null,
      early_cause: penalty.type === 2 ? penalty.cause : null,
      abnormal_reasons: penalty.type === 3 ? penalty.cause : null,
      no_punish_cause: penalty.pardon ?? null,
    })),
    pageIndex,
  ),
)
serve(meetingApi.addtPenRedDot, ({ p_id }, caller) => {
  const penalty = penaltiesIn(caller).find(({ id }) => same(id, p_id))
  // An unknown id is passed over without an error.
  if (penalty) unmark(caller, penalty, caller.account)
})

/**
 * Counts the records on which the caller still has a mark, the same test that sets dot in the
 * lists.
 */
const countMarked = (caller: Caller, records: object[]) => records.filter((one) => markOf(caller, one) !== null).length
const countPenalties = (caller: Caller, orgId: number) => countMarked(caller, penaltiesOf(caller, orgId))
countOnTab(846, countPenalties)
countBy('meetCount', (caller, orgId) => {
  const meetings = meetingsIn(caller).filter((meeting) => meeting.orgId === orgId)
  // Adds both kinds of dots: 2 unopened meetings and 1 unseen penalty make 3. Marks need no check
  // of attendance, as they are set for one account at a time.
  return countMarked(caller, meetings) + countPenalties(caller, orgId)
})

/**
 * Runs while the module loads, so it has to stay below the constants it uses. It takes the first
 * meeting, the running one, in which the caretaker has not signed yet.
 */
const [example] = meetingsIn(viewer('manager'))
openWith({
  'pages/meeting/personnel/huiyipersonne': {
    item: signInFor(example!, attendeeOf(example!, 'caretaker')!),
    id: example!.id,
  },
})
