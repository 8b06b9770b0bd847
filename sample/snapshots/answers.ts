/** What owners and staff post about the estate, and the tasks in public areas that come of it. */
import type { InteractionMessage, SnapshotReply } from '../../src/api/clapApi.ts'
import { clapApi, snapshotApi } from '../../src/api/index.ts'
import { picturesIn } from '../../src/common/photos/addresses.ts'
import { found, nextId, same } from '../common.ts'
import { now } from '../dates.ts'
import { markOf, unmark } from '../marks.ts'
import { accountOf, personOf, postIn, profileOf, projectOf, projects, superiorsOf } from '../people.ts'
import { inform } from '../personal/store.ts'
import { bringRecords, putOnRecord } from '../records/store.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { notify, notifyAll } from '../sockets.ts'
import type { Visitor } from '../worlds.ts'
import { answersTo, commentRow, commentsOn, entryRow, follows, postRow, taskRow, withAnswers } from './rows.ts'
import {
  addComment,
  authorOf,
  authors,
  feedIn,
  staffOf,
  tell,
  type Comment,
  type Message,
  type Post,
  type Task,
} from './store.ts'

/**
 * Posts marked as deleted are found as well, so a task taken before the deletion can still be
 * opened by its post's id.
 */
const postOf = (visitor: Visitor, id: unknown) => found(feedIn(visitor).posts.find((post) => same(post.id, id)))
const commentOf = (visitor: Visitor, id: unknown) => found(feedIn(visitor).comments.find((comment) => same(comment.id, id)))
/** The comment on the post itself under which one stands */
const beginningOf = (comment: Comment): Comment => (comment.answered ? beginningOf(comment.answered) : comment)
/**
 * Sorts a copy. Posts with equal times keep their order in the feed, where new ones are put at the
 * front.
 */
const newestFirst = (posts: Post[]) => posts.toSorted((one, other) => other.time.localeCompare(one.time))

// Tasks

serve(snapshotApi.pendList, ({ project_id, pageIndex }, caller) => {
  // Posts marked as deleted are deliberately not filtered out here: whoever has accepted the task
  // must still see it. feedIn has already passed on the tasks of staff who have left, so comparing
  // the handler is enough.
  const rows = newestFirst(feedIn(caller).posts).flatMap((post) =>
    post.task?.handler === caller.account && same(post.projectId, project_id) ? taskRow(post, post.task, caller) : [],
  )
  return pageOf(rows, pageIndex)
})

serve(snapshotApi.handleId, ({ id }, caller) => {
  const post = postOf(caller, id)
  return post.task ? taskRow(post, post.task, caller) : null
})

// A decision passes three gates in order: the task is found by its own id, the caller must be its
// handler, and its status must fit. Only then does the switch change anything, and each refusal
// inside it precedes the changes of its case.
serve([snapshotApi.confirmOrder, snapshotApi.eddData], (decision, caller) => {
  const post = found(feedIn(caller).posts.find(({ task }) => same(task?.id, decision.id)))
  const task = post.task!
  if (task.handler !== caller.account) throw new Refusal('该任务不是派给您的')
  // Maps each decision to the one status it may start from, which gives the path 3 → 4 → 5 → 6
  // through the decisions 2, 6 and 5. A decision sent twice fails on the second try, as the status
  // has moved on. An unlisted decision maps to undefined and is refused as well.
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
      // Only the first superior is used, and there may be none.
      const [boss] = superiorsOf(caller, caller.account, orgId)
      // The reason for the refusal reaches the superior only through this message; the new task
      // doesn't carry it.
      if (boss) inform(caller, boss, orgId, `${caller.person.name}拒绝了“${post.text}”：${decision.refused_content}`)
      // The new task keeps status 3 from the copy but gets its own id, so the old id no longer
      // finds anything. Where boss is undefined, the post simply has no task any more.
      post.task = boss && { ...task, id: nextId(), handler: boss, sentBy: caller.account, sent: now() }
      break
    }
    case 5: {
      const photos = picturesIn(decision.complete_image)
      if (photos.length > 3) throw new Refusal('最多上传3张照片')
      // Photos are optional unless the result is to be made public or recorded under a
      // civilization type.
      if (!photos.length && (decision.publicity || decision.record_civilization_type)) throw new Refusal('上传照片后方可公示')
      const completed = now()
      // This has to come before recordFor, which reads the report, the photos and the completion
      // time from the task.
      Object.assign(task, { status: 6, completed, report: decision.complete_content, photos })
      const record = { ...recordFor(post, task), isReported: Number(decision.report) === 1 }
      // A repair (kind 2) is put on record with 4, any other post with 5.
      putOnRecord(caller, record, decision, post.kind === 2 ? 4 : 5)
    }
  }
  notifyAll(caller)
})

/**
 * Needs a task that is already completed, since the completion time is taken as present. Both
 * callers see to that. A missing place or report becomes an empty text.
 */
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
// Hands over a function that derives records from a visitor's feed, so tasks completed there from
// the start have theirs too. Posts without a completed task add nothing.
bringRecords((visitor) => feedIn(visitor).posts.flatMap((post) => (post.task?.completed ? recordFor(post, post.task) : [])))

// The feed

/** All estates lie in one city. */
const isInCity = (latitude: number, longitude: number) => Math.hypot(latitude - 40.8254, longitude - 111.6681) < 0.5

// The position doesn't select single posts: within half a degree of the city all of them pass,
// farther away none. For 41.0 and 111.9 the distance is about 0.29, so they pass. A position
// counts only if both coordinates are given, and the check against null lets a coordinate of 0
// count as given.
serve(clapApi.clapList, ({ pageIndex, user_id, id, project_id, myConcern, latitude, longitude }, caller) => {
  const wanted = newestFirst(feedIn(caller).posts).filter(
    (post) =>
      !post.isDeleted &&
      (!user_id || same(post.author.id, user_id)) &&
      (!id || same(post.id, id)) &&
      (!project_id || same(post.projectId, project_id)) &&
      (!myConcern || follows(caller, post.author)) &&
      (latitude == null || longitude == null || isInCity(latitude, longitude)),
  )
  // Paging comes first, so that rows are built only for the posts on the page, while totalNumber
  // still counts every match.
  const { datalist } = pageOf(wanted, pageIndex)
  return { datalist: datalist.map((post) => postRow(post, caller)), totalNumber: wanted.length }
})

serve(clapApi.addData, ({ photo_remarks, first_photo, second_photo, the_third_photo, pro_id, org_id }, caller) => {
  // The post goes to the front, where it stays ahead of others with the same time when sorted.
  // Photo fields that are null are dropped: with the first and third given, photos has two
  // entries.
  feedIn(caller).posts.unshift({
    id: nextId(),
    author: staffOf(caller, caller.account),
    text: photo_remarks ?? '',
    time: now(),
    likes: new Set(),
    // For a whole company, its first estate has to do.
    projectId: projects.find(({ id, orgId }) => same(id, pro_id) || same(orgId, org_id))!.id,
    kind: 3,
    photos: [first_photo, second_photo, the_third_photo].filter((photo) => photo !== null),
    place: null,
    anonymous: false,
  })
  notifyAll(caller)
  return { code: 200 }
})

serve(clapApi.deleteClapList, ({ id }, caller) => {
  const post = postOf(caller, id)
  if (post.author.id !== caller.person.id) throw new Refusal('只能删除自己发布的内容')
  // A task that is merely dispatched (3) goes with its post. From 4 on, the post is only marked:
  // it must stay in the list, because pendList, the decisions and the records all reach the task
  // through it.
  const feed = feedIn(caller)
  // Whoever has accepted the task finishes it.
  if (post.task && post.task.status > 3) post.isDeleted = true
  else feed.posts = feed.posts.filter((other) => other !== post)
  // Messages refer to the post itself and would keep showing it, so they go in both cases.
  feed.messages = feed.messages.filter((message) => message.post !== post)
  notifyAll(caller)
})

// Changes nothing: it returns a post with the course of its task. The place stands in for the
// building where the author has no room.
serve(clapApi.deleteClapData, ({ id }, caller) => {
  const { text, author, time, photos, task, projectId, place } = postOf(caller, id)
  const [first_photo = null, second_photo = null, the_third_photo = null] = photos
  const publishInfo = {
    photo_remarks: text,
    building_number: author.room ? author.room.district + author.room.tower : place,
    begin_time: time,
    first_photo,
    second_photo,
    the_third_photo,
  }
  // Without a task there is nothing to tell beyond the publication.
  if (!task) return { publishInfo, taskInfo: null, dispatchList: null }
  // post is the handler's position here, not the snapshot.
  const { department, post } = postIn(task.handler, projectOf(projectId)!.orgId)
  const [first = null, second = null, third = null] = task.photos
  // dispatchList stays empty while the task has status 3, as nobody has accepted it yet. From 4 on
  // it has one entry, whose report, time and photos are filled in on completion.
  return {
    publishInfo,
    taskInfo: {
      userName: personOf(task.sentBy).name,
      processing_details: `已派给${department}${post}处理。`,
      create_time: task.sent,
      details_first_photo: null,
    },
    dispatchList:
      task.status === 3
        ? []
        : [
            {
              userName: personOf(task.handler).name,
              end_of_personal_task: task.report,
              end_time: task.completed,
              end_of_personal_first_photo: first,
              end_of_personal_second_photo: second,
              end_of_personal_the_third_photo: third,
            },
          ],
  }
})

serve(clapApi.givethumbs, ({ type, id }, caller) => {
  // Only type 2 looks up a comment; for any other type the id is that of a post.
  const comment = type === 2 ? commentOf(caller, id) : undefined
  const post = comment?.post ?? postOf(caller, id)
  const { likes, author } = comment ?? post
  // Authors who aren't staff have no account, so nobody is told of likes on what they wrote.
  const to = accountOf(author.id)
  const feed = feedIn(caller)
  if (likes.delete(caller.person.id)) {
    // For a like on the post itself both comments are undefined, so likes on its comments don't
    // match.
    const isThis = (message: Message) => message.kind === 3 && message.post === post && message.comment === comment
    // Taking a like back also withdraws its message. The liker is compared by id, because staffOf
    // makes a new author object on every call.
    feed.messages = feed.messages.filter((message) => !isThis(message) || message.by.id !== caller.person.id)
  } else {
    likes.add(caller.person.id)
    // Liking one's own entry counts but sends no message.
    if (!to || to === caller.account) return
    tell(caller, { to, by: staffOf(caller, caller.account), kind: 3, post, comment, time: now() })
  }
  if (to) notify(caller, to)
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
  // Rows are built after paging, as each one walks through all the answers below its comment.
  return { datalist: pageOf(comments, pageIndex).datalist.map((comment) => commentRow(comment, caller)) }
})

serve(clapApi.moreCommentList, ({ id, pageIndex }, caller) => {
  const rows = answersTo(caller, commentOf(caller, id)).map((reply): SnapshotReply => ({
    ...entryRow(reply, caller),
    // These don't say by an id who has written them.
    childList: withAnswers(caller, reply).map((answer) => ({
      ...entryRow(answer, caller),
      user_id: undefined,
      by_userName: answer.answered!.author.name,
    })),
  }))
  // Answers come five to a page, and just these two fields of the page are passed on.
  const { datalist, isEndPage } = pageOf(rows, pageIndex, 5)
  return { datalist, isEndPage }
})

serve(clapApi.commentData, ({ id, text, comment_id, mentionUserIds = [] }, caller) => {
  const comment = {
    id: nextId(),
    author: staffOf(caller, caller.account),
    text,
    time: now(),
    likes: new Set<number>(),
    post: postOf(caller, id),
    answered: comment_id ? commentOf(caller, comment_id) : undefined,
  }
  // Mentioned people without an account are dropped. addComment both stores the comment and writes
  // the messages, so it isn't pushed here.
  addComment(
    caller,
    comment,
    mentionUserIds.flatMap((userId) => accountOf(userId) ?? []),
  )
  notifyAll(caller)
})

serve(clapApi.deleteCommentList, ({ id }, caller) => {
  const comment = commentOf(caller, id)
  // The author of a post may also remove what others have written below it.
  if (![comment.author.id, comment.post.author.id].includes(caller.person.id)) throw new Refusal('只能删除自己的评论')
  const gone = [comment, ...withAnswers(caller, comment)]
  const feed = feedIn(caller)
  feed.comments = feed.comments.filter((other) => !gone.includes(other))
  // Messages about any removed comment go with it. Those without a comment, such as likes on the
  // post, stay.
  feed.messages = feed.messages.filter((message) => !message.comment || !gone.includes(message.comment))
  notifyAll(caller)
})

// Messages

const messagesTo = (caller: Caller) => feedIn(caller).messages.filter(({ to }) => to === caller.account)

serve(clapApi.clapMessageList, ({ pageno }, caller) => {
  const messages = messagesTo(caller)
  // remindId is 0 once the message has lost its mark. replyId names the comment at the top of the
  // thread, while replyContent is what was actually written: for an answer to an answer the two
  // belong to different comments.
  const rows = messages.map((message): InteractionMessage => {
    const { by, kind, post, comment, time } = message
    // Taking the author's name and portrait from postRow keeps an anonymous author hidden here
    // too.
    const { user_front_head_portrait, user_nickname, problem_status } = postRow(post, caller)
    return {
      remindId: markOf(caller, message) ?? 0,
      questionId: post.id,
      questionUserAvatar: user_front_head_portrait,
      questionUserName: user_nickname,
      questionTitle: post.text,
      questionStatus: problem_status,
      photographType: { 1: 2, 2: 3, 3: 1 }[post.kind],
      interactiveType: kind,
      interactiveTime: time,
      replyId: comment && beginningOf(comment).id,
      replyContent: comment?.text,
      replyUserId: by.id,
      replyUserName: by.name,
    }
  })
  // The red dots are counted over all messages, not only those on the requested page.
  return {
    dralo_portal_interactive_message_list: { all: pageOf(rows, pageno).datalist },
    redDotTotalCount: rows.filter(({ remindId }) => remindId).length,
  }
})

serve(clapApi.clearRedDot, ({ questionId }, caller) => {
  // Opening a question clears every message of the caller about that post at once.
  for (const message of messagesTo(caller)) if (same(message.post.id, questionId)) unmark(caller, message, caller.account)
})

serve(clapApi.searchUsersByNickname, ({ nickname }, caller) => {
  // This found is a list of authors and hides the imported function within the handler.
  const found = authors(caller).filter(({ name }) => name.includes(nickname))
  const users = found.map(({ id, name, portrait }) => ({ userId: id, userNickname: name, userFrontHeadPortrait: portrait }))
  // The users form a single inner list.
  return { datalist: [users] }
})

// People

serve(snapshotApi.userData, ({ user_id }, caller) => {
  const author = found(authorOf(caller, user_id))
  const { id, name, sex, age, role } = author
  const account = accountOf(id)
  const pairs = [...feedIn(caller).follows].map((pair) => pair.split('>'))
  // Followers are the pairs with this person on the right, those followed the pairs with them on
  // the left. Only people with an account have a profile to take an introduction from.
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
    introduction: account ? profileOf(caller, account).introduction : null,
  }
})

serve([clapApi.followList, snapshotApi.followList], ({ people_concerned_id }, caller) => {
  const { follows } = feedIn(caller)
  if (same(people_concerned_id, caller.person.id)) return { data: { code: -1 } }
  // The pair is built just as follows in rows.ts reads it; a different order or separator would
  // make every lookup there fail.
  const pair = `${caller.person.id}>${people_concerned_id}`
  if (!follows.delete(pair)) follows.add(pair)
  return { data: { code: 0 } }
})
