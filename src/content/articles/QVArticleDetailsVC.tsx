import { pending } from '#/core/pending';
import type { ScreenProps } from '#/core/routes';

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

export function QVArticleDetailsVC(_props: ScreenProps<ArticleParams>) {
  pending('QVArticleDetailsVC');
  return null;
}
