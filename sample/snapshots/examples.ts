/*
 * Gives the clap pages the parameters to open with, as the caretaker sees them, taken from the
 * feed so that their ids exist.
 */
import { openWith, viewer } from '../examples.ts'
import { postRow } from './rows.ts'
import { feedIn } from './store.ts'

const caller = viewer('caretaker')
const { posts, comments } = feedIn(caller)
/**
 * The feed must hold a completed task.
 */
const done = posts.find(({ task }) => task?.status === 6)!
const [{ post }] = comments
const { user_id, publisher_name } = postRow(post, caller)

openWith({
  'pages/clap/detalistClap': { item: { user_id: caller.person.id } },
  'pages/clap/floowData': { item: postRow(post, caller) },
  'pages/clap/careComment': { questionId: post.id, replyId: comments[0].id },
  'pages/clap/floow': { item: { user_id, publisher_name } },
  'pages/clap/addclpa': { id: done.id },
})
