import type { MaintenanceTask } from '../../src/api/eventApi.ts'
import { eventApi, noticeApi } from '../../src/api/index.ts'
import type { MaintenanceRecord, MaintenanceRepair } from '../../src/api/noticeApi.ts'
import { picturesIn } from '../../src/common/photos/addresses.ts'
import { found, same } from '../common.ts'
import { countBy } from '../counters.ts'
import { now } from '../dates.ts'
import { openWith, viewer } from '../examples.ts'
import { personOf, projectOf, superiorsOf, wordsFor } from '../people.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { notify } from '../sockets.ts'
import { reportForRepair, type Post } from '../snapshots/store.ts'
import { companyOf, current, equipmentIn, isDue, nextBegin, stateOf, type Equipment, type Maintenance } from './equipment.ts'

function taskFor(caller: Caller, equipment: Equipment): MaintenanceTask {
  const { id, name, kind, cycle, keeper, place, photo, projectId, facts } = equipment
  const maintenance = current(equipment)
  const { made, begin, end } = maintenance
  const { company, department, post } = wordsFor(keeper, companyOf(equipment))
  return {
    ...facts,
    id,
    record_id: maintenance.id,
    equipment_name: name,
    equipment_type: kind,
    pro_name: projectOf(projectId)!.name,
    specific_location: place,
    equipment_image: photo ?? null,
    maintenance_cycle: cycle,
    maintenance_state: stateOf(maintenance),
    last_maintenance_time: `${begin} 00:00:00`,
    next_maintenance_time: `${nextBegin(equipment)} 00:00:00`,
    dept_name: department,
    post_name: post,
    head_office_org_name: '总公司',
    org_name: company,
    project_principal_name: personOf('manager').name,
    project_principal_tel: '13800138004',
    dot: Number(keeper === caller.account && isDue(equipment)),
    ...(made && {
      maintain_user_name: personOf(made.by).name,
      maintenance_times: made.time,
      maintenance_type: made.way,
      maintenance_record_type: Number(made.isDamaged),
      maintenance_start_time: begin,
      maintenance_end_time: end,
      maintenance_content: made.content,
      maintenance_image: made.photos.join(','),
    }),
  }
}

serve(eventApi.getFacilities, ({ pageIndex, org_id, ...query }, caller) => {
  const { account } = caller
  const isMeant = (equipment: Equipment) => {
    if (!('level' in query)) return equipment.keeper === account && isDue(equipment)
    const superiors = superiorsOf(caller, equipment.keeper, org_id)
    if (query.level === '222') return superiors[0] === account
    return superiors.includes(account) && (!query.pro_id || same(equipment.projectId, query.pro_id))
  }
  const equipment = equipmentIn(caller).filter((one) => same(companyOf(one), org_id) && isMeant(one))
  const { datalist, total } = pageOf(
    equipment.map((one) => taskFor(caller, one)),
    pageIndex,
  )
  return { datalist, total }
})

serve(eventApi.getConFacilities, (form, caller) => {
  const equipment = found(equipmentIn(caller).find((one) => same(current(one).id, form.id)))
  if (equipment.keeper !== caller.account) throw new Refusal('该设备不由您保养')
  if (!isDue(equipment)) throw new Refusal('本次保养已完成')
  const photos = picturesIn(form.maintenance_image)
  if (!form.maintenance_content || !photos.length) throw new Refusal('请填写保养内容并上传图片')
  const { name, place, projectId } = equipment
  const defect = { text: `${name}损坏：${form.maintenance_content}`, place, photos, projectId }
  current(equipment).made = {
    by: caller.account,
    time: now(),
    way: form.maintenance_type,
    content: form.maintenance_content,
    photos,
    isDamaged: form.equipment_type === 1,
    repair: form.repairs ? reportForRepair(caller, caller.account, defect) : undefined,
  }
  notify(caller, caller.account)
  return { msg: '保养成功' }
})

const repairOf = ({ task }: Post): MaintenanceRepair => ({
  task_state: !task || task.status === 3 ? 1 : task.status === 6 ? 3 : 2,
  take_orders_name: task && personOf(task.handler).name,
  complete_content: task?.report,
  complete_image: task?.photos.join(',') || null,
})

function recordOf(maintenance: Maintenance, isCurrent: boolean): MaintenanceRecord {
  const { begin, end, made } = maintenance
  return {
    maintenance_state: stateOf(maintenance),
    maintenance_start_time: begin,
    maintenance_end_time: end,
    times: (made?.time ?? begin).slice(5, 16),
    istrue: isCurrent,
    ...(made && {
      user_name: personOf(made.by).name,
      maintenance_time: made.time,
      maintenance_type: made.way,
      maintenance_content: made.content,
      maintenance_image: made.photos.join(',') || null,
      equipment_type: Number(made.isDamaged),
      take_photos: made.repair && repairOf(made.repair),
    }),
  }
}

serve(noticeApi.getDraloOaEquipmentMaintenanceRecordListByPid, ({ id, pageIndex }, caller) => {
  const equipment = found(equipmentIn(caller).find((one) => same(one.id, id)))
  const records = equipment.maintenances.map((maintenance) => recordOf(maintenance, maintenance === current(equipment)))
  return { datalist: pageOf(records.toReversed(), pageIndex).datalist }
})

countBy(
  'equipmentCount',
  (caller, orgId) =>
    equipmentIn(caller).filter((one) => companyOf(one) === orgId && one.keeper === caller.account && isDue(one)).length,
)

const keeper = viewer('caretaker')
const [due] = equipmentIn(keeper).map((one) => taskFor(keeper, one))
openWith({
  'pages/facilities/facilitiesDetail': { item: due },
  'pages/facilities/confirmFacilites': {
    id: due.id,
    record_id: due.record_id,
    equipment_name: due.equipment_name,
    equipment_type: due.equipment_type,
  },
})
