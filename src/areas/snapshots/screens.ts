/*
 * Ties the paths of the snapshot screens to their titles or options, and to the type of the data
 * that belongs to each.
 */
import type { SnapshotPost } from '../../api/clapApi.ts'
import type { Id } from '../../api/types.ts'
import { screen } from '../../screens/table/screen.ts'

/**
 * `floow` asks for just three fields of a post, so other records with these will do, while
 * `floowData` needs a whole one.
 */
export const snapshots = {
  'pages/clap/clapIndex': screen<{ isActive?: string }>('随手拍'),
  'pages/clap/detalistClap': screen<{ item: { user_id: Id; project_id?: Id } }>({ title: '', bare: true }),
  'pages/clap/floowData': screen<{ item: SnapshotPost }>('评论'),
  'pages/clap/careComment': screen<{ questionId?: Id; replyId?: Id; item?: SnapshotPost }>('互动消息'),
  'pages/clap/floow': screen<{ item: Pick<SnapshotPost, 'user_id' | 'publisher_name' | 'user_head_portrait'> }>({
    title: '关注',
    bare: true,
  }),
  'pages/clap/resLIst': screen('新增随手拍'),
  'pages/clap/map': screen(''),
  'pages/clap/addclpa': screen<{ id: Id }>('处理详情'),
}
