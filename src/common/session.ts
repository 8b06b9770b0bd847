/** Who is signed in on this phone, where they work now, and the few other records that screens share. */
import { computed, type WritableComputedRef } from 'vue'
import type { Id, OrgDeta, ProDeta, ScopeNode, UserData, Who } from '../api/types'
import { getpersonList, getWhetherByForceLogin, type LoginResult } from '../api/userApi'
import { reLaunch } from '../screens/stack'
import { storage } from '../platform/storage'

export type { Id, OrgDeta, ProDeta, ScopeNode, UserData }

/** The back end sends ids as numbers or as digits: compare them with sameId. */
export const sameId = (one: unknown, other: unknown) => one != null && String(one) === String(other)

const session = storedText('uuid')
/** The session by which the back end knows this phone, let in or not. */
export const uuid = computed(() => session.value)
export const csrfToken = storedText('csrfToken')
/** What every call carries to show whose it is. */
export const currentSession = () => ({ uuid: uuid.value, csrfToken: csrfToken.value })
/** How strong the user's password is: 弱, 中 or 强. */
export const pwdText = storedText('pwdText')
export const userData = stored<UserData>('userData')
export const orgDeta = stored<OrgDeta>('orgDeta')
export const companyList = stored<OrgDeta[]>('companyList')
export const proDeta = stored<ProDeta>('proDeta')
export const selectProject = stored<ScopeNode | null>('selectProject')
export const selectProjectId = stored<Id | null>('selectProjectId')

/** The user and the company, as most requests name them. */
export const who = () => ({ user_id: userData.value?.userId ?? '', org_id: orgDeta.value?.orgId ?? '' })

/** Whether the same user still works in the same company. Otherwise a late answer is about somebody or something else. */
export const isCurrent = ({ user_id, org_id }: Who) => sameId(user_id, who().user_id) && sameId(org_id, who().org_id)

/**
 * What a module keeps in memory of the user's work, apart for each user and company: who signs in next on this phone finds nothing
 * of it, and who comes back finds it again. Ask for it where the work begins, and late answers keep to their own.
 */
export function ofUser<Value>(begin: () => Value): () => Value {
  const values = new Map<string, Value>()
  return () => {
    const key = Object.values(who()).join()
    const value = values.get(key) ?? begin()
    values.set(key, value)
    return value
  }
}

/** Reads the user's post in the current company anew. */
export async function setPersonPost() {
  const asked = who()
  const post = await getpersonList(asked)
  if (isCurrent(asked)) proDeta.value = post
}

/** The last session that was let in. A login alone lets nobody in: the account may be in use on another phone. */
const admitted = storedText('admitted')

/** The id of who is signed in: of nobody while a login waits to be let in. */
export const signedInUser = computed(() => (uuid.value && uuid.value === admitted.value ? userData.value?.userId : undefined))

/** Takes over what a login has answered, in the company where the user has last been, or else in the given one. */
export function beginSession({ uuid: id = '', user, draloOrganizeList: companies = [], orgId }: LoginResult, company?: Id) {
  const find = (wanted: unknown) => companies.findLast((one) => sameId(one.orgId, wanted))
  session.value = id
  userData.value = user
  companyList.value = companies
  orgDeta.value = find(company) ?? find(orgId) ?? companies[0]
  proDeta.value = undefined
}

/**
 * Lets a session in, once no other phone uses the account, or once the user has proved by an SMS code that it is theirs.
 * An answer about an earlier login changes nothing for whoever has signed in since.
 */
export function admitSession(id: string) {
  if (id === session.value) admitted.value = id
}

/** Goes on with the session that the phone has kept, and tells whether there is one. A login that was never let in is over. */
export function resumeSession(): boolean {
  if (!signedInUser.value) session.value = ''
  return !!signedInUser.value
}

let asking: Promise<void> | undefined

/** Ends the session if another phone has taken the account over. */
export const getWhetherByForceLoginFun = () => (asking ??= askAboutSession().finally(() => (asking = undefined)))

async function askAboutSession() {
  const asked = uuid.value
  const { data } = await getWhetherByForceLogin({ userId: who().user_id, logType: '2', uuid: asked })
  if (String(data) === '0' && asked === uuid.value) void endSession()
}

let leaving: Promise<void> | undefined
/** Whether the screens of a session that has ended are still closing. */
export const isClosing = () => !!leaving

/** Forgets the session and closes all screens: nobody sees any more of them before the next login. */
export function endSession(): Promise<void> {
  session.value = admitted.value = ''
  orgDeta.value = companyList.value = proDeta.value = undefined
  return (leaving ??= reLaunch('pages/login/login').finally(() => (leaving = undefined)))
}

const unsentMark = 'unsent '

/** A record of what the back end hasn't got yet. It outlives the session, so it has to say whose it is. */
export const unsent = <Value>(key: string) => stored<Value>(unsentMark + key)

/** Forgets everything on this phone that has not still to be sent, as after logging out. */
export const forgetSession = () => storage.clear((key) => key.startsWith(unsentMark))

/** A text on the phone, empty where there is none. */
function storedText(key: string): WritableComputedRef<string> {
  return computed({ get: () => storage.get(key) ?? '', set: (text) => (text ? storage.set(key, text) : storage.remove(key)) })
}

/** A record on the phone, undefined where there is none that can be read. */
export function stored<Value>(key: string): WritableComputedRef<Value | undefined> {
  return computed({
    get() {
      try {
        return JSON.parse(storage.get(key)!)
      } catch {
        return undefined
      }
    },
    set: (value) => (value === undefined ? storage.remove(key) : storage.set(key, JSON.stringify(value))),
  })
}
