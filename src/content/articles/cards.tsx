import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { shareContent } from '#/core/links/sharing';
import { pushScreen } from '#/core/navigation';
import { counted } from '#/core/text/counted';
import { t, textFor } from '#/core/text/translate';
import { cardFrame } from '#/core/theme/cards';
import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { QVTag } from '#/questions/shared/QVTag';
import { QVQelvoraMPU } from '#/ui/ads/QVQelvoraMPU';
import { Pressable } from '#/ui/buttons/Pressable';
import { Detail } from '#/ui/frame/Detail';
import { dayText } from '#/ui/text/dayText';
import { Text } from '#/ui/text/Text';
import { ContentPicture } from '../shared/ContentPicture';
import type { ArticleParams } from './articlePage';
import { type ContentRow, fullLink } from './contentRows';

const ROW_BEFORE_AD = 3;
const MOST_TAGS = 3;

export type CardProps = { item: ContentRow; index: number };

export function QVArticleCardNew({ item, index }: CardProps) {
  const { subCategory, content_type } = item;
  const tags = item.articleTags?.filter((tag) => tag.tag_name).slice(0, MOST_TAGS) ?? [];
  const openTag = (name?: string) =>
    pushScreen('QVSimilarArticles', { subCategoryId: item.sub_category_id, keyword: name, category: name });
  return (
    <Card
      item={item}
      index={index}
      zone="article_list_banner"
      label={textFor(content_type ?? '')}
      opens={{
        contentType: content_type ?? 'article',
        contentId: item.article_id,
        dateAdded: item.date_added,
        image: item.imageUrl || item.image_url,
        categoryName: subCategory?.name || subCategory?.name_ar,
        categoryId: subCategory?.sub_category_id ?? subCategory?.id,
        viewsCount: item.viewCount,
      }}
    >
      {tags.length > 0 && (
        <View style={[styles.tags, !isRTL() && styles.turned]}>
          {tags.map(({ tag_name = '' }, place) => (
            <QVTag key={String(place)} item={tag_name} index={place} onPress={() => openTag(tag_name)} />
          ))}
        </View>
      )}
    </Card>
  );
}

export function QVNewsCardNew({ item, index }: CardProps) {
  return (
    <Card
      item={item}
      index={index}
      zone="news_list_banner"
      opens={{
        contentType: 'news',
        contentId: item.news_article_id,
        dateAdded: item.date_added,
        image: item.imageUrl,
        categoryName: item.subCategory?.name,
        categoryId: item.subCategory?.sub_category_id,
      }}
    />
  );
}

export function QVVideoCardNew({ item, index }: CardProps) {
  return (
    <Card
      isVideo
      item={item}
      index={index}
      zone="videos_list_banner"
      opens={{
        contentType: 'video',
        contentId: item.video_id,
        image: item.imageUrl,
        title: item.title?.trim(),
        categoryName: item.subCategory?.name,
      }}
    />
  );
}

type Props = CardProps & {
  opens: ArticleParams;
  zone: string;
  label?: string;
  isVideo?: boolean;
  children?: ReactNode;
};

function Card({ item, index, opens, zone, label, isVideo, children }: Props) {
  const { title, url, viewsCount } = item;
  const [hasAdFailed, setHasAdFailed] = useState(false);
  const open = () => pushScreen('QVArticleDetailsVC', opens);

  return (
    <>
      {/* A finger opens the card anywhere. A screen reader finds the title, the tags and sharing one by one. */}
      <Pressable accessible={false} tabIndex={-1} onPress={open} style={styles.card}>
        <Pressable testID={`card_${index}`} onPress={open}>
          <ContentPicture
            url={fullLink(opens.image)}
            playIcon={isVideo ? 'ic_video_play_reskin' : undefined}
            style={styles.picture}
          />
          {label ? (
            <View style={styles.label}>
              <Text style={styles.labelText}>{label}</Text>
            </View>
          ) : null}
          <Text numberOfLines={2} style={styles.title}>
            {title}
          </Text>
        </Pressable>
        {children}
        <View style={styles.foot}>
          <Detail icon="ic_calendar_reskin" text={dayText(item.date_added)} />
          {isVideo && viewsCount != null && (
            <Detail icon="ic_visibility" text={counted('viewsCounted', Number(viewsCount))} />
          )}
          {url ? (
            <Pressable onPress={() => shareContent(url)} style={styles.share}>
              <Detail icon="ic_share_article" text={t('share')} />
            </Pressable>
          ) : null}
        </View>
      </Pressable>
      {index === ROW_BEFORE_AD && !hasAdFailed && (
        <QVQelvoraMPU zone_name={zone} onFailureFN={() => setHasAdFailed(true)} style={styles.ad} />
      )}
    </>
  );
}

const styles = createStyles({
  card: { ...cardFrame, marginHorizontal: 16, marginBottom: 16, overflow: 'hidden' },
  picture: { height: 160 },
  label: {
    position: 'absolute',
    top: 12,
    start: 12,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 12,
    backgroundColor: 'white',
  },
  labelText: { color: '$gray2', fontFamily: '$fontBoldNew', fontSize: '$10n' },
  title: {
    marginHorizontal: 16,
    marginTop: 12,
    fontFamily: '$fontBoldNew',
    fontSize: '$14n',
    lineHeight: 26,
    textAlign: '$forceRightAlign',
    writingDirection: 'rtl',
  },
  tags: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 8, marginBottom: -6, paddingHorizontal: 16 },
  turned: { flexDirection: 'row-reverse' },
  foot: {
    minHeight: 46,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    justifyContent: 'space-between',
    marginHorizontal: 16,
    marginTop: 12,
    borderTopWidth: 1,
    borderColor: '$gray7',
  },
  share: { minWidth: 44, minHeight: 44, justifyContent: 'center' },
  ad: { marginTop: 0 },
});
