/*
 * Serves the encyclopedia's terms, drugs, commercial drugs, labs and panels. Plain lists go
 * through `byLetter`, searches through `matching`, and single pages through `pageOf`, which adds
 * the long texts. Routes are registered in loops, so a new entry in `lists` gets a list, a search
 * and a page at once.
 */
import { type Context, Hono } from 'hono';

import { commercialDrugs, drugs } from '../data/drugs';
import { labs, panels } from '../data/labs';
import { terms } from '../data/terms';
import { asText, meets, normalised, type Row, sorted } from '../query';
import { answer, asJson, expanded, listed, paged, queryOf, refuse, text } from '../reply';
import { longPages } from './longPages';

const EXPANSIONS = ['contentTexts', 'subCategory', 'manufacturingCompany', 'drug', 'labSpecimen', 'labUnit'];

/** The encyclopedia is written in Arabic alone, whatever the language of the app. */
const inArabic = (row: Row): Row => JSON.parse(asJson(row, 'ar', ''));

/**
 * Later spreads win: a long page overrides fields of its row, and an id without one adds nothing.
 * A row that carries a `drug` has it treated the same way by recursion, and that result comes last
 * to replace the plain copy.
 */
function pageOf(row: Row): Row {
  const drug = row.drug ? { drug: pageOf(row.drug as Row) } : {};
  return { ...inArabic(row), ...longPages[Number(row.id)], ...drug };
}

/** As in a dictionary, the article does not count. */
const filedAs = (name: unknown): string => normalised(String(name).replace(/^ال/, ''));

/**
 * A Latin letter files the rows by `name_en`, anything else by `name_ar`. Sorting and filtering
 * share one key without the article, so السكري is found under س.
 */
function byLetter(c: Context, rows: Row[]): Row[] {
  const query = queryOf(c);
  const letter = normalised(query.letter ?? query.filter_letter);
  const field = /[a-z]/.test(letter) ? 'name_en' : 'name_ar';
  const filed = rows.map((row) => ({ ...inArabic(row), filed_as: filedAs(row[field]) }));
  return sorted(filed, 'filed_as').filter(({ filed_as }) => filed_as.startsWith(letter));
}

function matching(c: Context, rows: Row[]): Row[] {
  const { q, elastic, term_type_id, sub_category_id } = queryOf(c);
  const words = asText(q).trim();
  const conditions = { ...(term_type_id && { term_type_id }), ...(sub_category_id && { sub_category_id }) };
  // The replacement is a function so that a `$` in the words is taken literally. Only the first
  // exact occurrence is marked.
  const marked = (name: unknown) =>
    elastic && words ? String(name).replace(words, () => `<em>${words}</em>`) : name;
  return rows
    .filter(
      (row) =>
        normalised(`${row.name_ar} ${row.name_en}`).includes(normalised(words)) && meets(row, conditions),
    )
    .map((row) => ({ ...row, name_ar: marked(row.name_ar), name_en: marked(row.name_en) }));
}

export function encyclopediaRoutes() {
  const routes = new Hono();
  const lists = { terms, drugs, 'drug-commercials': commercialDrugs };

  for (const [path, rows] of Object.entries(lists))
    routes.get(`/${path}`, (c) => listed(c, byLetter(c, rows)));
  routes.get('/panels', (c) =>
    listed(
      c,
      panels.map((panel) => expanded(c, panel, ['labs'])),
    ),
  );

  for (const [path, rows] of Object.entries({ ...lists, labs })) {
    // Stands before `/:id`, which would otherwise take `search` for an id.
    routes.get(`/${path}/search`, (c) => paged(c, matching(c, rows)));
    routes.get(`/${path}/:id`, (c) => {
      const row = rows.find(({ id }) => String(id) === c.req.param('id'));
      if (!row) refuse(404, text('لم نجد هذه الصفحة.', 'We could not find this page.'));
      return answer(c, expanded(c, pageOf(row), EXPANSIONS));
    });
  }
  return routes;
}
