import { getArticleSearch, getArticles, getNewsSearch, getVideosSearch } from '#/core/endpoints';
import { fullImageLink, isWebAddress } from '#/core/links/addresses';
import type { ContentItem, ContentKind } from '#/core/records/content';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { html2Plain } from '#/core/utils/html';

const PAGE_SIZE = 20;
export const SHORTEST_SEARCH = 3;

export type TopicId = number | string;

/** What a card reads. */
export type ContentRow = ContentItem & { news_article_id?: number; video_id?: number; viewsCount?: number };

/** The topics that a list is limited to. The pregnancy edition has its own, whatever the opener names. */
export function topicFilter(named: TopicId | TopicId[] | null | undefined): TopicId[] {
  if (isPregnancyApp()) return Constants.pregnancySubCategory;
  return [...new Set([named ?? []].flat())];
}

/** The page that follows `held` rows. A search, and the list of videos, have one short page. */
export function fetchContent(kind: ContentKind, text: string, topics: TopicId[], held: number) {
  const onlyPage = { elastic: true, page: 1, 'per-page': 10 };
  if (text.length >= SHORTEST_SEARCH) {
    const search = { article: getArticleSearch, news: getNewsSearch, video: getVideosSearch }[kind];
    return search({ q: text, ...onlyPage });
  }
  const sort = '-date_added';
  if (kind === 'video') return getVideosSearch({ ...onlyPage, filter: { sub_category_ids: topics }, sort });
  const page = { sort, page: Math.floor(held / PAGE_SIZE) + 1, 'filter[sub_category_id][in]': topics };
  return kind === 'news'
    ? getNewsSearch({ elastic: true, ...page })
    : getArticles({ expand: 'articleTags, viewCount, subCategory', ...page });
}

/** Only the list of articles comes in the shape that the cards read. */
export function rowOf(kind: ContentKind, text: string, item: ContentItem): ContentRow {
  if (kind === 'article' && text.length < SHORTEST_SEARCH) return item;
  const { subCategory, sub_category } = item;
  const common = {
    date_added: item.date_added,
    subCategory: {
      name: subCategory?.name_ar || subCategory?.name || sub_category?.sub_category_name,
      sub_category_id: subCategory?.id ?? subCategory?.sub_category_id ?? sub_category?.sub_category_id,
    },
  };
  if (kind === 'article') {
    return {
      ...common,
      article_id: item.id ?? item.article_id,
      title: html2Plain(item.title),
      imageUrl: fullLink(item.image_url),
      url: fullLink(item.url),
    };
  }
  return {
    ...common,
    ...(kind === 'news' ? { news_article_id: item.id } : { video_id: item.id, viewsCount: item.views }),
    title: item.name_ar,
    imageUrl: item.image_url || fullLink(item.image),
    url: item.url || fullLink(item.link),
  };
}

/** No path is no address, rather than that of the web site's home. */
export function fullLink(path?: string | null): string {
  if (!path) return '';
  return isWebAddress(path) ? path : fullImageLink(path);
}
