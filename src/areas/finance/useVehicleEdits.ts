import { showToast } from 'vant'
import { computed, ref, type Ref } from 'vue'
import { carManagement } from '@/api'
import type { VehicleDetail } from '@/api/carManagement'
import { RequestError } from '@/api/endpoint'
import { tellSuccess } from '@/common/feedback'
import { useAction } from '@/composables/useAction'
import { useScreen } from '@/screens/hooks'

const fields = {
  colour: { name: 'drivingColor', known: 'driving_color' },
  brand: { name: 'drivingModel', known: 'driving_model' },
  pictures: { name: 'vehiclePicture', known: 'vehicle_picture' },
} as const
const sideNames = ['正面', '侧面', '后面']

/** Fills in the colour, the brand and the pictures of a vehicle, one thing at a time. */
export function useVehicleEdits(vehicle: Ref<VehicleDetail | undefined>, refresh: () => Promise<boolean>) {
  const screen = useScreen()
  const editing = ref<keyof typeof fields>()
  const typed = ref('')
  /** By the side: a new picture, or null for one that was taken away */
  const changedSides = ref<Record<number, string | null>>({})
  /** The others stay as they are by now. */
  const sides = computed(() => {
    const known = (vehicle.value?.vehicle_picture ?? '').split(',')
    return sideNames.map((_, side) => (side in changedSides.value ? changedSides.value[side] : known[side]) || null)
  })

  function edit(what: keyof typeof fields) {
    if (editing.value !== what) stopEditing()
    editing.value = what
  }
  function changeSide(side: number, picture: string | null) {
    edit('pictures')
    changedSides.value[side] = picture
  }
  function stopEditing() {
    editing.value = undefined
    typed.value = ''
    changedSides.value = {}
  }

  const entry = () => (editing.value === 'pictures' ? sides.value.map((side) => side ?? '').join(',') : typed.value.trim())
  const finish = () => {
    tellSuccess('修改成功！', screen)
    stopEditing()
  }
  const [save, saving] = useAction(
    async () => {
      if (!entry()) return showToast('请先填写内容')
      // All three sides go out together. A colleague may have added one since.
      if (editing.value === 'pictures' && !(await refresh())) throw new RequestError()
      const saved = await carManagement.updateCarInfo({ id: vehicle.value!.id, [fields[editing.value!].name]: entry() })
      if (!saved) throw new RequestError('修改失败')
      await refresh()
    },
    { read: refresh, isDone: () => editing.value && vehicle.value![fields[editing.value].known] === entry(), finish },
  )

  return { fields, editing, typed, sideNames, sides, edit, changeSide, stopEditing, save, saving }
}
