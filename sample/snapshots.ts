/** What owners and staff post about the estate, and the tasks in public areas that come of it. */
import type { SnapshotPost, SnapshotReply } from '../src/api/clapApi.ts'
import { clapApi, snapshotApi } from '../src/api/index.ts'
import type { PublicAreaTask } from '../src/api/snapshotApi.ts'
import type { SnapshotComment } from '../src/api/types.ts'
import { found, nextId, same } from './common.ts'
import { now } from './dates.ts'
import { accounts, personOf, postIn, projectOf } from './people.ts'
import { pageOf, Refusal, serve, type Caller, type Visitor } from './serve.ts'
import { authorOf, feedIn, staffOf, type Comment, type Entry, type Post, type Task } from './snapshot-feed.ts'
import { notify } from './sockets.ts'

/**
 * The id comes from a request and has no known type, so same does the comparison instead of ===.
 */
const postOf = (visitor: Visitor, id: unknown) => found(feedIn(visitor).posts.find((post) => same(post.id, id)))
const commentOf = (visitor: Visitor, id: unknown) => found(feedIn(visitor).comments.find((comment) => same(comment.id, id)))
/**
 * Comments hold their post as an object and are matched by identity, so a post has to be changed
 * in place: a copy put in its stead would have no comments.
 */
const commentsOn = (visitor: Visitor, post: Post) => feedIn(visitor).comments.filter((comment) => comment.post === post)
/**
 * Direct answers only; withAnswers goes further down.
 */
const answersTo = (visitor: Visitor, comment: Comment) => feedIn(visitor).comments.filter(({ answered }) => answered === comment)
/**
 * A follow is kept as the text "follower>followed" with person ids, not accounts: person 7
 * following person 12 is "7>12".
 */
const follows = (caller: Caller, { id }: { id: number }) => feedIn(caller).follows.has(`${caller.person.id}>${id}`)
/**
 * toSorted leaves the feed's own array as it is. The times are compared as text, so they must be
 * written such that text order is also time order.
 */
const newestFirst = (posts: Post[]) => posts.toSorted((one, other) => other.time.localeCompare(one.time))

/**
 * sfClick is 1 if the caller is among those who like the entry and 0 otherwise, while the count
 * covers everybody.
 */
const likesOf = ({ likes }: Entry, caller: Caller) => ({
  sfClick: Number(likes.has(caller.person.id)),
  click_fabulous_count: likes.size,
})

function handlerOf(task: Task, projectId: number) {
  // The department and post of a handler are looked up within one organisation, so the project is
  // resolved to its organisation first. The project must exist.
  const { department, post } = postIn(task.handler, projectOf(projectId)!.orgId)
  return { take_orders_name: personOf(task.handler).name, employee_org_dept_name: department, employee_org_post_name: post }
}

/**
 * The building is the author's home, not the spot the post is about, and is empty for authors
 * without a room. Coordinates are derived from the project id: a post with a place in project 101
 * gets the latitude 40.8254 + 0.00101 = 40.82641. Without a place both coordinates are null.
 */
function placeOf({ place, projectId, author }: Post) {
  return {
    building_location: place,
    building_number: author.room ? author.room.district + author.room.tower : '',
    latitude: place ? 40.8254 + projectId / 100_000 : null,
    longitude: place ? 111.6681 : null,
  }
}

// Tasks

export function taskRow(post: Post, task: Task, caller: Caller): PublicAreaTask {
  // The task is a parameter of its own because a post may lack one, which callers rule out first.
  // re_update_time is the latest step reached: the completion, else the start, else the dispatch.
  const { id, author, text, time, photos, projectId, kind, anonymous } = post
  return {
    record_id: task.id,
    id,
    photo_id: id,
    problem_status: task.status,
    type_classification: kind,
    photo_remarks: text,
    photoList: photos,
    begin_time: time,
    ...placeOf(post),
    project_name: projectOf(projectId)!.name,
    user_id: author.id,
    user_names: anonymous ? '匿名用户' : author.name,
    user_name: author.name,
    user_tel: author.tel,
    user_head_portrait: '',
    room_id: author.room?.id ?? null,
    publisher_role: author.role,
    privacy_classification: anonymous ? 2 : 1,
    comment_count: commentsOn(caller, post).length,
    ...likesOf(post, caller),
    send_orders_name: personOf(task.sentBy).name,
    send_orders_time: task.sent,
    ...handlerOf(task, projectId),
    start_time: task.started,
    complete_time: task.completed,
    complete_content: task.report,
    complete_image: task.photos.join(','),
    re_update_time: task.completed ?? task.started ?? task.sent,
  }
}

serve(snapshotApi.pendList, ({ project_id, pageIndex }, caller) => {
  // One flatMap both filters and converts, which lets the check on the handler prove that the task
  // exists. Tasks of every status are listed, completed ones included.
  const rows = newestFirst(feedIn(caller).posts).flatMap((post) =>
    post.task?.handler === caller.account && same(post.projectId, project_id) ? taskRow(post, post.task, caller) : [],
  )
  return pageOf(rows, pageIndex)
})

// The id is that of the post, not of its task, and a post without a task gives null.
serve(snapshotApi.handleId, ({ id }, caller) => {
  const post = postOf(caller, id)
  return post.task ? taskRow(post, post.task, caller) : null
})

// Both endpoints take the same decisions. Handler and status are checked before the switch, and
// the refusals inside it come before its changes, so a refused decision leaves the task as it was.
serve([snapshotApi.confirmOrder, snapshotApi.eddData], (decision, caller) => {
  // Here the id is the task's, unlike in handleId.
  const post = found(feedIn(caller).posts.find(({ task }) => same(task?.id, decision.id)))
  const task = post.task!
  if (task.handler !== caller.account) throw new Refusal('该任务不是派给您的')
  // The status a task must have for each decision: accepting (2) and refusing (3) need a
  // dispatched task (3), starting (6) an accepted one (4), completing (5) a started one (5).
  // Starting a task still at 3 is therefore refused, and so is accepting twice, since the first
  // time has moved it to 4. A decision not listed gives undefined, which matches no status.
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
      const { boss } = postIn(caller.account, projectOf(post.projectId)!.orgId)
      // A refusal puts a new task with its own id in place of the old one. The copied status is
      // still 3, as required above, so the superior can accept or refuse in turn. Without a
      // superior the post is left with no task, and postRow shows it with status 1.
      post.task = boss && { ...task, id: nextId(), handler: boss, sentBy: caller.account, sent: now() }
      break
    }
    case 5: {
      // Splitting an empty text gives one empty part, which the filter drops; "a,b" gives two
      // photos.
      const photos = decision.complete_image.split(',').filter(Boolean)
      if (photos.length > 3) throw new Refusal('最多上传3张照片')
      // A completed task can go without photos, but not if it is to be made public or recorded
      // under a civilization type.
      if (!photos.length && (decision.publicity || decision.record_civilization_type)) throw new Refusal('上传照片后方可公示')
      Object.assign(task, { status: 6, completed: now(), report: decision.complete_content, photos })
    }
  }
  // All accounts are told, because the task may have changed hands and its status also shows in
  // the feed that others read.
  notify(caller, ...accounts)
})

// The feed

export function postRow(post: Post, caller: Caller): SnapshotPost {
  // A mood (kind 3) has no status at all. Other posts show 1 as long as they have no task, then
  // the task's own status from 3 to 6.
  const { id, author, text, time, photos, projectId, kind, anonymous, task } = post
  // Photos left out become null: a post with one photo has it in first_photo and null in the other
  // two fields, while firstPhoto joins them all.
  const [first = null, second = null, third = null] = photos
  return {
    id,
    user_id: author.id,
    user_nickname: anonymous ? '***' : author.name,
    publisher_name: anonymous ? '***' : author.name,
    user_front_head_portrait: '',
    publisher_role: author.role,
    privacy_classification: anonymous ? 2 : 1,
    proName: projectOf(projectId)!.name,
    project_id: projectId,
    begin_time: time,
    type_classification: kind,
    photo_remarks: text,
    firstPhoto: photos.join(','),
    first_photo: first,
    second_photo: second,
    the_third_photo: third,
    ...placeOf(post),
    problem_status: kind === 3 ? null : (task?.status ?? 1),
    recordCdo: {
      ...(task
        ? handlerOf(task, projectId)
        : { take_orders_name: null, employee_org_dept_name: null, employee_org_post_name: null }),
      start_time: task?.started ?? null,
      complete_time: task?.completed ?? null,
      complete_content: task?.report ?? null,
      complete_image: task?.photos.join(',') || null,
    },
    comment_count: commentsOn(caller, post).length,
    ...likesOf(post, caller),
  }
}

// A filter that is missing or zero lets everything through, and those given must all hold.
// totalNumber counts the matches on all pages, not just the page returned.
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
  // Persons are compared by id, as an author object need not be the caller's own.
  if (post.author.id !== caller.person.id) throw new Refusal('只能删除自己发布的内容')
  const feed = feedIn(caller)
  // The shorter list is assigned to the feed object, since filter leaves the old array unchanged.
  feed.posts = feed.posts.filter((other) => other !== post)
})

serve(clapApi.givethumbs, ({ type, id }, caller) => {
  // Type 1 means a post; any other type is taken as a comment.
  const { likes } = type === 1 ? postOf(caller, id) : commentOf(caller, id)
  // delete returns true only if the like was there, so the same request sets a like and takes it
  // back.
  if (!likes.delete(caller.person.id)) likes.add(caller.person.id)
})

serve(snapshotApi.giveList, ({ id, pageIndex }, caller) => {
  // Likes hold only person ids, in the order they were given, so each has to be resolved to an
  // author for the name.
  const likers = [...postOf(caller, id).likes].map((userId) => found(authorOf(userId)))
  return pageOf(
    likers.map((author) => ({ img: '', user_name: author.name, user_id: author.id })),
    pageIndex,
  )
})

// Comments

const entryRow = (comment: Comment, caller: Caller) => ({
  id: comment.id,
  user_id: comment.author.id,
  headImg: '',
  userName: comment.author.name,
  begin_time: comment.time,
  comment_content: comment.text,
  ...likesOf(comment, caller),
})

/**
 * Goes depth first, so an answer is followed by its own answers before the next one. If B and C
 * answer A and D answers B, A gives B, D, C. The comment itself is not included.
 */
const withAnswers = (visitor: Visitor, comment: Comment): Comment[] =>
  answersTo(visitor, comment).flatMap((answer) => [answer, ...withAnswers(visitor, answer)])

/**
 * replyTotal counts answers at every depth, not just the direct ones.
 */
export const commentRow = (comment: Comment, caller: Caller): SnapshotComment => ({
  ...entryRow(comment, caller),
  replyTotal: withAnswers(caller, comment).length,
  concernFlag: Number(follows(caller, comment.author)),
})

serve([clapApi.commentList, snapshotApi.commentList], ({ id, pageIndex }, caller) => {
  // Only comments on the post itself are listed here; answers are counted in replyTotal and
  // fetched through moreCommentList.
  const comments = commentsOn(caller, postOf(caller, id)).filter(({ answered }) => !answered)
  return pageOf(
    comments.map((comment) => commentRow(comment, caller)),
    pageIndex,
  )
})

serve(clapApi.moreCommentList, ({ id, pageIndex }, caller) => {
  // A thread is shown on two levels: each direct answer is a row, and everything below it is
  // flattened into its childList. by_userName tells whom an entry there answers, which the flat
  // list would otherwise lose. withAnswers yields only comments that answer something, so answered
  // is set.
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
  // The post and the answered comment are stored as objects, which commentsOn and answersTo rely
  // on. Both are looked up while the argument is built, before the list changes.
  feedIn(caller).comments.push({
    id: nextId(),
    author: staffOf(caller.account),
    text,
    time: now(),
    likes: new Set(),
    post: postOf(caller, id),
    answered: comment_id ? commentOf(caller, comment_id) : undefined,
  })
})

serve(clapApi.deleteCommentList, ({ id }, caller) => {
  const comment = commentOf(caller, id)
  if (comment.author.id !== caller.person.id) throw new Refusal('只能删除自己的评论')
  // All answers below go too. Left behind, they would still count in comment_count but hang from a
  // comment that no list shows.
  const gone = [comment, ...withAnswers(caller, comment)]
  const feed = feedIn(caller)
  feed.comments = feed.comments.filter((other) => !gone.includes(other))
})

// People

serve(snapshotApi.userData, ({ user_id }, caller) => {
  const author = found(authorOf(user_id))
  const { id, name, sex, age, role } = author
  // "7>12" becomes ["7", "12"]: texts, hence same for comparing them with the numeric id below.
  const pairs = [...feedIn(caller).follows].map((pair) => pair.split('>'))
  return {
    userId: id,
    userName: name,
    nickName: name,
    headImg: '',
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
  // Nobody can follow themselves: the code -1 reports this and the set stays unchanged.
  if (same(people_concerned_id, caller.person.id)) return { data: { code: -1 } }
  const pair = `${caller.person.id}>${people_concerned_id}`
  // Works as a toggle: an existing pair is removed, a missing one added.
  if (!follows.delete(pair)) follows.add(pair)
  return { data: { code: 0 } }
})
