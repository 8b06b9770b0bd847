/** What owners and staff post about the estate, and the tasks in public areas that come of it. */
import type { SnapshotReply } from '../../src/api/clapApi.ts'
import { clapApi, snapshotApi } from '../../src/api/index.ts'
import { picturesIn } from '../../src/common/photos/addresses.ts'
import { found, nextId, same } from '../common.ts'
import { now } from '../dates.ts'
import { projectOf, superiorsOf } from '../people.ts'
import { inform } from '../personal/store.ts'
import { bringRecords, putOnRecord } from '../records/store.ts'
import { pageOf, Refusal, serve } from '../serve.ts'
import { notifyAll } from '../sockets.ts'
import type { Visitor } from '../worlds.ts'
import { answersTo, commentRow, commentsOn, entryRow, follows, postRow, taskRow, withAnswers } from './rows.ts'
import { authorOf, feedIn, staffOf, type Post, type Task } from './store.ts'

const postOf = (visitor: Visitor, id: unknown) => found(feedIn(visitor).posts.find((post) => same(post.id, id)))
const commentOf = (visitor: Visitor, id: unknown) => found(feedIn(visitor).comments.find((comment) => same(comment.id, id)))
const newestFirst = (posts: Post[]) => posts.toSorted((one, other) => other.time.localeCompare(one.time))

// Tasks

serve(snapshotApi.pendList, ({ project_id, pageIndex }, caller) => {
  const rows = newestFirst(feedIn(caller).posts).flatMap((post) =>
    post.task?.handler === caller.account && same(post.projectId, project_id) ? taskRow(post, post.task, caller) : [],
  )
  return pageOf(rows, pageIndex)
})

serve(snapshotApi.handleId, ({ id }, caller) => {
  const post = postOf(caller, id)
  return post.task ? taskRow(post, post.task, caller) : null
})

serve([snapshotApi.confirmOrder, snapshotApi.eddData], (decision, caller) => {
  const post = found(feedIn(caller).posts.find(({ task }) => same(task?.id, decision.id)))
  const task = post.task!
  if (task.handler !== caller.account) throw new Refusal('该任务不是派给您的')
  const statusBefore = { 2: 3, 3: 3, 6: 4, 5: 5 }[decision.take_orders_state]
  if (task.status !== statusBefore) throw new Refusal('任务状态已变化，请刷新后再试')

  switch (decision.take_orders_state) {
    case 2:
      task.status = 4
      break
    case 6:
      Object.assign(task, { status: 5, started: now() })
      break
    case 3: {
      if (!decision.refused_content) throw new Refusal('请输入拒绝理由')
      // It goes to the superior, or waits to be dispatched again where there is none.
      const { orgId } = projectOf(post.projectId)!
      const [boss] = superiorsOf(caller, caller.account, orgId)
      if (boss) inform(caller, boss, orgId, `${caller.person.name}拒绝了“${post.text}”：${decision.refused_content}`)
      post.task = boss && { ...task, id: nextId(), handler: boss, sentBy: caller.account, sent: now() }
      break
    }
    case 5: {
      const photos = picturesIn(decision.complete_image)
      if (photos.length > 3) throw new Refusal('最多上传3张照片')
      if (!photos.length && (decision.publicity || decision.record_civilization_type)) throw new Refusal('上传照片后方可公示')
      const completed = now()
      Object.assign(task, { status: 6, completed, report: decision.complete_content, photos })
      const record = { ...recordFor(post, task), isReported: Number(decision.report) === 1 }
      putOnRecord(caller, record, decision, post.kind === 2 ? 4 : 5)
    }
  }
  notifyAll(caller)
})

const recordFor = ({ projectId, text, place }: Post, { handler, report, photos, completed }: Task) => ({
  kind: 3,
  orgId: projectOf(projectId)!.orgId,
  projectId,
  worker: handler,
  name: text,
  place: place ?? '',
  content: report ?? '',
  photos,
  completed: completed!,
})
bringRecords((visitor) => feedIn(visitor).posts.flatMap((post) => (post.task?.completed ? recordFor(post, post.task) : [])))

// The feed

serve(clapApi.clapList, ({ pageIndex, user_id, id, project_id, myConcern }, caller) => {
  const wanted = newestFirst(feedIn(caller).posts).filter(
    (post) =>
      (!user_id || same(post.author.id, user_id)) &&
      (!id || same(post.id, id)) &&
      (!project_id || same(post.projectId, project_id)) &&
      (!myConcern || follows(caller, post.author)),
  )
  return {
    ...pageOf(
      wanted.map((post) => postRow(post, caller)),
      pageIndex,
    ),
    totalNumber: wanted.length,
  }
})

serve(clapApi.deleteClapList, ({ id }, caller) => {
  const post = postOf(caller, id)
  if (post.author.id !== caller.person.id) throw new Refusal('只能删除自己发布的内容')
  const feed = feedIn(caller)
  feed.posts = feed.posts.filter((other) => other !== post)
  notifyAll(caller)
})

serve(clapApi.givethumbs, ({ type, id }, caller) => {
  const { likes } = type === 1 ? postOf(caller, id) : commentOf(caller, id)
  if (!likes.delete(caller.person.id)) likes.add(caller.person.id)
})

serve(snapshotApi.giveList, ({ id, pageIndex }, caller) => {
  const likers = [...postOf(caller, id).likes].map((userId) => found(authorOf(caller, userId)))
  return pageOf(
    likers.map((author) => ({ img: author.portrait ?? '', user_name: author.name, user_id: author.id })),
    pageIndex,
  )
})

// Comments

serve([clapApi.commentList, snapshotApi.commentList], ({ id, pageIndex }, caller) => {
  const comments = commentsOn(caller, postOf(caller, id)).filter(({ answered }) => !answered)
  return pageOf(
    comments.map((comment) => commentRow(comment, caller)),
    pageIndex,
  )
})

serve(clapApi.moreCommentList, ({ id, pageIndex }, caller) => {
  const rows = answersTo(caller, commentOf(caller, id)).map((reply): SnapshotReply => ({
    ...entryRow(reply, caller),
    childList: withAnswers(caller, reply).map((answer) => ({
      ...entryRow(answer, caller),
      by_userName: answer.answered!.author.name,
    })),
  }))
  return pageOf(rows, pageIndex, 5)
})

serve(clapApi.commentData, ({ id, text, comment_id }, caller) => {
  feedIn(caller).comments.push({
    id: nextId(),
    author: staffOf(caller, caller.account),
    text,
    time: now(),
    likes: new Set(),
    post: postOf(caller, id),
    answered: comment_id ? commentOf(caller, comment_id) : undefined,
  })
  notifyAll(caller)
})

serve(clapApi.deleteCommentList, ({ id }, caller) => {
  const comment = commentOf(caller, id)
  if (comment.author.id !== caller.person.id) throw new Refusal('只能删除自己的评论')
  const gone = [comment, ...withAnswers(caller, comment)]
  const feed = feedIn(caller)
  feed.comments = feed.comments.filter((other) => !gone.includes(other))
  notifyAll(caller)
})

// People

serve(snapshotApi.userData, ({ user_id }, caller) => {
  const author = found(authorOf(caller, user_id))
  const { id, name, sex, age, role } = author
  const pairs = [...feedIn(caller).follows].map((pair) => pair.split('>'))
  return {
    userId: id,
    userName: name,
    nickName: name,
    headImg: author.portrait ?? '',
    sex,
    age,
    vermicelliCount: pairs.filter(([, followed]) => same(followed, id)).length,
    concernCount: pairs.filter(([follower]) => same(follower, id)).length,
    concernFlag: Number(follows(caller, author)),
    publisher_role: role,
    school: role === 4 ? '职业技术学院' : null,
    introduction: role === 4 ? '有事随时联系我。' : null,
  }
})

serve([clapApi.followList, snapshotApi.followList], ({ people_concerned_id }, caller) => {
  const { follows } = feedIn(caller)
  if (same(people_concerned_id, caller.person.id)) return { data: { code: -1 } }
  const pair = `${caller.person.id}>${people_concerned_id}`
  if (!follows.delete(pair)) follows.add(pair)
  return { data: { code: 0 } }
})
