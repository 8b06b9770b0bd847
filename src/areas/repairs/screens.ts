import type { PublicAreaTask } from '../../api/snapshotApi.ts'
import type { ProxyRepair } from '../../api/repairApi.ts'
import type { Id } from '../../api/types.ts'
import { screen } from '../../screens/table/screen.ts'

export const repairs = {
  'pages/repair/listIndex': screen('报修管理'),
  'pages/repair/codeRepair': screen<{ id: Id }>('报修收费'),
  'pages/lostarticle/increasewarranty': screen('代业主报修'),
  'pages/repair/index': screen<{ isMyDisposal?: number }>('报修待处理'),
  'pages/repair/repairDetail': screen<{ id: Id; type?: number | null; repairsId?: Id; costType?: string }>('业主室内维修详情'),
  'pages/repair/stayReceiving': screen<{ id: Id; type?: number | null; costType?: string }>('报修详情'),
  'pages/withyou/pending': screen('公区待处理'),
  'pages/withyou/deal': screen<{ item: PublicAreaTask }>('处理'),
  'pages/withyou/principal': screen<{ item: PublicAreaTask }>('评论'),
  'pages/withyou/item': screen<{ item: object }>('点赞'),
  'pages/withyou/focus': screen<{ item: object }>({ title: '', bare: true }),
  'pages/withyou/eddData': screen<{ id: Id; project_id?: Id }>('随手拍已完成'),
  'pages/repair/replaceRepairDetail': screen<{ item: ProxyRepair }>('代报修详情'),
  'pages/repair/replaceRepair': screen('代报修列表'),
}
