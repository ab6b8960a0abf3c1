/*
 * Handles a single post from writing to deletion, and the likes, saves and votes that members
 * leave on it. Content passes through `written`, which checks it whole before a post is made or
 * changed. Media and poll options must already be in the pools of `community`, since a post names
 * them by id. What members do is kept in maps by member id, so repeating a deed adds nothing to a
 * count.
 */
import { type Context, Hono } from 'hono';

import { answer, fieldsOf, refuse, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import { newId, type World } from '../world';
import { done, groupMember, mustBeAuthor, thisMoment } from './access';
import { authorOf, newPost, type Post, postOf, postRecord } from './records';

/** One post: reading, writing and deleting it, and what members do with it. */
export function postRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();
  const { community } = world;

  const named = (c: Context): Post => postOf(community, c.req.param('id'));
  const writer = (c: Context) => groupMember(c, sessions, community);

  // Changing, deleting and closing a poll ask for authorship only, so an author who has left the
  // group can still do them.
  function own(c: Context): Post {
    const post = named(c);
    mustBeAuthor(sessions.member(c), post);
    return post;
  }

  // What the form leaves out comes back empty, not unchanged: an edit that sends only a caption
  // also takes away the pictures and options.
  async function written(c: Context): Promise<Pick<Post, 'caption' | 'media' | 'choices'>> {
    const form = await fieldsOf(c);
    const caption = typeof form.caption === 'string' ? form.caption : '';
    const media = pick(community.media, 'media_id', form.media_ids);
    const choices = pick(community.choices, 'choice_id', form.choice_ids);
    if (!caption.trim() && media.length === 0) {
      refuseFields({ caption: text('اكتبي شيئاً أو أضيفي صورة.', 'Write something, or add a picture.') });
    }
    // The count of options is checked only when the form calls itself a poll.
    if (form.post_type === 'poll' && (choices.length < 2 || choices.length > 4)) {
      refuseFields({ choice_ids: text('للاستطلاع من خيارين إلى أربعة.', 'A poll has two to four options.') });
    }
    return { caption, media, choices };
  }

  routes.get('/:id', (c) => answer(c, { data: postRecord(community, named(c), sessions.guestOrMember(c)) }));

  routes.post('/', async (c) => {
    const member = writer(c);
    const content = await written(c);
    const post = newPost({
      post_id: newId(world),
      member: authorOf(member),
      created_at: thisMoment(),
      ...content,
    });
    community.posts.unshift(post);
    return answer(c, { data: { result: postRecord(community, post, member) } });
  });

  routes.put('/:id', async (c) => {
    const post = own(c);
    const content = await written(c);
    // With other options than it had, an ended poll begins anew.
    if (content.choices.some((choice) => !post.choices.includes(choice))) post.status = 'open';
    // The same object stays in the list and keeps its likes, saves and votes. A vote for an option
    // that is gone stays in the map, but `postRecord` counts it nowhere.
    Object.assign(post, content);
    return answer(c, { data: { result: postRecord(community, post, sessions.member(c)) } });
  });

  routes.delete('/:id', (c) => {
    const post = own(c);
    community.posts = community.posts.filter((one) => one !== post);
    // Comments refer to their post by id alone, so they have to be removed along with it.
    community.comments = community.comments.filter((one) => one.post_id !== post.post_id);
    return done(c);
  });

  // Makes `/:id/like` and `/:id/save`, where POST sets the mark and DELETE takes it away. A second
  // POST only renews its time.
  for (const [deed, marks] of [
    ['like', 'likes'],
    ['save', 'saves'],
  ] as const) {
    routes.on(['POST', 'DELETE'], `/:id/${deed}`, (c) => {
      const { member_id } = writer(c);
      if (c.req.method === 'POST') named(c)[marks].set(member_id, thisMoment());
      else named(c)[marks].delete(member_id);
      return done(c);
    });
  }

  routes.on(['POST', 'DELETE'], '/:id/vote', async (c) => {
    const { member_id } = writer(c);
    const post = named(c);
    // Searches this post's own options, not the whole pool, so an option of another poll is
    // refused. DELETE needs a valid `choice_id` too.
    const [choice] = pick(post.choices, 'choice_id', [(await fieldsOf(c)).choice_id]);
    if (!choice || post.status === 'closed') refuse(422, text('انتهى هذا التصويت.', 'This poll has ended.'));
    // One vote for each member: whoever votes for 31 and then for 32 counts for 32 alone.
    if (c.req.method === 'DELETE') post.votes.delete(member_id);
    else post.votes.set(member_id, choice.choice_id);
    return done(c);
  });

  routes.put('/:id/close-poll', (c) => {
    own(c).status = 'closed';
    return done(c);
  });

  return routes;
}

/** The records that these ids name, in their order. An id that names none is refused. */
function pick<Kind>(records: Kind[], field: keyof Kind & string, ids: unknown): Kind[] {
  // Anything but an array counts as no ids. `Number` lets the text '31' find the record 31.
  return (Array.isArray(ids) ? ids : []).map(
    (id) =>
      records.find((record) => record[field] === Number(id)) ??
      refuseFields({ [field]: text('هذا العنصر غير موجود.', 'There is no such item.') }),
  );
}
