import { Image, View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import { getVideos } from '#/core/endpoints';
import { pushScreen } from '#/core/navigation';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { Video } from '#/core/records/content';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { serviceUrl } from '#/platform/network/http';
import { Pressable } from '#/ui/buttons/Pressable';
import { TextButton } from '#/ui/buttons/TextButton';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import { Cover } from '#/ui/status/Cover';
import { Text } from '#/ui/text/Text';
import { CardFrame } from './CardFrame';
import { type CardProps, trackSkip } from './cardList';

const SHOWN_VIDEOS = 3;
const PAGE = 3;

type Props = CardProps & { id: number } & Pick<ConsultationRequest, 'consultationCategoryId'>;

/** A few videos on what the question seems to be about. */
export function QVWaitingRoomVideo({ id, consultationCategoryId, onComplete, onAnswered }: Props) {
  const filter = consultationCategoryId && {
    sub_category_ids: consultationCategoryId.map((one) => one.sub_category_id),
  };
  const { data = [] } = useReply(
    () => getVideos({ expand: 'viewsCount,subCategory', page: PAGE, 'per-page': 20, filter }),
    id,
    {
      onData: (videos) => (videos.length > 0 ? trackEvent('Waiting Room Video Presented App') : onComplete()),
      onFailure: () => onComplete(),
    },
  );

  const skip = () => {
    trackSkip('MultipleVideo');
    onAnswered();
  };

  if (data.length === 0) return null;
  return (
    <CardFrame title={t('VideosMayInterestYou')} style={styles.card}>
      {data.slice(0, SHOWN_VIDEOS).map((video, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the rows never change
        <VideoRow key={place} video={video} />
      ))}
      <TextButton testID="MultipleVideoButton" label={t('skip')} onPress={skip} />
    </CardFrame>
  );
}

function VideoRow({ video: { embed, imageUrl, title, subCategory } }: { video: Video }) {
  const play = () => {
    if (!embed) return;
    trackEvent('Waiting Room Video Played App');
    pushScreen('QVVideoPlayer', { videoUrl: embed });
  };

  return (
    <Pressable
      accessibilityLabel={title}
      onPress={play}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <View style={styles.still}>
        {imageUrl ? <Image source={{ uri: serviceUrl(imageUrl) }} style={styles.picture} /> : null}
        <Cover style={styles.veil}>
          <QVImage source="ic_new_paly" tintColor="white" />
        </Cover>
      </View>
      <View style={styles.words}>
        <Text style={styles.topic}>{subCategory?.name}</Text>
        <Text numberOfLines={2} style={styles.title}>
          {title}
        </Text>
      </View>
    </Pressable>
  );
}

const styles = createStyles({
  card: { gap: 0, paddingBottom: 0 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 12,
    borderBottomWidth: 1,
    borderColor: '$gray6',
  },
  pressed: { opacity: 0.7 },
  still: { width: 120, height: 85, overflow: 'hidden', borderRadius: 10, backgroundColor: '$gray6' },
  picture: { width: '100%', height: '100%' },
  veil: { backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  words: { flex: 1, gap: 2 },
  topic: { color: '$gray3', fontSize: '$11n', lineHeight: 20 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$13n', lineHeight: 24 },
});
