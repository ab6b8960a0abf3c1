import { useState } from 'react';
import { Image, View } from 'react-native';

import { createStyles, themeValue } from '#/core/theme/styles';
import { serviceUrl } from '#/platform/network/http';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';

type Props = {
  url?: string | null;
  /** Shown in place of the picture. */
  icon?: IconName;
  size: number;
  radius?: number;
};

/** The picture of a doctor or a place. Its name stands beside it, so it has no label. */
export function Picture({ url, icon, size, radius = 12 }: Props) {
  const [broken, setBroken] = useState<string>();
  const box = { width: size, height: size };
  return (
    <View aria-hidden style={[styles.frame, box, { borderRadius: radius }]}>
      {icon && (
        <QVImage source={icon} tintColor={themeValue('$primaryColor2')} style={{ size: size * 0.62 }} />
      )}
      {!icon && url && url !== broken ? (
        <Image source={{ uri: serviceUrl(url) }} onError={() => setBroken(url)} style={box} />
      ) : null}
    </View>
  );
}

const styles = createStyles({
  frame: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden', backgroundColor: '$gray7' },
});
