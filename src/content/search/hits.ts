/*
 * Translates raw search hits into what the screens need: a type, the texts and picture of a row,
 * and the route to open. The index name decides the type, and the other functions build on that
 * type. The functions keep no state, so the same hit and list kind give the same result.
 */
import type { SearchHit } from '#/core/records/search';
import type { TargetRoute } from '#/core/routes';
import { type HitType, hitTypes, searchIndexName } from './searchTypes';

/** A hit of an unknown index counts as a video. */
export function hitType({ _index }: SearchHit): HitType {
  return hitTypes.find((type) => searchIndexName[type] === _index) ?? 'video';
}

/**
 * Drugs alone can be left out; hits of other types pass whatever they lack.
 */
export const isDrawn = (hit: SearchHit): boolean => hitType(hit) !== 'drug' || Boolean(hit.drug);

type Field = 'title' | 'name_ar' | 'body' | 'body_brief' | 'body_clean' | `description_ar${'' | '_clean'}`;

/**
 * Locations are excluded because `hitContent` returns theirs earlier, with the specialty as body.
 */
const TEXTS: Record<Exclude<HitType, 'location'>, { title: Field; body: Field }> = {
  article: { title: 'title', body: 'body_brief' },
  lab: { title: 'name_ar', body: 'description_ar_clean' },
  drug: { title: 'name_ar', body: 'description_ar_clean' },
  news: { title: 'name_ar', body: 'description_ar' },
  term: { title: 'name_ar', body: 'description_ar_clean' },
  question: { title: 'title', body: 'body' },
  video: { title: 'title', body: 'body_clean' },
};

export type HitContent = { title: string; body: string; picture?: string | null };

/** What a hit's row shows, in the list of all types or in that of its own. */
export function hitContent(hit: SearchHit, isAll: boolean): HitContent {
  const type = hitType(hit);
  // Labs and questions get no picture even if the hit carries one.
  const picture = type === 'lab' || type === 'question' ? undefined : hit.image_url;
  if (type === 'location') return { title: hit.name_ar ?? '', body: hit.specialty?.name_ar ?? '', picture };
  const { title, body } = TEXTS[type];
  // `||` below makes an empty cleaned description fall through too: a term with only
  // `description_ar` shows it in its own list and stays blank among all types.
  const otherBody = type === 'term' && !isAll ? hit.description_ar : '';
  return { title: hit[title] ?? '', body: hit[body] || otherBody || '', picture };
}

export function hitTarget(hit: SearchHit, isAll: boolean): TargetRoute {
  // A missing `id` or `question_id` becomes an empty string, but `article_id` has no default and
  // may reach the route undefined.
  const { id = '', article_id, question_id = '' } = hit;
  const type = hitType(hit);
  switch (type) {
    case 'lab':
      return { name: 'QVLabDetailsVC', params: { labId: id } };
    case 'drug':
      // The hit may be a brand, whose own id is that of another drug.
      return { name: 'QVDrugDetailsVC', params: { drugId: hit.drug?.id ?? id } };
    case 'term':
      return { name: 'QVTermDetailsVC', params: { termId: id } };
    case 'location':
      return { name: 'QVDaleelDetails', params: { locationId: id } };
    case 'question':
      return { name: 'QVNewQuestionDetails', params: { questionId: question_id } };
    default: {
      // News is the special case: with `id` 1 and `article_id` 2 it opens 2 from the list of all
      // types and 1 from its own. Articles use `article_id` in both, videos `id`.
      const contentId = type === 'article' || (type === 'news' && isAll) ? article_id : id;
      return { name: 'QVArticleDetailsVC', params: { contentId, contentType: type } };
    }
  }
}
