/*
 * Serves the published content. One table maps each path to its rows, and a loop gives each path a
 * list, a search and a single page; list and search both run through `found`. The topic list is
 * the one route that asks for the session, to mark the topics that the caller follows.
 */
import type { Context } from 'hono';
import { Hono } from 'hono';

import { articles, news, videos } from '../data/content';
import { labs } from '../data/labs';
import { subCategories } from '../data/subCategories';
import { advices } from '../data/tools';
import { asText, normalised, type Row } from '../query';
import { answer, listed, queryOf, refuse, text } from '../reply';
import type { Sessions } from '../sessions';
import { calculators, quizzes } from '../tools/catalogue';

/** Everything that is published for all, by its path: PATH lists it, PATH/search finds in it, PATH/ID reads one. */
const library: Record<string, Row[]> = {
  articles,
  news,
  videos,
  labs,
  advices,
  'medical-calculators': calculators,
  quizzes,
};

/** Conditions that some lists take as plain fields of the query, outside `filter`. */
const plainConditions = ['sub_category_id', 'is_tracker'];

/**
 * Joins whichever names a row has into one string to search in. Going through JSON also covers
 * names that are objects rather than strings.
 */
const namesOf = ({ title, name, name_ar, name_en, question_body }: Row): string =>
  normalised(JSON.stringify([title, name, name_ar, name_en, question_body]));

/**
 * A row must pass all the conditions: words, letter, `skip_id` and the plain ones. `skip_id`
 * leaves out a single row and is compared as text.
 */
function found(c: Context, rows: Row[]): Row[] {
  const query = queryOf(c);
  const words = normalised(query.q ?? query.keyword);
  const letter = asText(query.letter) || asText(query.filter_letter);
  return rows.filter(
    (row) =>
      namesOf(row).includes(words) &&
      (!letter ||
        normalised(row.name_ar).startsWith(normalised(letter)) ||
        normalised(row.name_en).startsWith(letter)) &&
      String(row.id) !== query.skip_id &&
      plainConditions.every((name) => {
        // A condition counts only if the query gives it and the row has the field. One value or
        // several become a list and are compared as text: `sub_category_id` 39 leaves the first
        // three advices.
        const wanted = query[name];
        if (!wanted || row[name] === undefined) return true;
        return (typeof wanted === 'object' ? Object.values(wanted) : [wanted]).includes(String(row[name]));
      }),
  );
}

export function contentRoutes(sessions: Sessions) {
  const routes = new Hono();

  routes.get('/sub-category', (c) => {
    const followed = sessions.guestOrMember(c)?.interests ?? [];
    return listed(
      c,
      subCategories.map((topic) => ({ ...topic, isMemberInterested: followed.includes(topic.id) })),
    );
  });

  routes.get('/sub-categories/recommended', (c) =>
    answer(c, { questions_sub_category: 39, articles_sub_category: 9 }),
  );

  /** What a page of the web site is about, told by its address. */
  routes.get('/content-urls/parse', (c) => {
    // Decoded before matching, so that an address in percent-encoding meets the Arabic words of
    // the pattern.
    const link = decodeURIComponent(asText(queryOf(c).link));
    // An address with `calculators/7` gives the kind `medical_calculator` and the id 7. Both drug
    // paths fall back to `drug` and differ in `drug_type`. Without a match the defaults apply, and
    // the empty id leads to the 404.
    const [, kind = '', id = ''] = /(مصطلحات-طبية|ادوية-تجارية|ادوية|calculators)\/(\d+)/.exec(link) ?? [];
    const kinds: Record<string, string> = { 'مصطلحات-طبية': 'term', calculators: 'medical_calculator' };
    if (!id) refuse(404, text('لا محتوى لهذا الرابط.', 'There is no content for this link.'));
    return answer(c, {
      parsed_url: {
        content_type: kinds[kind] ?? 'drug',
        content_id: Number(id),
        extra: { drug_type: kind === 'ادوية-تجارية' ? 'commercial' : 'drug' },
      },
    });
  });

  for (const [path, rows] of Object.entries(library)) {
    routes.get(`/${path}`, (c) => listed(c, found(c, rows)));
    // Registered before `/:id`, so that `search` is not looked up as an id.
    routes.get(`/${path}/search`, (c) => listed(c, found(c, rows)));
    routes.get(`/${path}/:id`, (c) => {
      const row = rows.find((one) => String(one.id) === c.req.param('id'));
      return row ? answer(c, row) : refuse(404, text('لم نجد هذه الصفحة.', 'We could not find this page.'));
    });
  }

  return routes;
}
