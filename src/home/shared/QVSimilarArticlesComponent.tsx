/*
 * Fetches a short list of articles and draws them as rows that open the article's page. A
 * pregnancy week with a tag selects the articles by that tag; otherwise a search runs with the
 * caller's parameters. The same tag is the key that makes the request run again. The waiting room
 * design asks for fewer rows, adds dates and drops both the arrows and the ad.
 */
import { Fragment, useDeferredValue } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { trackEvent } from '#/core/analytics';
import { getArticleSearch, getArticles } from '#/core/endpoints/content';
import { pushScreen } from '#/core/navigation';
import type { ContentItem } from '#/core/records/content';
import { isPregnancyApp } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { formatDate } from '#/core/time/dates';
import { QVQelvoraMPU } from '#/ui/ads/QVQelvoraMPU';
import { useReply } from '#/ui/hooks/useReply';
import { ArticleRow } from './ArticleRow';
import { SectionTitle } from './SectionTitle';

/**
 * Compared with a zero-based index, so the ad follows the third row. A list of one or two articles
 * has no ad.
 */
const ROW_BEFORE_AD = 2;

type Props = {
  /** What the articles should be about. It is read once. */
  params?: {
    keyword?: string;
    'per-page'?: number;
    sub_category_id?: number | string | number[];
    skip_id?: number | string;
  };
  /** With a tag, the week's articles take the place of the search. Another week loads again. */
  pregnancyWeek?: { pregnancyWeekTags?: { tag_id: number }[] } | null;
  /** The article on show. */
  skip_id?: number | string;
  title?: string;
  showTitle?: boolean;
  style?: StyleProp<ViewStyle>;
  waitingRoomDesign?: boolean;
  /** Only the pregnancy edition has an ad among the rows. */
  showMPU?: boolean;
  hideArrow?: boolean;
  arrowTintColor?: string;
};

/** Articles that may interest the reader. It brings no margins, and takes no room while it has none. */
export function QVSimilarArticlesComponent(props: Props) {
  const { title, showTitle = true, waitingRoomDesign = false } = props;
  // The tag is undefined for a plain search and stays so, which is why new `params` alone do not
  // load again.
  const { data } = useReply(() => findArticles(props), weekTag(props));
  // Drawn in slices: the member is reading something else meanwhile.
  const articles = useDeferredValue(data);
  // Covers both the time before the reply and an empty reply. It stands after the hooks, which
  // have to run on every render.
  if (!articles?.length) return null;

  const showsAd = isPregnancyApp() && props.showMPU && !waitingRoomDesign;
  const isRuled = waitingRoomDesign && !isPregnancyApp();

  const open = ({ article_id, date_added, image_url, subCategory }: ContentItem) => {
    trackEvent('Waiting Room Article Clicked');
    pushScreen('QVArticleDetailsVC', {
      waitingRoomDesign,
      contentType: 'article',
      contentId: article_id,
      dateAdded: date_added,
      image: image_url,
      categoryName: subCategory?.name_ar,
      categoryId: subCategory?.id,
    });
  };

  return (
    <View style={[styles.list, props.style]}>
      {showTitle && <SectionTitle>{title || t('similarArticleTitleCDM')}</SectionTitle>}
      {articles.map((article, index) => (
        <Fragment key={article.article_id ?? index}>
          <ArticleRow
            index={index}
            title={article.title}
            picture={article.image_url}
            category={article.subCategory?.name_ar}
            date={waitingRoomDesign ? formatDate(article.date_added, 'MMM D, YYYY') : undefined}
            hasArrow={!waitingRoomDesign && !props.hideArrow}
            arrowColor={props.arrowTintColor}
            onPress={() => open(article)}
            style={isRuled && styles.ruled}
          />
          {showsAd && index === ROW_BEFORE_AD && <QVQelvoraMPU zone_name="pregnancy_details_bottom_banner" />}
        </Fragment>
      ))}
    </View>
  );
}

/**
 * Only the first tag of the week counts. A missing week, a missing list and an empty list all give
 * undefined, which leads to the search.
 */
const weekTag = ({ pregnancyWeek }: Props) => pregnancyWeek?.pregnancyWeekTags?.[0]?.tag_id;

function findArticles(props: Props) {
  const { params = {}, skip_id, waitingRoomDesign } = props;
  // The key is left out rather than set to undefined, because this object is spread last and would
  // otherwise wipe out a `skip_id` that came in `params`.
  const skipped = skip_id === undefined ? {} : { skip_id };
  const tag_id = weekTag(props);
  if (tag_id !== undefined) {
    return getArticles({ expand: 'articleTags,subCategory', filter: { tag_id }, 'per-page': 6, ...skipped });
  }
  // The search expects the keyword as `q`, so it is taken out under its own name and put back
  // under that one.
  const { keyword, ...others } = params;
  // Later spreads win. A keyword without a page size asks for 5 rows and one with 10 asks for 10,
  // but the waiting room design gets 3 in either case.
  return getArticleSearch({
    ...(keyword ? { ...others, q: keyword, 'per-page': params['per-page'] ?? 5 } : params),
    elastic: true,
    ...(waitingRoomDesign && { 'per-page': 3 }),
    ...skipped,
  });
}

const styles = createStyles({
  list: { gap: 10 },
  ruled: {
    paddingTop: 0,
    paddingHorizontal: 0,
    borderRadius: 0,
    borderBottomWidth: 1,
    borderColor: '$gray6',
  },
});
