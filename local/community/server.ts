/*
 * Puts the whole community together: the group, its feeds, a member's activities, and the options
 * and media from which posts are made. Options and media come first: they are stored in a pool,
 * their ids go back to the app, and a later post names them. Lists are filtered first and then cut
 * by `pageOf`, so pages count only matching rows. Guests may read the group and its feed, while
 * saved posts, activities and reports need a member.
 */
import { type Context, Hono } from 'hono';

import { storeFile, uploadedFile } from '../main/files';
import { answer, fieldsOf, queryOf, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import { newId, type World } from '../world';
import { done, groupMember } from './access';
import { commentRoutes } from './comments';
import { postRoutes } from './posts';
import { activitiesOf, type Post, postRecord } from './records';

/**
 * Added to those who joined here: with one member in `joined`, the group shows 12,401.
 */
const OTHER_MEMBERS = 12_400;
const LONGEST_OPTION = 180;

/** The mothers' community: one group with its posts, polls and comments. */
export function communityServer(world: World, sessions: Sessions) {
  const routes = new Hono();
  const { community } = world;

  function feed(c: Context, posts: Post[]): Response {
    const reader = sessions.guestOrMember(c);
    return answer(c, { data: pageOf(c, posts).map((post) => postRecord(community, post, reader)) });
  }

  // There is one group, so the id in the path is not read.
  routes.get('/groups/:id', (c) =>
    answer(c, {
      data: {
        is_joined: community.joined.has(sessions.guestOrMember(c)?.member_id ?? 0),
        member_count: OTHER_MEMBERS + community.joined.size,
        post_count: community.posts.length,
      },
    }),
  );
  routes.post('/groups/:id/join', (c) => {
    community.joined.add(sessions.member(c).member_id);
    return done(c);
  });
  routes.post('/groups/:id/leave', (c) => {
    // Her posts, comments and votes stay; only further writing is closed to her.
    community.joined.delete(sessions.member(c).member_id);
    return done(c);
  });

  routes.get('/posts/group/:id', (c) => feed(c, community.posts));
  // Must stand before the post routes below, whose `/:id` would take 'saved' for an id. The order
  // is that of the posts, not of the saving.
  routes.get('/posts/saved', (c) => {
    const { member_id } = sessions.member(c);
    return feed(
      c,
      community.posts.filter((post) => post.saves.has(member_id)),
    );
  });

  routes.get('/activities', (c) => {
    const { filters } = queryOf(c);
    const wanted = typeof filters === 'object' ? filters.type : undefined;
    // The filter may hold one kind or a collection of them, and both become a list. Without a
    // filter everything is kept.
    const kinds = typeof wanted === 'object' ? Object.values(wanted) : [wanted];
    const found = activitiesOf(community, sessions.member(c)).filter(
      ({ kind }) => !wanted || kinds.includes(kind),
    );
    // `kind` serves only the filter and is taken out of the answer.
    return answer(c, { data: pageOf(c, found).map(({ kind: _, ...activity }) => activity) });
  });

  routes.post('/choices', async (c) => {
    groupMember(c, sessions, community);
    const { choices } = await fieldsOf(c);
    const isOption = (one: unknown) => typeof one === 'string' && one.trim() && one.length <= LONGEST_OPTION;
    // All options are checked before one is made, so a refused request leaves nothing in the pool.
    if (!Array.isArray(choices) || !choices.every(isOption)) {
      refuseFields({ choices: text('اكتبي نصاً لكل خيار.', 'Every option needs a text.') });
    }
    // `otherVotes` starts at 0, so a new option counts only the votes of members here.
    const made = choices.map((words: string) => ({ choice_id: newId(world), text: words, otherVotes: 0 }));
    community.choices.push(...made);
    return answer(c, { data: { result: made.map(({ choice_id }) => choice_id) } });
  });

  routes.post('/media/upload', async (c) => {
    groupMember(c, sessions, community);
    const file = await uploadedFile(c, 'attachment');
    // Checked before `storeFile`, so that a file of another type is not stored.
    if (!/^(image|video)\//.test(file.type)) {
      refuseFields({
        attachment: text('يمكنك إضافة الصور ومقاطع الفيديو فقط.', 'Only pictures and videos can be added.'),
      });
    }
    const medium = { media_id: newId(world), media_type: file.type, media_url: await storeFile(world, file) };
    community.media.push(medium);
    return answer(c, { data: medium });
  });

  routes.route('/posts', postRoutes(world, sessions));
  routes.route('/comments', commentRoutes(world, sessions));
  return routes;
}

/** Reports about the community go to the main server. */
export function communityReportRoutes(world: World, sessions: Sessions) {
  return new Hono().post('/pregnancies/pis-report-issue', async (c) => {
    // Reporting needs a signed-in member, but not one who belongs to the group.
    const { member_id } = sessions.member(c);
    const { body } = await fieldsOf(c);
    if (typeof body !== 'string' || !body.trim()) {
      refuseFields({ body: text('اكتبي تفاصيل المشكلة.', 'Describe the problem.') });
    }
    world.community.reports.push({ member_id, body });
    return done(c);
  });
}

/** Feeds count pages from 1, and 0 is the first page too. */
function pageOf<Row>(c: Context, rows: Row[]): Row[] {
  const { skip, limit } = queryOf(c);
  const size = Number(limit) || 50;
  // `skip` is a page number here: skip=3 and limit=20 start at row (3 - 1) * 20 = 40. A page past
  // the end is empty.
  const start = (Math.max(1, Number(skip) || 1) - 1) * size;
  return rows.slice(start, start + size);
}
