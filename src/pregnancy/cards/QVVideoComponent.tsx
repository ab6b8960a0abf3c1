import { View } from 'react-native';
import { ContentPicture } from '#/content/shared/ContentPicture';
import { youtubeParser } from '#/core/links/addresses';
import { shareContent } from '#/core/links/sharing';
import { pushScreen } from '#/core/navigation';
import { deployment } from '#/core/settings/deployment';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

/** The card of a video of the online service. */
export function QVVideoComponent({ url, title }: { url: string; title?: string | null }) {
  const still = `https://${deployment.videoStillsHost}/vi/${encodeURIComponent(youtubeParser(url))}/hqdefault.jpg`;
  return (
    <View style={styles.card}>
      <Pressable
        testID="week_video"
        accessibilityLabel={`${t('playVideo')}, ${title ?? ''}`}
        onPress={() => pushScreen('QVVideoPlayer', { videoUrl: url })}
        style={({ pressed }) => pressed && styles.pressed}
      >
        <ContentPicture url={still} playIcon="ic_video_play_reskin" style={styles.still} />
        <Text numberOfLines={2} style={styles.title}>
          {title}
        </Text>
      </Pressable>
      <View style={styles.bar}>
        <Pressable
          onPress={() => shareContent(url)}
          style={({ pressed }) => [styles.share, pressed && styles.pressed]}
        >
          <QVImage source="ic_share_article" tintColor={themeValue('$gray2')} style={styles.icon} />
          <Text style={styles.shareLabel}>{t('share')}</Text>
        </Pressable>
      </View>
    </View>
  );
}

const styles = createStyles({
  card: { overflow: 'hidden', borderWidth: 1, borderColor: '$gray6', borderRadius: 16 },
  pressed: { opacity: 0.7 },
  still: { height: 170 },
  title: {
    marginHorizontal: 16,
    marginVertical: 12,
    fontFamily: '$fontBoldNew',
    fontSize: '$14n',
    lineHeight: 26,
  },
  bar: { flexDirection: 'row', borderTopWidth: 1, borderColor: '$gray6' },
  share: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 16 },
  icon: { width: 18, height: 18 },
  shareLabel: { color: '$gray2', fontSize: '$12n' },
});
