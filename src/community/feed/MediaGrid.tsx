import { View } from 'react-native';

import { isVideo } from '#/community/post/media';
import { PostPicture } from '#/community/post/PostPicture';
import { PostVideo } from '#/community/post/PostVideo';
import type { PostMedia } from '#/core/records/community';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import type { ViewedMedium } from '#/ui/attachments/QVMediaViewer';
import { Cover } from '#/ui/status/Cover';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';

type Props = { media: PostMedia[]; setImage: (medium: ViewedMedium) => void; onMore: () => void };

/** The first three media of a post. With more, the third place counts those from it on and leads to them. */
export function MediaGrid({ media, setImage, onMore }: Props) {
  const [first, second, third, fourth] = Array.isArray(media) ? media : [];
  if (!first) return null;

  const tile = ({ media_url: url, media_type: type }: PostMedia, place: number) =>
    isVideo(type) ? (
      <PostVideo key={url} url={url} />
    ) : (
      <PostPicture url={url} label={`${t('image')} ${place}`} onPress={() => setImage({ url, type })} />
    );
  const more = `${media.length - 2}+`;

  return (
    <View style={styles.box}>
      <View style={third ? styles.wide : styles.column}>{tile(first, 1)}</View>
      {second && (
        <View style={styles.column}>
          {tile(second, 2)}
          {third && !fourth && tile(third, 3)}
          {third && fourth && (
            <PostPicture
              url={isVideo(third.media_type) ? undefined : third.media_url}
              label={`${t('showAllMedia')} ${more}`}
              onPress={onMore}
            >
              <Cover style={styles.shade}>
                <Text style={styles.more}>{leftToRight(more)}</Text>
              </Cover>
            </PostPicture>
          )}
        </View>
      )}
    </View>
  );
}

const styles = createStyles({
  box: { height: 250, flexDirection: 'row', gap: 10, marginTop: 12 },
  wide: { flex: 3 },
  column: { flex: 2, gap: 10 },
  shade: { backgroundColor: 'rgba(0, 0, 0, 0.55)' },
  more: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$26n' },
});
