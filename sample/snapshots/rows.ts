/** Posts, tasks and comments as phones read them */
import type { SnapshotPost } from '../../src/api/clapApi.ts'
import type { PublicAreaTask } from '../../src/api/snapshotApi.ts'
import type { SnapshotComment } from '../../src/api/types.ts'
import { personOf, postIn, projectOf } from '../people.ts'
import type { Caller } from '../serve.ts'
import type { Visitor } from '../worlds.ts'
import { feedIn, type Comment, type Entry, type Post, type Task } from './store.ts'

/**
 * Matches by object identity, so a comment must hold the very post that is in the feed.
 */
export const commentsOn = (visitor: Visitor, post: Post) => feedIn(visitor).comments.filter((comment) => comment.post === post)
export const answersTo = (visitor: Visitor, comment: Comment) =>
  feedIn(visitor).comments.filter(({ answered }) => answered === comment)
/**
 * Asks whether the caller follows the person, not the reverse: the caller's id stands left of the
 * sign.
 */
export const follows = (caller: Caller, { id }: { id: number }) => feedIn(caller).follows.has(`${caller.person.id}>${id}`)

/**
 * Takes any entry, so posts and comments report their likes under the same two names.
 */
const likesOf = ({ likes }: Entry, caller: Caller) => ({
  sfClick: Number(likes.has(caller.person.id)),
  click_fabulous_count: likes.size,
})

function handlerOf(task: Task, projectId: number) {
  // The same account is looked up within the organisation of the post's project, which must
  // therefore be a known one.
  const { department, post } = postIn(task.handler, projectOf(projectId)!.orgId)
  return { take_orders_name: personOf(task.handler).name, employee_org_dept_name: department, employee_org_post_name: post }
}

/**
 * The building is where the author lives, or empty without a room. Both coordinates depend on
 * place: with one, project 102 gives the latitude 40.8254 + 0.00102 = 40.82642; without one, both
 * are null.
 */
function placeOf({ place, projectId, author }: Post) {
  return {
    building_location: place,
    building_number: author.room ? author.room.district + author.room.tower : '',
    latitude: place ? 40.8254 + projectId / 100_000 : null,
    longitude: place ? 111.6681 : null,
  }
}

export function taskRow(post: Post, task: Task, caller: Caller): PublicAreaTask {
  // Callers pass a task they have checked to exist. re_update_time falls back from completion to
  // start to dispatch, so a task at status 4 still shows when it was sent, as accepting sets no
  // time.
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
    user_head_portrait: author.portrait ?? '',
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

export function postRow(post: Post, caller: Caller): SnapshotPost {
  // An anonymous author loses both name and portrait. The status is null for a mood, 1 for other
  // posts without a task, and the task's own otherwise. recordCdo has its fields in either case,
  // with null where there is no task.
  const { id, author, text, time, photos, projectId, kind, anonymous, task } = post
  // The defaults fill missing photos with null, so two photos leave only the_third_photo null.
  const [first = null, second = null, third = null] = photos
  return {
    id,
    user_id: author.id,
    user_nickname: anonymous ? '***' : author.name,
    publisher_name: anonymous ? '***' : author.name,
    user_front_head_portrait: (!anonymous && author.portrait) || '',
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

/**
 * The part that comments and answers at every level have in common; callers add to it or override
 * it after spreading.
 */
export const entryRow = (comment: Comment, caller: Caller) => ({
  id: comment.id,
  user_id: comment.author.id,
  headImg: comment.author.portrait ?? '',
  userName: comment.author.name,
  begin_time: comment.time,
  comment_content: comment.text,
  ...likesOf(comment, caller),
})

/**
 * Lists everything below a comment, each answer directly before its own answers, without the
 * comment itself. It ends because a comment can only answer one that already exists, so there are
 * no circles.
 */
export const withAnswers = (visitor: Visitor, comment: Comment): Comment[] =>
  answersTo(visitor, comment).flatMap((answer) => [answer, ...withAnswers(visitor, answer)])

/**
 * Comments with an odd id carry the portrait in user_head_portrait and null in headImg; even ones
 * keep headImg, since spreading the 0 adds nothing. The order matters: the override must follow
 * entryRow. replyTotal includes answers to answers.
 */
export const commentRow = (comment: Comment, caller: Caller): SnapshotComment => ({
  ...entryRow(comment, caller),
  ...(comment.id % 2 && { headImg: null, user_head_portrait: comment.author.portrait }),
  replyTotal: withAnswers(caller, comment).length,
  concernFlag: Number(follows(caller, comment.author)),
})
