import { useState } from 'react';
import { Image, View } from 'react-native';

import { createStyles, themeValue } from '#/core/theme/styles';
import { serviceUrl } from '#/platform/network/http';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';

type Props = { url?: string | null; size: number; figure?: IconName };

/** A person's round picture, or a figure where there is none. The name stands beside it, so it has no label. */
export function Avatar({ url, size, figure = 'ic_user' }: Props) {
  const [broken, setBroken] = useState<string>();
  const box = { width: size, height: size };
  return (
    <View aria-hidden style={[styles.frame, box, { borderRadius: size / 2 }]}>
      {url && url !== broken ? (
        <Image source={{ uri: serviceUrl(url) }} onError={() => setBroken(url)} style={box} />
      ) : (
        <QVImage source={figure} tintColor={themeValue('$gray4')} style={{ size: size * 0.55 }} />
      )}
    </View>
  );
}

const styles = createStyles({
  frame: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden', backgroundColor: '$gray7' },
});
