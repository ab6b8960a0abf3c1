/*
 * Runs the community on shared lists in world.community: posts, comments, media, poll choices and
 * joined members. A post with pictures or a poll takes several requests: media and choices are
 * stored first and return ids, then the post names them and written() puts the pieces together.
 * Changes to a text go through postOf or commentOf and then own, so a missing record gives 404 and
 * someone else's gives 403. Feeds and comment threads slice these lists by two different rules of
 * paging.
 */
import type { Context } from 'hono';
import { Hono } from 'hono';
import { now } from './clock';

import type { Comment, Post } from './data/community';
import { storeFile, uploadedFile } from './main/files';
import { asText, type Row } from './query';
import { answer, fieldsOf, queryOf, refuse, text } from './reply';
import type { Sessions } from './sessions';
import type { Member } from './types';
import { newId, type World } from './world';

/** The mothers' community: one group with its posts, polls and comments. */
export function communityServer(world: World, sessions: Sessions) {
  const routes = new Hono();
  // The handlers share this one object and read its lists afresh, so a list may be replaced on it,
  // but a new world.community would go unseen.
  const { community } = world;

  // The names and picture are copied into the post or comment, so it keeps them as they were when
  // it was written.
  const authorOf = (member: Member) => ({
    member_id: member.member_id,
    first_name: member.first_name,
    last_name: member.last_name,
    image_url: member.imageLink ?? '/cdn/avatars/qvo-female.svg',
  });

  // Ids are compared as text, since they come from paths as strings and from forms as either kind.
  const postOf = (id: unknown): Post =>
    community.posts.find((post) => String(post.post_id) === String(id)) ??
    refuse(404, text('هذا المنشور غير موجود.', 'There is no such post.'));

  const commentOf = (id: unknown): Comment =>
    community.comments.find((comment) => String(comment.comment_id) === String(id)) ??
    refuse(404, text('هذا التعليق غير موجود.', 'There is no such comment.'));

  // Call this before the first change: it stops the request by refusing and returns nothing to
  // test.
  function own(c: Context, record: Post | Comment): void {
    if (record.member.member_id !== sessions.member(c).member_id) {
      refuse(403, text('يمكنك تعديل ما كتبته أنت فقط.', 'You can only change what you wrote yourself.'));
    }
  }

  /** Feeds count pages from 1, and 0 is the first page too. */
  function feed(c: Context, rows: Row[]): Response {
    const { skip, limit } = queryOf(c);
    const size = Number(limit) || 50;
    // With skip 3 and limit 20 the feed starts at (3 - 1) * 20 = 40. Missing, unreadable or
    // negative pages become page 1, and a missing or zero limit becomes 50.
    const start = (Math.max(1, Number(skip) || 1) - 1) * size;
    return answer(c, { data: rows.slice(start, start + size) });
  }

  const done = (c: Context) => answer(c, { success: true });

  routes.get('/groups/:id', (c) => {
    const member = sessions.guestOrMember(c);
    return answer(c, {
      data: {
        is_joined: member !== undefined && community.joined.has(member.member_id),
        member_count: 12_400 + community.joined.size,
        post_count: community.posts.length,
      },
    });
  });
  routes.post('/groups/:id/join', (c) => {
    community.joined.add(sessions.member(c).member_id);
    return done(c);
  });
  routes.post('/groups/:id/leave', (c) => {
    community.joined.delete(sessions.member(c).member_id);
    return done(c);
  });

  routes.get('/posts/group/:id', (c) => feed(c, community.posts));
  routes.get('/posts/saved', (c) =>
    feed(
      c,
      community.posts.filter((post) => post.isSaved),
    ),
  );

  routes.get('/activities', (c) => {
    const { member_id } = sessions.member(c);
    // Activities are not stored but derived from the member's posts, so a deleted post disappears
    // from here too.
    const written = community.posts.filter((post) => post.member.member_id === member_id);
    return feed(
      c,
      written.map((post) => ({
        type: 'POSTED',
        action_time: post.created_at,
        data: post,
        post_id: post.post_id,
      })),
    );
  });

  routes.get('/posts/:id', (c) => answer(c, { data: postOf(c.req.param('id')) }));

  // Gives the parts of a post that its author controls, for a new post and an edit alike. Media
  // come in the order of their upload, choices in the order of the ids sent. Unknown media are
  // dropped, while an unknown choice stays with an empty text. Each choice starts without votes,
  // also when an edit sends it again.
  async function written(c: Context) {
    const form = await fieldsOf(c);
    const mediaIds = ((form.media_ids as number[] | undefined) ?? []).map(Number);
    const choiceIds = ((form.choice_ids as number[] | undefined) ?? []).map(Number);
    return {
      caption: form.caption,
      post_type: form.post_type ?? 'post',
      media: community.media.filter((medium) => mediaIds.includes(medium.media_id)),
      choice: choiceIds.map((choice_id) => ({
        choice_id,
        text: community.choices.get(choice_id) ?? '',
        vote_count: 0,
        is_voted: false,
      })),
    };
  }

  routes.post('/posts', async (c) => {
    const member = sessions.member(c);
    const post: Post = {
      post_id: newId(world),
      member: authorOf(member),
      status: 'open',
      liked: false,
      isSaved: false,
      like_count: 0,
      comment_count: 0,
      created_at: new Date(now()).toISOString(),
      ...(await written(c)),
    };
    // New posts go to the front, so that the feed shows them on its first page.
    community.posts.unshift(post);
    return answer(c, { data: { result: post } });
  });

  routes.put('/posts/:id', async (c) => {
    const post = postOf(c.req.param('id'));
    own(c, post);
    // Object.assign keeps the same post with its id, author, likes and comment count, and replaces
    // what written() returns.
    return answer(c, { data: { result: Object.assign(post, await written(c)) } });
  });

  routes.delete('/posts/:id', (c) => {
    const post = postOf(c.req.param('id'));
    own(c, post);
    community.posts = community.posts.filter((one) => one !== post);
    return done(c);
  });

  // Each pass registers like, save and vote for one method: POST turns the flag on and DELETE
  // turns it off.
  for (const [method, liked] of [
    ['POST', true],
    ['DELETE', false],
  ] as const) {
    routes.on(method, '/posts/:id/like', (c) => {
      sessions.member(c);
      const post = postOf(c.req.param('id'));
      // The count moves only if the flag changes, so a repeated request leaves it alone. The
      // comparison must come before the next line, which makes both sides equal.
      if (post.liked !== liked) post.like_count += liked ? 1 : -1;
      post.liked = liked;
      return done(c);
    });

    routes.on(method, '/posts/:id/save', (c) => {
      sessions.member(c);
      postOf(c.req.param('id')).isSaved = liked;
      return done(c);
    });

    routes.on(method, '/posts/:id/vote', async (c) => {
      sessions.member(c);
      const { choice_id } = await fieldsOf(c);
      const choice = postOf(c.req.param('id')).choice.find(
        (one) => String(one.choice_id) === String(choice_id),
      );
      // The same rule as for likes keeps a repeated vote from counting twice. A choice that the
      // post lacks changes nothing and still reports success.
      if (choice && choice.is_voted !== liked) {
        choice.vote_count += liked ? 1 : -1;
        choice.is_voted = liked;
      }
      return done(c);
    });
  }

  routes.put('/posts/:id/close-poll', (c) => {
    const post = postOf(c.req.param('id'));
    own(c, post);
    post.status = 'closed';
    return done(c);
  });

  routes.post('/choices', async (c) => {
    const { choices } = await fieldsOf(c);
    // The ids return in the order of the texts, so the app can pass them on as choice_ids. The
    // text waits in the map until a post uses it.
    const ids = ((choices as string[] | undefined) ?? []).map((choice) => {
      const id = newId(world);
      community.choices.set(id, choice);
      return id;
    });
    return answer(c, { data: { result: ids } });
  });

  routes.post('/media/upload', async (c) => {
    sessions.member(c);
    const file = await uploadedFile(c, 'attachment');
    // The file is stored before the medium is listed, so a failed upload leaves no entry without a
    // file.
    const medium = { media_id: newId(world), media_type: file.type, media_url: await storeFile(world, file) };
    community.media.push(medium);
    return answer(c, { data: medium });
  });

  /** Comments skip rows, unlike the feeds. */
  const thread = (c: Context, rows: Comment[]) => {
    const { skip, limit } = queryOf(c);
    const start = Number(asText(skip)) || 0;
    // Here skip 20 with limit 10 gives rows 20 to 29, where a feed would take 20 for a page
    // number. The default is 10 rows.
    return answer(c, { data: rows.slice(start, start + (Number(asText(limit)) || 10)) });
  };

  routes.get('/comments/post/:id', (c) =>
    thread(
      c,
      community.comments.filter((one) => String(one.post_id) === c.req.param('id')),
    ),
  );
  routes.get('/comments/:id/replies', (c) =>
    thread(
      c,
      community.comments.filter((one) => String(one.parent_id) === c.req.param('id')),
    ),
  );

  routes.post('/comments', async (c) => {
    const member = sessions.member(c);
    // In this form comment_id names the comment being answered, not the new one.
    const { caption, post_id, comment_id: parent_id } = await fieldsOf(c);
    // A reply carries a parent_id and no post_id, which keeps it out of the post's own thread and
    // leaves it to the replies route.
    const comment = {
      comment_id: newId(world),
      caption,
      member: authorOf(member),
      created_at: new Date(now()).toISOString(),
      count: 0,
      ...(parent_id ? { parent_id: Number(parent_id) } : { post_id: Number(post_id) }),
    };
    // A reply raises its parent's count, any other comment that of the post. Both lookups refuse
    // an unknown id before the push, so no comment is stored without its target.
    if (parent_id) commentOf(parent_id).count = Number(commentOf(parent_id).count) + 1;
    else postOf(post_id).comment_count += 1;
    community.comments.push(comment);
    return answer(c, { data: { comment_id: comment.comment_id } }, 201);
  });

  routes.put('/comments/:id', async (c) => {
    const comment = commentOf(c.req.param('id'));
    own(c, comment);
    // The body is read after the ownership check, and the caption is the one field an edit can
    // change.
    comment.caption = (await fieldsOf(c)).caption;
    return answer(c, { data: comment });
  });

  routes.delete('/comments/:id', (c) => {
    const comment = commentOf(c.req.param('id'));
    own(c, comment);
    // The comment is left out by identity and the list replaced on community, where the next
    // request finds it.
    community.comments = community.comments.filter((one) => one !== comment);
    return done(c);
  });

  return routes;
}
