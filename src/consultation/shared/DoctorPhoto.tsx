import { Image, View } from 'react-native';

import { createStyles, themeValue } from '#/core/theme/styles';
import { fullImageLink } from '#/core/utils/addresses';
import { serviceUrl } from '#/platform/network/http';
import type { IconName } from '#/ui/icons/registry';
import { QVImage } from '#/ui/QVImage';

const OUTLINE_SHARE = 0.6;

type Props = { image?: string | null; size: number; outline?: IconName };

/** A doctor's round photo. An outline lies under it, for while it loads and for a doctor who has none. */
export function DoctorPhoto({ image, size, outline = 'ic_doctors' }: Props) {
  return (
    <View aria-hidden style={[styles.disc, { width: size, height: size, borderRadius: size / 2 }]}>
      <QVImage source={outline} tintColor={themeValue('$gray4')} style={{ size: size * OUTLINE_SHARE }} />
      {image ? <Image source={{ uri: serviceUrl(fullImageLink(image)) }} style={styles.photo} /> : null}
    </View>
  );
}

const styles = createStyles({
  disc: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden', backgroundColor: '$gray7' },
  photo: { position: 'absolute', width: '100%', height: '100%' },
});
