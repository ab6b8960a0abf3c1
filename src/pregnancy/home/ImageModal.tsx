import { Image, Modal, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { serviceUrl } from '#/platform/network/http';
import { ZoomView } from '#/ui/attachments/ZoomView';
import { IconButton } from '#/ui/buttons/IconButton';

type Props = { url: string; width: number; height: number; close: () => void };

/** A picture alone on the screen, to be enlarged with two fingers. A tap closes it. */
export function ImageModal({ url, width, height, close }: Props) {
  const { top } = useSafeAreaInsets();
  return (
    <Modal
      transparent
      statusBarTranslucent
      animationType="fade"
      aria-label={t('enlargeWeekPicture')}
      onRequestClose={close}
    >
      <View style={styles.screen}>
        <ZoomView onTap={close}>
          <View style={styles.middle}>
            <Image source={{ uri: serviceUrl(url) }} resizeMode="contain" style={{ width, height }} />
          </View>
        </ZoomView>
        <IconButton
          icon={isRTL() ? 'ic_back_reskin' : 'ic_navig_back'}
          label={t('back')}
          tintColor={themeValue('$primaryColor')}
          onPress={close}
          style={[styles.back, { top: top + 12 }]}
        />
      </View>
    </Modal>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'black' },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  back: { position: 'absolute', start: 12, borderRadius: 22, backgroundColor: 'white' },
});
