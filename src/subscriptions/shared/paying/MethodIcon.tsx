import { useState } from 'react';
import { Image, View } from 'react-native';

import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { createStyles } from '#/core/theme/styles';
import { serviceUrl } from '#/platform/network/http';
import { QVImage } from '#/ui/icons/QVImage';
import { extractProviderInfo } from './extractProviderInfo';

type Props = { option: PlanPaymentOption; width?: number; height?: number };

/** The picture of a way of paying, in the middle of a box. One that is missing leaves a plain wallet. */
export function MethodIcon({ option, width = 40, height = 24 }: Props) {
  const { type, source, style } = extractProviderInfo(option);
  const [brokenUri, setBrokenUri] = useState<string>();
  const size = {
    width: Math.min(style?.width ?? width, width),
    height: Math.min(style?.height ?? height, height),
  };
  return (
    <View aria-hidden style={[styles.box, { width, height }]}>
      {type === 'image' && source.uri !== brokenUri ? (
        <Image
          source={{ uri: serviceUrl(source.uri) }}
          resizeMode="contain"
          onError={() => setBrokenUri(source.uri)}
          style={size}
        />
      ) : (
        <QVImage source={(type === 'svg' && source) || 'payment_icon_other'} style={size} />
      )}
    </View>
  );
}

const styles = createStyles({ box: { alignItems: 'center', justifyContent: 'center' } });
