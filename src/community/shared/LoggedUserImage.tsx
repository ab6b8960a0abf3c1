/*
 * Shows a round remote picture, and falls back to a tinted icon when there is no address or when
 * loading has failed.
 */
import { useState } from 'react';
import type { ImageStyle, StyleProp } from 'react-native';

import { createStyles, themeValue } from '#/core/theme/styles';
import { serviceUrl } from '#/platform/network/http';
import { RemotePicture } from '#/platform/views/remotePicture';
import { QVImage } from '#/ui/icons/QVImage';

type Props = {
  image?: string | false | null;
  style?: StyleProp<ImageStyle>;
};

/** Somebody's picture in a circle, or an outline where there is none or it does not load. */
export function LoggedUserImage({ image, style }: Props) {
  // Holds the address that failed, not a plain flag. When the parent passes another address it no
  // longer equals this one, so the new picture gets its own attempt without any reset.
  const [missing, setMissing] = useState<string>();
  if (!image || image === missing) {
    return <QVImage source="ic_user_new" tintColor={themeValue('$gray4')} style={[styles.icon, style]} />;
  }
  return (
    <RemotePicture
      uri={serviceUrl(image)}
      onError={() => setMissing(image)}
      style={[styles.picture, style]}
    />
  );
}

const styles = createStyles({
  icon: { width: 40, height: 40 },
  picture: { width: 40, height: 40, borderRadius: 999, backgroundColor: '$gray7' },
});
