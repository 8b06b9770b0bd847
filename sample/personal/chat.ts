/** Conversations, and the books in which people look for somebody to talk to. */
import type { ChatMessage, ChatSession } from '../../src/api/chatApi.ts'
import { chatApi, reportApi, userApi } from '../../src/api/index.ts'
import type { AddressBookDepartment } from '../../src/api/userApi.ts'
import { parseDate } from '../../src/common/dates.ts'
import { found, same } from '../common.ts'
import { countBy } from '../counters.ts'
import { pathOf, rooms, type Owner, type Room } from '../estates.ts'
import { departmentsAt, employeesAt, projectsOf, type Place } from '../organisation.ts'
import {
  accountOf,
  accounts,
  companyOf,
  personOf,
  postIn,
  profileOf,
  projectOf,
  subordinatesOf,
  wordsFor,
  worksFor,
  type Account,
} from '../people.ts'
import { Refusal, serve, type Caller } from '../serve.ts'
import { perWorld } from '../worlds.ts'
import { messagesIn, recall, talkOf, unreadBy, type Message } from './store.ts'

// Conversations

const ownerOf = (id: unknown): Owner | undefined => rooms.find(({ owner }) => same(owner.id, id))?.owner

/**
 * Looks among staff first, then among owners, and takes whatever is left for the system. The
 * company decides which name and post a member of staff goes by. For an owner, the place given
 * wins over the path of the first room found under their id, so that a conversation shows the room
 * it was held about.
 */
function whoIs(caller: Caller, id: number, orgId: unknown, place: string | null = null): ChatSession {
  const account = accountOf(id)
  if (account) {
    const { name, company, post } = wordsFor(account, orgId)
    const { portrait } = profileOf(caller, account)
    return {
      userId: id,
      userType: 1,
      userName: name,
      userSex: personOf(account).sex,
      userHeadPortrait: portrait || null,
      orgName: company,
      postName: post,
    }
  }
  const room = rooms.find((room) => room.owner.id === id)
  // Neither staff nor owner: it goes out with type 1 as staff do, but without portrait, post or
  // company.
  if (!room) return { userId: id, userType: 1, userName: '系统通知' }
  return {
    userId: id,
    userType: 2,
    userNickname: room.owner.name,
    userSex: room.owner.sex,
    fromPosition: place ?? pathOf(room),
    projectName: projectOf(room.projectId)?.name,
  }
}

/**
 * The talk runs from the oldest to the newest, so its last element gives the preview, and for an
 * owner the room. The dot counts only what came to the caller and is unread. Without any message,
 * lastMessage is null and lastUpdateTime undefined; getmessageList drops such sessions, while
 * getuserList2 keeps them, so that a first conversation can be begun.
 */
function sessionWith(caller: Caller, id: number, orgId: unknown): ChatSession {
  const talk = talkOf(caller, caller.account, id, orgId)
  const last = talk.at(-1)
  return {
    ...whoIs(caller, id, orgId, last?.room),
    dot: talk.filter(({ to, isRead }) => to === caller.person.id && !isRead).length,
    lastMessage: last?.text ?? null,
    lastUpdateTime: last?.time,
  }
}

/**
 * Compares times as text, which needs a format that sorts by date. The times must be there:
 * getmessageList filters out sessions without one before it sorts.
 */
const newestFirst = (one: ChatSession, other: ChatSession) => other.lastUpdateTime!.localeCompare(one.lastUpdateTime!)

serve(chatApi.getmessageList, ({ org_id }, caller) => {
  const { id } = caller.person
  // Messages that the caller has hidden are still among these. If nothing else was exchanged with
  // somebody, talkOf returns nothing for them, their session has no lastUpdateTime, and the filter
  // below removes it.
  const own = messagesIn(caller).filter(({ from, to, orgId }) => [from, to].includes(id) && same(orgId, org_id))
  const others = new Set(own.map(({ from, to }) => (from === id ? to : from)))
  const sessions = [...others].map((other) => sessionWith(caller, other, org_id)).filter(({ lastUpdateTime }) => lastUpdateTime)
  return { datalist: sessions.toSorted(newestFirst) }
})

/** 一期-1-2-202 as well as 一期-1号楼-2单元-202 */
const plain = (place: string) => place.replace(/号楼|单元|室/g, '')
/**
 * Both sides are stripped in the same way, and the text needs only to be the beginning: 一期-1-2
 * finds 一期-1号楼-2单元-202. An empty text finds every room of the company.
 */
const isAt = (room: Room, text: string, orgId: unknown) =>
  same(projectOf(room.projectId)?.orgId, orgId) && plain(pathOf(room)).startsWith(plain(text))

// Three searches in order of precedence. A given user_id2 looks for just that colleague, who may
// be the caller, and yields an empty list if nobody fits. Otherwise userType 2 looks for owners by
// their room, and anything else for colleagues by part of their name, leaving out the caller.
// Without a text, the last two return everybody they cover.
serve(chatApi.getuserList2, ({ org_id, result = '', userType, user_id2 }, caller) => {
  const colleagues = accounts.filter((account) => worksFor(caller, account, org_id)).map((account) => personOf(account))
  const ids = user_id2
    ? colleagues.filter(({ id }) => same(id, user_id2)).map(({ id }) => id)
    : userType === 2
      ? rooms.filter((room) => isAt(room, result, org_id)).map(({ owner }) => owner.id)
      : colleagues.filter(({ id, name }) => name.includes(result) && id !== caller.person.id).map(({ id }) => id)
  return { datalist: ids.map((id) => sessionWith(caller, id, org_id)) }
})

/**
 * Positive if the second message is the later one; the quotient turns milliseconds into minutes.
 */
const minutesBetween = (one: Message, other: Message) =>
  (parseDate(other.time).getTime() - parseDate(one.time).getTime()) / 60_000

/**
 * The time is shown above the first message of a talk and after a pause of at least three minutes.
 * Messages at 9:00 and 9:01 share one time, while one at 16:24 after one at 16:20 gets its own.
 */
function rowFor(caller: Caller, message: Message, before?: Message): ChatMessage {
  const account = accountOf(message.from)
  const isOwn = account === caller.account
  return {
    id: message.id,
    userId: message.from,
    userName: account ? personOf(account).name : (ownerOf(message.from)?.name ?? '系统通知'),
    message: message.text,
    beginTime: message.time,
    headImg: (account && profileOf(caller, account).portrait) || null,
    mineMsg: isOwn ? '1' : '0',
    timeFlag: !before || minutesBetween(before, message) >= 3,
  }
}

/** Pages count from the newest, and hold the oldest of theirs first. */
serve(chatApi.getmessageInfoApi, ({ byUserId, pageIndex, recordSize, orgId, fromPosition, toPosition }, caller) => {
  const talk = talkOf(caller, caller.account, byUserId, orgId, fromPosition ?? toPosition)
  // Pages start at 0. With 15 messages and 10 to a page, page 0 holds those from index 5 to 14 and
  // page 1 those from 0 to 4. For page 2 both bounds are held at 0, which gives an empty page;
  // negative ones would make slice count from the end.
  const end = Math.max(talk.length - pageIndex * recordSize, 0)
  const start = Math.max(end - recordSize, 0)
  // The predecessor comes from the whole talk and not from the page, so the first row of a page is
  // measured against the last one of the older page. At the very beginning the index is -1, which
  // gives undefined and so shows the time.
  return { dataList: talk.slice(start, end).map((message, index) => rowFor(caller, message, talk[start + index - 1])) }
})

// Touches only what the other sent to the caller. The caller's own messages stay unread until the
// other does the same.
serve(chatApi.updateDotMessage, ({ by_user_id }, caller) => {
  for (const message of messagesIn(caller)) {
    if (message.to === caller.person.id && same(message.from, by_user_id)) message.isRead = true
  }
})

serve(chatApi.deleteOrRevocation, ({ id, messageId, type }, caller) => {
  // An id wins over a messageId. The latter must not be empty, because messages that didn't come
  // from a phone have none: comparing undefined with undefined would pick the first of those.
  const isMeant = (message: Message) => (id ? same(message.id, id) : !!messageId && message.messageId === messageId)
  const message = found(messagesIn(caller).find(isMeant))
  if (message.from !== caller.person.id) throw new Refusal('只能操作自己的消息')
  // Type 1 only marks the message, so the recipient still sees it. Anything else removes it from
  // the store for both.
  if (type === 1) message.isHidden = true
  else recall(caller, message)
})

// Counts within one company, over all senders, what the dots of the sessions count for each of
// them.
countBy('count2', (caller, orgId) => unreadBy(caller, caller.account, orgId).length)

const reportsIn = perWorld(() => [] as object[])
serve(reportApi.reportAdd, (report, caller) => {
  // Reads the length directly, so report_type must be a list, even if an empty one.
  if (!report.report_type.length) throw new Refusal('请选择违规类型')
  reportsIn(caller).push(report)
})

// Address books

const letters: Record<Account, string> = {
  caretaker: 'W',
  repairer: 'L',
  cashier: 'C',
  manager: 'O',
  head: 'Z',
  guard: 'S',
}

// The search comes after the mapping because it needs the number from the profile. Name and number
// are joined, so a part of either finds the person, and no search text keeps everybody.
serve(userApi.mailLists, ({ org_id, searchData }, caller) => ({
  datalist: accounts
    .filter((account) => worksFor(caller, account, org_id))
    .map((account) => {
      const { department, post } = postIn(account, org_id)
      const { tel, portrait } = profileOf(caller, account)
      return {
        sys_user_id: personOf(account).id,
        employee_name: personOf(account).name,
        employee_mobile: tel,
        employee_logo: portrait,
        letter: letters[account],
        dept_name: department,
        post_name: post,
      }
    })
    .filter(({ employee_name, employee_mobile }) => `${employee_name} ${employee_mobile}`.includes(searchData ?? '')),
}))

/**
 * The place chooses only the departments; their people are then looked up by department alone. The
 * first department has a phone number, the others an empty one.
 */
function departmentsFor(caller: Caller, place: Place): AddressBookDepartment[] {
  return departmentsAt(place).map(({ dept_id, dept_name }, index) => ({
    deptId: dept_id,
    deptName: dept_name,
    deptPhone: index ? '' : '0471-3300127',
    mailList: employeesAt(caller, { dept_id }).map(({ account }) => ({
      sys_user_id: personOf(account).id,
      employee_name: personOf(account).name,
      employee_mobile: profileOf(caller, account).tel,
      user_logo: profileOf(caller, account).portrait,
    })),
  }))
}

// CentJi tells the three kinds of entry apart, and each kind has its own names for title and
// phone. The company comes first, then the branch, then the projects.
serve(userApi.mailList, ({ org_id }, caller) => {
  const { orgName, orgLogo } = found(companyOf(org_id))
  return {
    dataList: [
      {
        CentJi: 'org' as const,
        organizeName: orgName,
        organizePhone: '0471-3300126',
        organizeLogo: orgLogo,
        low: departmentsFor(caller, { org_id }),
      },
      { CentJi: 'bra' as const, branchOrganizeName: `${orgName}呼和浩特市赛罕区分公司`, branchOrganizePhone: '0471-3300155' },
      ...projectsOf(org_id).map((project, index) => ({
        CentJi: 'pro' as const,
        projectName: `${project.project_name}物业服务中心`,
        projectPhone: index ? '' : '0471-3300188',
        // The second one begins unfolded, down to the people of its first department.
        oneTypes: index === 1,
        low: departmentsFor(caller, { org_id, project_id: project.project_id }).map((department, place) => ({
          ...department,
          twoTypes: index === 1 && !place,
        })),
      })),
    ],
  }
})

/** The head office is open only to those who lead somebody. */
serve(chatApi.getDeptAllEmployees, ({ dept_id }, caller) => {
  const leads = subordinatesOf(caller, caller.account).length > 0
  // A department counts as head office if none of its people belongs to a project. That holds for
  // an empty department too, since every is true of an empty list, so it is closed to those who
  // lead nobody.
  const isHeadOffice = employeesAt(caller, { dept_id }).every(({ projectId }) => !projectId)
  return { check: leads || !isHeadOffice ? 1 : 0 }
})
