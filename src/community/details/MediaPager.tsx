import { useState } from 'react';
import { View } from 'react-native';

import { isImage, isVideo } from '#/community/post/media';
import { PostPicture } from '#/community/post/PostPicture';
import { PostVideo } from '#/community/post/PostVideo';
import type { PostMedia } from '#/core/records/community';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { QVMediaViewer, type ViewedMedium } from '#/ui/attachments/QVMediaViewer';
import { IconButton } from '#/ui/buttons/IconButton';

/** A post's pictures and videos, one at a time. */
export function MediaPager({ media }: { media: PostMedia[] }) {
  const [chosen, setChosen] = useState(0);
  const [viewed, setViewed] = useState<ViewedMedium>();
  // An edit may have left fewer.
  const place = Math.min(chosen, media.length - 1);
  const medium = media[place];
  if (!medium) return null;
  const { media_url: url, media_type: type } = medium;

  const arrow = (step: 1 | -1) => {
    const isAtEnd = !media[place + step];
    const pointsLeft = step === 1 ? isRTL() : !isRTL();
    return (
      <IconButton
        testID={step === 1 ? 'nextMedium' : 'previousMedium'}
        icon="ic_arrow_left7"
        label={t(step === 1 ? 'nextMedium' : 'previousMedium')}
        tintColor={themeValue(isAtEnd ? '$gray5' : '$gray1')}
        onPress={() => isAtEnd || setChosen(place + step)}
        style={[styles.arrow, step === 1 ? styles.atEnd : styles.atStart, !pointsLeft && styles.mirrored]}
      />
    );
  };

  return (
    <View style={styles.box}>
      {isVideo(type) && <PostVideo key={url} url={url} />}
      {isImage(type) && (
        <PostPicture url={url} label={t('image')} onPress={() => setViewed({ url, type: 'image' })} />
      )}
      {media.length > 1 && arrow(-1)}
      {media.length > 1 && arrow(1)}
      <QVMediaViewer showMedia={viewed} onClose={() => setViewed(undefined)} />
    </View>
  );
}

const styles = createStyles({
  box: { height: 210, marginTop: 12 },
  arrow: { position: 'absolute', top: 83, borderRadius: 22, backgroundColor: 'rgba(255, 255, 255, 0.9)' },
  atStart: { start: 8 },
  atEnd: { end: 8 },
  mirrored: { transform: [{ scaleX: -1 }] },
});
