/** Who is signed in on this phone, where they work now, and the few other records that screens share. */
import { computed, type WritableComputedRef } from 'vue'
import type { Id, OrgDeta, ProDeta, ScopeNode, UserData, Who } from '../api/types'
import { getpersonList } from '../api/userApi'
import { storage } from '../platform/storage'

export type { Id, OrgDeta, ProDeta, ScopeNode, UserData }

/** The back end sends ids as numbers or as digits: compare them with sameId. */
export const sameId = (one: unknown, other: unknown) => one != null && String(one) === String(other)

export const uuid = storedText('uuid')
export const csrfToken = storedText('csrfToken')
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

/** Reads the user's post in the current company anew. */
export async function setPersonPost() {
  const asked = who()
  const post = await getpersonList(asked)
  if (isCurrent(asked)) proDeta.value = post
}

/** Forgets everything on this phone, as after logging out. */
export const forgetSession = storage.clear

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
