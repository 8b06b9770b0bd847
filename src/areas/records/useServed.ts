import { computed, reactive, ref, watch } from 'vue'
import { organizationApi } from '@/api'
import { RequestError } from '@/api/endpoint'
import type { RoomOwner } from '@/api/organizationApi'
import type { Id } from '@/api/types'
import { tellOn } from '@/common/feedback'
import { optionsOf } from '@/common/options'
import { sameId } from '@/common/session'
import { maskMiddle } from '@/common/texts'
import { useChain, type Chain } from '@/composables/useChain'
import { useReading } from '@/composables/useReading'
import { leaving } from '@/screens/entries'
import { useScreen } from '@/screens/hooks'
import { maskName, publicArea, servedKinds, untouched, type ServedFields } from './served'

interface Place {
  org: Id | null
  project: Id | null
}

/** What a project has that work may be done for */
function useEstate(place: () => Place) {
  function estate() {
    const { org, project } = place()
    if (project === null) throw new RequestError('请先选择所属单位')
    return { org_id: org!, project_id: project }
  }
  const level = (name: string) => ({ label: `${name}：`, placeholder: `请选择${name}`, required: true })
  const codes = <Row>(rows: Row[], code: keyof Row) => optionsOf(rows, code, code)

  const room = useChain({
    district: {
      ...level('区号'),
      read: async () => codes((await organizationApi.getDistrict(estate())).datalist, 'build_district_code'),
    },
    tower: {
      ...level('楼号'),
      read: async ({ district }) => {
        const { datalist } = await organizationApi.getTower({ ...estate(), build_district_code: String(district) })
        return codes(datalist, 'build_tower_code')
      },
    },
    unit: {
      ...level('单元号'),
      read: async ({ district, tower }) => {
        const { datalist } = await organizationApi.getUnit({
          ...estate(),
          build_district_code: String(district),
          build_tower_code: String(tower),
        })
        return codes(datalist, 'room_unit_number')
      },
    },
    room: {
      ...level('门牌号'),
      read: async ({ district, tower, unit }) => {
        const { datalist } = await organizationApi.getRoom({
          ...estate(),
          build_district_code: String(district),
          build_tower_code: String(tower),
          room_unit_number: String(unit),
        })
        return optionsOf(datalist, 'room_id', 'room_code')
      },
    },
  })
  const space = useChain({
    lot: {
      ...level('停车场'),
      read: async () => optionsOf((await organizationApi.getParking(estate())).datalist, 'id', 'parking_lot_name'),
    },
    space: {
      ...level('停车位'),
      read: async ({ lot }) => optionsOf((await organizationApi.getParSpace({ ps_lot_id: lot! })).datalist, 'id', 'ps_number'),
    },
  })
  const partner = useChain({
    partner: {
      ...level('外包单位'),
      read: async () =>
        optionsOf((await organizationApi.getOutSourcingone(estate())).datalist, 'id', 'outsourcing_unit_company_name'),
    },
  })
  return { estate, room, space, partner }
}

/** What to say about the first level on which nothing is chosen */
function gapIn<Field extends string>({ ids, levels }: Chain<Field>): string | undefined {
  const field = (Object.keys(ids) as Field[]).find((field) => ids[field] === null)
  return field && levels[field].placeholder
}

/** Whom a piece of work was done for, drawn by ServedFields. The form sends `fields` once `findProblem` has nothing to say. */
export function useServed(place: () => Place) {
  const screen = useScreen()
  const code = ref<number | null>(publicArea)
  const kind = computed(() => servedKinds.find((kind) => kind.code === code.value))
  const chains = useEstate(place)
  const { room, space, partner } = chains

  const vehicle = reactive<{ plate: string; id: Id | null }>({ plate: '', id: null })

  // Who lives in a room belongs to that room.
  const resident = reactive({ name: '', tel: '' })
  const contact = reactive({ name: '', tel: '' })
  const person = computed(() => (kind.value?.asks === 'room' ? resident : contact))

  /** Nothing of a project outlives the choice of another one. What was typed before there was any, stays. */
  watch(
    () => [place().org, place().project],
    (_, [, before]) => {
      for (const chain of [room, space, partner]) chain.forget()
      const { asks } = kind.value ?? {}
      if (asks && asks !== 'vehicle') void chains[asks].begin()
      if (before === null) return
      Object.assign(vehicle, { plate: '', id: null })
      Object.assign(resident, { name: '', tel: '' })
    },
  )

  /** Of whom the user has to choose one */
  const owners = ref<RoomOwner[]>([])
  function takeOwner({ owner_name, owner_tel }: RoomOwner) {
    Object.assign(resident, { name: maskName(owner_name), tel: maskMiddle(owner_tel) })
    owners.value = []
  }

  /** Every choice of a room asks anew who lives there. */
  function findOwners() {
    Object.assign(resident, { name: '', tel: '' })
    owners.value = []
    return readOwners()
  }
  watch(() => Object.values(room.ids), findOwners)

  let latest: Promise<{ datalist: RoomOwner[] }> | undefined
  const readOwners = useReading(async () => {
    const room_id = room.ids.room
    if (room_id === null) return (latest = undefined)
    const reading = (latest = organizationApi.getRoomOwner({ room_id }))
    const { datalist } = await reading
    await leaving('served_name', 'served_tel')
    // Whom the user has named meanwhile is who was served.
    if (reading !== latest || resident.name || resident.tel) return
    if (datalist.length > 1) owners.value = datalist
    else if (datalist[0]) takeOwner(datalist[0])
    else if (kind.value?.asks === 'room') tellOn(screen, '该房间系统无业主信息，请手动输入填写')
  })

  /** saves turns into text once the user touches it, and goes out as such. */
  const book = reactive({ saves: 0 as number | string, type: null as number | null, company: '', industry: '', position: '' })

  function findProblem(): string | undefined {
    if (!kind.value) return '请选择被服务单位'
    const { asks, code } = kind.value
    const gaps = {
      room: () => gapIn(room),
      space: () => gapIn(space),
      vehicle: () => (vehicle.plate ? undefined : '请输入车牌号'),
      partner: () => gapIn(partner),
    }
    const gap = asks && gaps[asks]()
    if (gap || code === publicArea) return gap
    if (!person.value.name) return '请输入正确的姓名'
    return person.value.tel.length === 11 ? undefined : '请输入正确的电话'
  }

  /** Only what the chosen kind asks for */
  function fields(): ServedFields {
    const { asks, book: offer, code } = kind.value!
    const saves = !!offer && Number(book.saves) === 1
    const work = { company: book.company || null, industry: book.industry || null, position: book.position || null }
    return {
      ...untouched,
      ...(asks === 'room' && {
        record_owner_areacode: String(room.ids.district),
        record_owner_buildcode: String(room.ids.tower),
        record_owner_unitcode: String(room.ids.unit),
        record_owner_housecode: room.options.room!.find(({ value }) => sameId(value, room.ids.room))!.text,
      }),
      ...(asks === 'space' && { record_park_lot: space.ids.lot, record_park_park: space.ids.space }),
      ...(asks === 'vehicle' && { record_vehicle_vehiclecode: vehicle.plate, record_vehicle_vehiclecode_id: vehicle.id }),
      ...(asks === 'partner' && { record_outsourcing_ubit: partner.ids.partner }),
      ...(code !== publicArea && { record_person_name: person.value.name, record_person_number: person.value.tel }),
      ...(offer && typeof book.saves === 'string' && { isAddMill: saves ? '1' : '2' }),
      ...(saves && offer !== 'person' && work),
      ...(saves && offer === 'category' && { type: book.type }),
    }
  }

  const project = computed(() => place().project)
  return reactive({ project, code, kind, chains, vehicle, person, owners, findOwners, takeOwner, book, findProblem, fields })
}
export type Served = ReturnType<typeof useServed>
