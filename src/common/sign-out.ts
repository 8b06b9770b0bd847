/** The back end lets an account in on one phone at a time, so it has to hear who has left this one, however long that takes. */
import { checkWhetherLog, getWhetherByForceLogin, quitUserAppLog } from '../api/userApi'
import { askDirectly } from './direct'
import type { Session } from './app/http'
import { currentSession, endSession, forgetSession, sameId, signedInUser, unsent, uuid, who, type Id } from './session'
import { networkOrPause, oneByOne } from './timing'

interface Leaver {
  userId: Id
  session: Session
}

/** Who has left, as far as the back end hasn't answered */
const leavers = unsent<Leaver[]>('signOuts')

/** Forgets the user and closes all screens, at once: nobody needs a network to leave. */
export async function signOut() {
  const leaver = currentLeaver()
  forgetSession()
  note(leaver)
  void inTurn(() => tellOf(leaver))
  await endSession()
}

/**
 * Asks the back end to let the session in. One that it may have let in, though no answer came, has to be left before the
 * account can be used by another: that happens as soon as this phone has given it up, such as by another start of the app.
 */
export async function askToEnter(logPhoneInfo: string) {
  const leaver = currentLeaver()
  note(leaver)
  const { userId, session } = leaver
  const answer = await checkWhetherLog({ userId, uuid: session.uuid, logType: '2', logPhoneInfo })
  forget(leaver)
  return answer
}

const currentLeaver = (): Leaver => ({ userId: who().user_id, session: currentSession() })

function note(leaver: Leaver) {
  forget(leaver)
  leavers.value = [...(leavers.value ?? []), leaver]
}

async function tellOf(leaver: Leaver) {
  const { userId, session } = leaver
  await askDirectly(quitUserAppLog, { userId, logType: '2' }, { session, timeout: 15_000 })
  forget(leaver)
}

const forget = ({ session }: Leaver) => (leavers.value = leavers.value?.filter((other) => other.session.uuid !== session.uuid))

/** Answers whether that has worked. Otherwise it goes on by itself. */
const inTurn = oneByOne((tell: () => Promise<void>) =>
  tell().then(
    () => true,
    () => (void tellLater(), false),
  ),
)

let isWaiting = false

/** Soon at first, as nobody gets into the account on another phone before. */
async function tellLater() {
  if (isWaiting) return
  isWaiting = true
  let pause = 10_000
  do {
    await networkOrPause(pause)
    pause = Math.min(2 * pause, 300_000)
  } while (!(await tellWhoHasLeft()))
  isWaiting = false
}

/** Tells what got no answer, and goes on until it has one. Whoever signs in waits for that, or their account may be in use. */
export const tellWhoHasLeft = () =>
  inTurn(async () => {
    for (const leaver of leavers.value ?? []) {
      if (leaver.session.uuid === uuid.value) continue // It still waits to be let in.
      if (await isBackElsewhere(leaver)) forget(leaver)
      else await tellOf(leaver)
    }
  })

/** Whether the account has been let in again since: leaving it now would end that session. */
async function isBackElsewhere({ userId, session }: Leaver) {
  if (sameId(userId, signedInUser.value)) return true
  const asked = { userId, logType: '2', uuid: session.uuid }
  const { data } = await askDirectly<{ data?: unknown }>(getWhetherByForceLogin, asked, { session, timeout: 15_000 })
  return String(data?.data) === '0'
}
