import { useWindowDimensions, View } from 'react-native';
import { QVBridge } from '#/bridge/QVBridge';
import { openWebAddress } from '#/core/links/openWebAddress';
import { pushScreen } from '#/core/navigation';
import { isPregnancyApp } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { Pressable } from '#/ui/buttons/Pressable';
import { Detail } from '#/ui/frame/Detail';
import { Text } from '#/ui/text/Text';
import { ContentPicture } from '../shared/ContentPicture';
import type { ArticlePage, OpenedItem } from './articlePage';

const PICTURE_SHARE = 0.35;

const FONT_SIZES = [
  { label: 'A', size: 16 },
  { label: 'A+', size: 20 },
  { label: 'A++', size: 24 },
];

type Props = { page: ArticlePage; opened: OpenedItem };

export function ArticlePicture({ page, opened }: Props) {
  const size = { height: useWindowDimensions().height * PICTURE_SHARE };
  if (opened.type !== 'video') return <ContentPicture url={page.image} style={size} />;
  return (
    <Pressable
      testID="play_video"
      accessibilityLabel={t('playVideo')}
      onPress={() => playVideo(page.videoUrl)}
    >
      <ContentPicture url={page.image} playIcon="ic_video_play_reskin" style={size} />
    </Pressable>
  );
}

/** Without Google's services the online player does not run in the app. */
async function playVideo(videoUrl: string): Promise<void> {
  const services = await QVBridge.getIsGooglePlayServiceEnabled().catch(() => null);
  const isOutside = services?.enabled === '0' && (await openWebAddress(videoUrl));
  if (!isOutside) pushScreen('QVVideoPlayer', { videoUrl });
}

export function ArticleHeading({ page, opened }: Props) {
  const { categoryName, categoryId, author, authorDate } = page;
  const openTopic = () =>
    pushScreen('QVContentArticleVideo', {
      subCategoryId: categoryId ? [categoryId] : [],
      subCategoryName: categoryName,
    });

  return (
    <View style={[styles.heading, !isRTL() && styles.atRight]}>
      {!categoryName ? (
        <View style={styles.noTopic} />
      ) : isPregnancyApp() || opened.type === 'video' ? (
        <View style={styles.topic}>
          <Text style={styles.quiet}>{categoryName}</Text>
        </View>
      ) : (
        <Pressable testID="article_topic" accessibilityRole="link" onPress={openTopic} style={styles.topic}>
          <Text style={styles.quiet}>
            {t('in')} <Text style={styles.topicName}>{categoryName}</Text>
          </Text>
        </Pressable>
      )}
      <Text accessibilityRole="header" style={styles.title}>
        {page.title}
      </Text>
      {author && <Text style={styles.author}>{author.name}</Text>}
      {authorDate ? <Detail icon="ic_calendar_reskin" text={authorDate} /> : null}
    </View>
  );
}

export function FontSizes({ active, onChange }: { active: number; onChange: (size: number) => void }) {
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={t('fontSize')} style={styles.sizes}>
      <Text style={[styles.quiet, styles.hint]}>{t('fontSize')}</Text>
      {FONT_SIZES.map(({ label, size }) => (
        <Pressable
          key={size}
          accessibilityRole="radio"
          aria-checked={size === active}
          onPress={() => onChange(size)}
          style={[styles.size, size === active && styles.activeSize]}
        >
          <Text style={[styles.sizeLabel, size === active && styles.activeLabel]}>{label}</Text>
        </Pressable>
      ))}
    </View>
  );
}

const styles = createStyles({
  heading: { alignItems: 'flex-start', paddingTop: 4 },
  atRight: { alignItems: 'flex-end' },
  topic: { minWidth: 44, minHeight: 44, justifyContent: 'center' },
  noTopic: { height: 12 },
  quiet: { color: '$gray3', fontSize: '$12n' },
  topicName: { color: '$pressedButton', fontFamily: '$fontBoldNew' },
  title: {
    marginBottom: 8,
    fontFamily: '$fontBoldNew',
    fontSize: '$20n',
    lineHeight: 34,
    textAlign: '$forceRightAlign',
    writingDirection: 'rtl',
  },
  author: { marginBottom: 8, color: '$gray2', fontSize: '$12n' },
  sizes: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginVertical: 16,
    paddingVertical: 8,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: '$gray7',
  },
  hint: { flex: 1 },
  size: {
    minWidth: 48,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 10,
  },
  activeSize: { borderColor: '$primaryColor' },
  sizeLabel: { color: '$gray3', fontFamily: '$fontBoldNew', fontSize: '$12n', writingDirection: 'ltr' },
  activeLabel: { color: '$primaryColor' },
});
