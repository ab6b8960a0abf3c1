/*
 * Reads, writes, changes and deletes comments in the one `community` that all requests share. Each
 * route first finds its comment or post, which ends in a 404 if there is none, and a change then
 * needs its author. Replies lie in the same list as the comments they answer and differ only by
 * `replyTo`.
 */
import { type Context, Hono } from 'hono';

import { answer, fieldsOf, queryOf, refuse, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import { newId, type World } from '../world';
import { done, groupMember, mustBeAuthor, thisMoment } from './access';
import { authorOf, type Comment, commentRecord, commentsOf, postOf, repliesTo } from './records';

export function commentRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();
  const { community } = world;

  const commentOf = (id: unknown): Comment =>
    community.comments.find((comment) => comment.comment_id === Number(id)) ??
    refuse(404, text('هذا التعليق غير موجود.', 'There is no such comment.'));

  /** Unlike the feeds, comments skip rows. */
  function thread(c: Context, comments: Comment[]): Response {
    // `skip` counts rows here: skip=10 and limit=5 give rows 10 to 14. A missing, zero or
    // unreadable limit becomes 10.
    const { skip, limit } = queryOf(c);
    const start = Number(skip) || 0;
    const page = comments.slice(start, start + (Number(limit) || 10));
    return answer(c, { data: page.map((comment) => commentRecord(community, comment)) });
  }

  routes.get('/post/:id', (c) => thread(c, commentsOf(community, postOf(community, c.req.param('id')))));
  routes.get('/:id/replies', (c) => thread(c, repliesTo(community, commentOf(c.req.param('id')))));

  routes.post('/', async (c) => {
    const member = groupMember(c, sessions, community);
    const form = await fieldsOf(c);
    // A reply takes its post from the comment it answers, so `post_id` in the form counts only
    // without a `comment_id`.
    const parent = form.comment_id === undefined ? undefined : commentOf(form.comment_id);
    const comment: Comment = {
      comment_id: newId(world),
      post_id: parent?.post_id ?? postOf(community, form.post_id).post_id,
      replyTo: parent?.comment_id,
      member: authorOf(member),
      caption: wordsOf(form.caption),
      created_at: thisMoment(),
    };
    // Put in front, because `thread` pages through the list as it stands and does not sort.
    community.comments.unshift(comment);
    return answer(c, { data: { comment_id: comment.comment_id } }, 201);
  });

  routes.put('/:id', async (c) => {
    const comment = commentOf(c.req.param('id'));
    mustBeAuthor(sessions.member(c), comment);
    // `wordsOf` refuses a blank caption before the assignment, so the old words stay.
    comment.caption = wordsOf((await fieldsOf(c)).caption);
    return answer(c, { data: commentRecord(community, comment) });
  });

  routes.delete('/:id', (c) => {
    const comment = commentOf(c.req.param('id'));
    mustBeAuthor(sessions.member(c), comment, postOf(community, comment.post_id));
    // The list is replaced, not changed in place: read `community.comments` anew instead of
    // holding on to an earlier array.
    community.comments = community.comments.filter(
      (one) => one !== comment && one.replyTo !== comment.comment_id,
    );
    return done(c);
  });

  return routes;
}

function wordsOf(caption: unknown): string {
  if (typeof caption === 'string' && caption.trim()) return caption;
  return refuseFields({ caption: text('اكتبي تعليقك أولاً.', 'Write your comment first.') });
}
