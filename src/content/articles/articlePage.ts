import { articleHtml } from '#/content/shared/articleHtml';
import { trackEvent } from '#/core/analytics';
import { getArticleInfo, getNewsInfo, getVideoInfo } from '#/core/endpoints';
import type { ContentItem } from '#/core/records/content';
import type { ApiResponse } from '#/core/service/serviceClient';
import { html2Plain } from '#/core/utils/html';
import { device } from '#/platform/device';
import { dayText } from '#/ui/text/dayText';
import { fullLink } from './contentRows';

const WORDS_A_MINUTE = 200;

export type ArticleParams = {
  /** "article", "news" or "video". `content_type` wins. */
  contentType?: string;
  content_type?: string;
  /** `id` wins. */
  contentId?: number | string;
  id?: number | string;
  /** Wins over the item's own picture. */
  image?: string | null;
  /** For the ad box. */
  categoryId?: number | string;
  /** For the analytics. */
  categoryName?: string;
  sub_category_name?: string;
  // What an opener knows of the item. The page shows what it has read itself.
  title?: string;
  dateAdded?: string | null;
  date_added?: string | null;
  viewsCount?: number;
  link?: string | null;
  url?: string | null;
  waitingRoomDesign?: boolean;
};

const KINDS = [
  {
    type: 'article',
    name: 'Article',
    read: getArticleInfo,
    expand: 'subCategory,articleTags,location,viewCount,location.city,location.country,location.specialty',
    tags: 'articleTags',
  },
  {
    type: 'news',
    name: 'News',
    read: getNewsInfo,
    expand: 'subCategory,newsTags,viewCount',
    tags: 'newsTags',
  },
  { type: 'video', name: 'Video', read: getVideoInfo, expand: 'subCategory,tags,location', tags: 'tags' },
] as const;

/** What the page was opened with. */
export function openedItem(params: ArticleParams) {
  return {
    id: params.id || params.contentId || '',
    type: params.content_type || params.contentType || '',
    image: params.image ?? '',
    categoryId: params.categoryId ?? '',
    categoryName: params.categoryName || params.sub_category_name || '',
  };
}

export type OpenedItem = ReturnType<typeof openedItem>;
export type ArticlePage = ReturnType<typeof pageOf>;

export async function fetchData(opened: OpenedItem): Promise<ApiResponse<ArticlePage>> {
  const kind = KINDS.find(({ type }) => type === opened.type);
  if (!kind) return { code: 404 };
  const { data, ...response } = await kind.read({ expand: kind.expand }, opened.id);
  return response.code === 200 && data ? { ...response, data: pageOf(data, kind, opened) } : response;
}

function pageOf(item: ContentItem, kind: (typeof KINDS)[number], opened: OpenedItem) {
  const body = withoutInnerBlocks(articleHtml(item));
  const { location } = item;
  return {
    body,
    paragraphsCount: body.match(/<p>|<ul>/g)?.length ?? 0,
    typeName: kind.name,
    title: item.title ?? '',
    categoryName: item.subCategory?.name,
    categoryId: Number(item.sub_category_id ?? item.subCategoryId) || undefined,
    link: fullLink(item.url),
    videoUrl: item.embed || item.url || '',
    image: fullLink(opened.image || item.imageUrl),
    tags: (item[kind.tags] ?? []).filter((tag) => tag.content_id && tag.tag_name),
    authorDate: dayText(item.date_added),
    date: item.dateAdded ?? item.date_added ?? '',
    viewCount: item.view_count,
    author: location?.name
      ? {
          name: location.name,
          id: location.location_id,
          specialty: location.specialty?.name ?? '',
          img: location.imageLink,
        }
      : undefined,
  };
}

/**
 * Banners follow paragraphs and bulleted lists, and must never land in a list or in a table's cell. In there, both
 * get tags that are drawn alike but not counted.
 */
function withoutInnerBlocks(html: string): string {
  const open: string[] = [];
  return html.replace(/<(\/?)(p|ul|ol|table)(?=[\s>])/gi, (written, slash: string, name: string) => {
    const tag = name.toLowerCase();
    if (tag === 'p') return open.length > 0 ? `<${slash}div` : written;
    if (slash) return `</${open.pop() ?? tag}`;
    open.push(tag === 'ul' && open.length > 0 ? 'ol' : tag);
    return `<${open.at(-1)}`;
  });
}

export function trackViewed(page: ArticlePage, { id }: OpenedItem): void {
  trackEvent('Content Type Viewed', {
    'Content Type Name': page.title,
    'Content Type ID': id,
    'Content Type': page.typeName,
    'Content Date': page.date,
    Platform: device.os,
    'Content Reading Time': Math.ceil(html2Plain(page.body).split(/\s/).length / WORDS_A_MINUTE),
    'Content Subcategory': page.categoryName,
    'Content View Count': page.viewCount,
  });
}

/** What is shared of an item, and what its ads are told of it. */
export const getShareLink = (page: ArticlePage, { type }: OpenedItem): string =>
  type === 'video' ? page.videoUrl : page.link;
