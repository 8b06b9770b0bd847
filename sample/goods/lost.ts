/** What people have found on the estates */
import { articleApi, snapshotApi } from '../../src/api/index.ts'
import type { FoundItem } from '../../src/api/snapshotApi.ts'
import { same } from '../common.ts'
import { now, on } from '../dates.ts'
import { people, projectOf } from '../people.ts'
import { photoOf } from '../photos.ts'
import { pageOf, Refusal, serve } from '../serve.ts'
import { notifyAll } from '../sockets.ts'
import { perWorld } from '../worlds.ts'

type Item = Omit<FoundItem, 'project_name'> & { projectId: number }

const itemsIn = perWorld((): Item[] => {
  const { name: contact_person, tel: contact_phone } = people.caretaker
  const item = (days: number, icon: string, goods_title: string, pick_address: string, goods_describe: string): Item => ({
    goods_title,
    goods_describe,
    goods_images: photoOf(icon),
    is_receive: days > 10 ? 1 : 0,
    pick_time: on(-days, '17:40'),
    pick_address,
    begin_time: on(-days, '18:05'),
    contact_person,
    contact_phone,
    projectId: 101,
  })
  return [
    item(1, 'key', '一串钥匙', '2号楼 1 单元电梯口', '三把钥匙，挂着蓝色门禁扣。'),
    item(4, 'watch', '儿童手表', '中心广场滑梯旁', '粉色表带，屏幕有划痕。'),
    item(15, 'wallet', '棕色钱包', '地下车库 B 区', '内有现金和会员卡。'),
  ]
})

serve(snapshotApi.lostArticle, ({ project_id, is_receive, pageIndex }, caller) => {
  const items = itemsIn(caller)
    .filter((item) => same(item.projectId, project_id) && (is_receive === null || item.is_receive === is_receive))
    .toSorted((one, other) => other.begin_time.localeCompare(one.begin_time))
  const rows = items.map(({ projectId, ...item }) => ({ ...item, project_name: projectOf(projectId)!.name }))
  return pageOf(rows, pageIndex)
})

serve(articleApi.addShiWu, (form, caller) => {
  const { goods_title, goods_describe, pick_time, pick_address, contact_person, contact_phone } = form
  const projectId = Number(form.project_id)
  if (!projectOf(projectId)) throw new Refusal('请选择项目')
  const goods_images = [form.goods_images].flat().join(',')
  const words = { goods_title, goods_describe, pick_time, pick_address, contact_person, contact_phone }
  itemsIn(caller).push({ ...words, goods_images, is_receive: 0, begin_time: now(), projectId })
  notifyAll(caller)
})
