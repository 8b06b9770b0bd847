import { nextTick, shallowRef, watch, type Ref } from 'vue'
import { clapApi } from '@/api'
import { RequestError } from '@/api/endpoint'
import type { MentionCandidate } from '@/api/clapApi'
import type { Id } from '@/api/types'
import { debounce } from '@/common/timing'

/** What stands behind the last @ of a text, up to the first space */
const nameIn = (text: string) => (text.includes('@') ? text.slice(text.lastIndexOf('@') + 1).split(/\s/)[0]! : '')

/** The people whom a text calls by @. `found` are those to choose from while the user types a name. */
export function useMentions(text: Ref<string>) {
  const found = shallowRef<MentionCandidate[]>([])
  let chosen: MentionCandidate[] = []
  let before = text.value

  watch(text, (now) => {
    if (now === before) return
    const start = before.lastIndexOf('@')
    const endsInName = chosen.some(({ userNickname }) => before.endsWith(`@${userNickname}`))
    // Whoever deletes the last letter of a chosen name means all of it.
    if (endsInName && before.startsWith(now) && now.length < before.length && now.length > start) {
      text.value = now = before.slice(0, start)
      found.value = []
    }
    before = now
    if (!now.includes('@')) chosen = []
    if (nameIn(now).length < 3) found.value = []
    void search()
  })

  const search = debounce(async () => {
    const nickname = nameIn(text.value)
    if (nickname.length < 3) return
    try {
      const { datalist } = await clapApi.searchUsersByNickname({ nickname })
      if (nickname === nameIn(text.value)) found.value = datalist.flat()
    } catch (error) {
      if (!(error instanceof RequestError)) throw error
      found.value = []
    }
  }, 300)

  function choose(person: MentionCandidate) {
    const start = text.value.lastIndexOf('@')
    const [, rest = ''] = /\s(.*)/s.exec(text.value.slice(start)) ?? []
    const upToName = `${text.value.slice(0, start)}@${person.userNickname} `
    text.value = before = upToName + rest
    chosen.push(person)
    found.value = []
    // The field leaves the cursor where it was, within the name.
    const field = document.activeElement
    if (field instanceof HTMLTextAreaElement) void nextTick(() => field.setSelectionRange(upToName.length, upToName.length))
  }

  /** Those whose name still stands in the text */
  function called(): Id[] {
    let words = text.value
    const longestFirst = [...chosen].sort((one, other) => other.userNickname.length - one.userNickname.length)
    const standing = longestFirst.filter(({ userNickname }) => {
      const rest = words.replace(`@${userNickname}`, '')
      const stands = rest !== words
      words = rest
      return stands
    })
    return [...new Set(standing.map(({ userId }) => userId))]
  }

  return { found, choose, called }
}
