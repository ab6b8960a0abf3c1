/*
 * Searches the articles of a topic page by page and opens the pressed one on a screen of its own.
 * The topic and the keyword shape the request, while the category serves as a heading and as a
 * label on each row.
 */
import { getArticleSearch } from '#/core/endpoints/content';
import { pushScreen } from '#/core/navigation';
import type { ContentItem } from '#/core/records/content';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { ArticleRow } from '#/home/shared/ArticleRow';
import { pageAt } from '#/ui/lists/pageAt';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { Text } from '#/ui/text/Text';
import { listStyles } from './listStyles';

/**
 * Serves both to turn an offset into a page number and as the size asked for. The two must agree,
 * or pages would overlap or leave gaps.
 */
const PAGE_SIZE = 20;

type Params = { subCategoryId?: number | string; keyword?: string; category?: string };

/** The articles of a topic that are about a tag. */
export function QVSimilarArticles({ route }: ScreenProps<Params>) {
  // The topic falls back to an empty string, but a missing keyword stays undefined.
  const { subCategoryId = '', keyword, category } = route.params ?? {};

  // `article_id` is used only if `id` is null or undefined; an id of 0 would be kept. The date and
  // picture from the row go along as parameters.
  const open = ({ id, article_id, date_modified, image_url }: ContentItem) =>
    pushScreen('QVArticleDetailsVC', {
      contentType: 'article',
      contentId: id ?? article_id,
      dateAdded: date_modified,
      image: image_url,
    });

  return (
    <QVPaginatedList<ContentItem>
      fetchData={(offset) =>
        getArticleSearch({
          elastic: true,
          page: pageAt(offset, PAGE_SIZE),
          'per-page': PAGE_SIZE,
          sub_category_id: subCategoryId,
          q: keyword,
        })
      }
      renderItem={({ item, index }) => (
        <ArticleRow
          index={index}
          title={item.title}
          picture={item.image_url}
          category={category}
          hasArrow
          onPress={() => open(item)}
          style={listStyles.row}
        />
      )}
      ListHeaderComponent={category ? <Text style={listStyles.title}>{category}</Text> : null}
      emptyView={<QVNoResult title={t('noResultTitle')} />}
      style={listStyles.page}
      contentContainerStyle={listStyles.rows}
    />
  );
}
