import { Image, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { serviceUrl } from '#/platform/network/http';
import { VideoView } from '#/platform/views/videoView';
import { IconButton } from '#/ui/buttons/IconButton';
import { OwnWindow } from '#/ui/overlays/OwnWindow';
import { ZoomView } from './ZoomView';

export type ViewedMedium = {
  url?: string;
  /** As "video/mp4". Anything else is a picture. */
  type?: string;
};

/** One picture or video over the whole screen, for as long as its host holds one. A tap closes a picture. */
export function QVMediaViewer({ showMedia, onClose }: { showMedia?: ViewedMedium; onClose: () => void }) {
  const { top } = useSafeAreaInsets();
  if (!showMedia?.url) return null;
  const address = serviceUrl(showMedia.url);

  return (
    <OwnWindow onClose={onClose}>
      <View testID="mediaViewer" style={styles.screen}>
        {showMedia.type?.includes('video') ? (
          <VideoView autoPlay fit="contain" source={address} label={t('video')} style={styles.whole} />
        ) : (
          <ZoomView onTap={onClose}>
            <Image
              accessible
              accessibilityRole="image"
              accessibilityLabel={t('image')}
              source={{ uri: address }}
              resizeMode="contain"
              style={styles.whole}
            />
          </ZoomView>
        )}
        <IconButton
          icon="ic_close"
          label={t('close')}
          tintColor="white"
          size={24}
          onPress={onClose}
          style={[styles.close, { top: top + 12 }]}
        />
      </View>
    </OwnWindow>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'black' },
  whole: { width: '100%', height: '100%' },
  close: { position: 'absolute', start: 12, borderRadius: 22, backgroundColor: 'rgba(0, 0, 0, 0.5)' },
});
