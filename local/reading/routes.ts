/*
 * Serves the articles, news and videos, which are only read, and the blog, whose views and thanks
 * are changed in `world`. The three kinds share `search` and one pair of routes; blog posts pass
 * through `sent`, which turns the list of likers into a yes or no for whoever asks.
 */
import { type Context, Hono } from 'hono';

import { articles, news, videos } from '../data/content';
import { asText, meets, normalised, type Row, sorted } from '../query';
import { answer, expanded, listed, paged, queryOf, refuse, text } from '../reply';
import type { Sessions } from '../sessions';
import type { World } from '../world';

/**
 * These fields are left out of a single record unless the query's `expand` names them.
 */
const EXPANSIONS = ['subCategory', 'articleTags', 'newsTags', 'tags', 'location', 'viewCount'];
const FOUND_FIELDS = ['id', 'image_url', 'url', 'date_added', 'subCategory'];

/**
 * A field that the row lacks becomes undefined and so vanishes from the JSON.
 */
const only = (row: Row, fields: string[]): Row => Object.fromEntries(fields.map((name) => [name, row[name]]));

/** What is written about diabetes, topic 39, also stands under the diabetes programme's topic, 2. */
const underAllTopics = (row: Row): Row =>
  row.sub_category_id === 39 ? { ...row, sub_category_id: [39, 2] } : row;

/** Those with all the words of the text. For a long text, or within a topic, whatever comes nearest. */
function search(c: Context, rows: Row[]): Row[] {
  const { q, filter, sort, skip_id, sub_category_id } = queryOf(c);
  const words = normalised(q).match(/[\p{L}\p{N}]+/gu) ?? [];
  // Counts how many of the words occur, also as part of a longer word.
  const matches = (row: Row) => {
    const said = normalised(JSON.stringify([row.name_ar, row.name_en, row.bodyBrief, row.articleTags]));
    return words.filter((word) => said.includes(word)).length;
  };
  // Two words must both occur, of five words one is enough, and within a topic none has to. A text
  // without words gives 0 and so keeps everything.
  const fewest = sub_category_id ? 0 : words.length > 3 ? 1 : words.length;
  const wanted = rows.filter(
    (row) =>
      meets(underAllTopics(row), filter) &&
      (!sub_category_id || meets(underAllTopics(row), { sub_category_id })) &&
      String(row.id) !== skip_id &&
      matches(row) >= fewest,
  );
  // Sorting is stable, so the order asked for still holds among rows with equally many matches.
  return sorted(wanted, asText(sort)).sort((a, b) => matches(b) - matches(a));
}

/** Articles, news, videos and the doctors' blog. */
export function readingRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();
  // `refuse` throws, which is why this can stand after `??` as if it gave a row.
  const missing = () => refuse(404, text('لم نجد هذه الصفحة.', 'We could not find this page.'));

  const published: [path: string, rows: Row[], foundFields: string[]][] = [
    ['articles', articles, ['article_id', 'title', 'date_modified']],
    ['news', news, ['name_ar', 'link']],
    ['videos', videos, ['name_ar', 'link', 'views']],
  ];
  routes.get('/articles', (c) => paged(c, search(c, articles)));
  for (const [path, rows, fields] of published) {
    // Has to come before the `:id` route, which would otherwise take `search` for an id.
    routes.get(`/${path}/search`, (c) =>
      paged(
        c,
        search(c, rows).map((row) => only(row, [...FOUND_FIELDS, ...fields])),
      ),
    );
    routes.get(`/${path}/:id`, (c) => {
      const row = rows.find(({ id }) => String(id) === c.req.param('id'));
      return answer(c, expanded(c, row ?? missing(), EXPANSIONS));
    });
  }

  const postOf = (c: Context) =>
    world.blogs.find((post) => String(post.qvo_blog_id) === c.req.param('id')) ?? missing();
  // Without a session the id is undefined, which equals no liker, so `is_liked` is false.
  const sent = (c: Context, { likedBy, ...post }: World['blogs'][number]) => ({
    ...post,
    is_liked: likedBy.some((id) => id === sessions.guestOrMember(c)?.member_id),
  });

  routes.get('/blogs', (c) =>
    listed(
      c,
      world.blogs.map((post) => sent(c, post)),
    ),
  );

  // Reading counts as a view, and the reply already includes it.
  routes.get('/blogs/:id', (c) => {
    const post = postOf(c);
    post.view_count += 1;
    return answer(c, sent(c, post));
  });

  routes.post('/blogs/thanks/:id', (c) => {
    const { member_id } = sessions.member(c);
    const post = postOf(c);
    // `refuse` throws, so a second thanks from the same member changes neither the list nor the
    // count.
    if (post.likedBy.includes(member_id))
      refuse(
        422,
        text('سبق أن شكرت الطبيب على هذه المدونة.', 'You have already thanked the doctor for this post.'),
      );
    post.likedBy.push(member_id);
    post.likes_count += 1;
    return answer(c, { success: true });
  });

  return routes;
}
