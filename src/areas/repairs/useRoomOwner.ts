import { computed, ref, shallowRef } from 'vue'
import { repairApi } from '@/api'
import type { ChosenRoom } from '@/api/eventApi'
import type { BuildingNode } from '@/api/types'
import { ask, tellOn } from '@/common/feedback'
import { roomIdOf, roomNameOf } from '@/common/rooms'
import { sameId, type Id, type ScopeNode } from '@/common/session'
import { maskMiddle } from '@/common/texts'
import { keepCurrent } from '@/composables/base/keepCurrent'
import { leaving } from '@/screens/entries'
import { useScreen } from '@/screens/hooks'

interface Form {
  repairs_name: string
  repairs_mobile: string
  /** The number as the form shows it. */
  repairs_mobile_false: string
  selectedBuildingData: ChosenRoom | null
}

const owesMoney = '该业主存在未支付订单，请先支付后再代报修！'
const maskName = (name: string) => `${name.slice(0, 1)}*${name.length === 2 ? '' : name.slice(-1)}`

/** The room that a repair is reported for. Its owner's name and number fill in the form, unless the user types others. */
export function useRoomOwner(form: Form) {
  const screen = useScreen()
  const projectId = ref<Id>()
  let projectName = ''
  const room = shallowRef<BuildingNode[]>([])
  const room_id = computed(() => roomIdOf(room.value))

  /** Whether the owner has paid for all earlier repairs. Unknown until the back end has told. */
  let canIncrease: boolean | undefined = true
  let knowsOwner = true
  /** The owner's number, which stands in the form unless another is typed */
  let ownersPhone = ''
  let isTypingPhone = false

  function forgetRoom() {
    form.repairs_name = form.repairs_mobile = form.repairs_mobile_false = ownersPhone = ''
    form.selectedBuildingData = null
    canIncrease = knowsOwner = true
  }

  function getNodeInfo({ node_id, node_name }: ScopeNode) {
    projectName = node_name
    if (sameId(node_id, projectId.value)) return
    // The first project may come after the user has begun to fill in the form.
    if (projectId.value) forgetRoom()
    projectId.value = node_id
  }

  function noteRoom() {
    const [level1, level2, level3, level4] = room.value
    form.selectedBuildingData = { level1, level2, level3, level4, fullName: roomNameOf(room.value, ' > ') }
  }

  function ischeck_pay() {
    // Until the user chooses a room, the first one shows. What they have typed by then belongs to the room they choose.
    if (form.selectedBuildingData) forgetRoom()
    noteRoom()
    if (!room_id.value) return
    canIncrease = undefined
    knowsOwner = false
    readRoom()
  }

  const readOwner = () => askAboutRoom(repairApi.getOwnerInfo, showOwner)
  const readPayments = () => askAboutRoom(repairApi.getProperty, showPayments)

  /** Reads what isn't known yet of the room. */
  function readRoom() {
    noteReading()
    if (!knowsOwner) readOwner().catch(noteReading)
    if (canIncrease === undefined) readPayments().catch(noteReading)
  }
  const noteReading = keepCurrent(readRoom)

  /** Takes the answer only if the room is still the chosen one. */
  async function askAboutRoom<Answer>(read: (room: { room_id: Id }) => Promise<Answer>, take: (answer: Answer) => void) {
    const asked = room.value
    const answer = await read({ room_id: room_id.value! })
    if (asked === room.value) take(answer)
  }

  /** What the user has typed meanwhile stays. */
  async function showOwner(owner: { ownerName?: string | null; ownerTel?: string | null } | null) {
    knowsOwner = true
    const { ownerName, ownerTel } = owner ?? {}
    ownersPhone = ownerTel ?? ''
    if (!isTypingPhone) showPhone()
    const asked = room.value
    await leaving('repairs_name')
    if (ownerName != null && asked === room.value) form.repairs_name ||= maskName(ownerName)
  }

  function showPayments(isPaid: boolean | null) {
    canIncrease = !!Number(isPaid)
    if (!canIncrease) tellOn(screen, owesMoney)
  }

  function showPhone() {
    if (!form.repairs_mobile) {
      form.repairs_mobile = ownersPhone
      form.repairs_mobile_false = maskMiddle(ownersPhone)
    }
  }

  function typePhone(number: string) {
    form.repairs_mobile = form.repairs_mobile_false = number
  }

  /** Nobody can go on typing in a number that is partly hidden, nor does one come while they type. */
  function updatePhone() {
    isTypingPhone = true
    if (form.repairs_mobile !== form.repairs_mobile_false) typePhone('')
  }

  function leavePhone() {
    isTypingPhone = false
    showPhone()
  }

  /** Asks again for what couldn't be read before, and then says what is missing. The owner may also have paid since. */
  async function findRoomProblem() {
    if (!knowsOwner && !form.repairs_mobile) await readOwner()
    if (room_id.value && !canIncrease) await readPayments()
    if (!canIncrease) return owesMoney
    if (!room_id.value) return '请选择报修位置!'
    if (!form.repairs_mobile) return '报修人电话不能为空!'
  }

  /** Lets the user confirm the first room if they haven't chosen any, and answers whether its repair can be reported. */
  async function confirmRoom() {
    if (form.selectedBuildingData) return true
    if (!(await ask(`报修位置：${projectName}\n${roomNameOf(room.value, '-')}？`, {}, screen))) return false
    noteRoom()
    await readPayments()
    return canIncrease
  }

  return {
    projectId,
    room,
    room_id,
    getNodeInfo,
    ischeck_pay,
    typePhone,
    updatePhone,
    leavePhone,
    findRoomProblem,
    confirmRoom,
  }
}
