import { Image, View } from 'react-native';

import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { createStyles } from '#/core/theme/styles';
import { extractProviderInfo } from '#/subscriptions/shared/extractProviderInfo';
import { QVImage } from '#/ui/QVImage';

type Props = { option: PlanPaymentOption; width?: number; height?: number };

/** The picture of a way of paying, fitted whole into a box. It says nothing to screen readers. */
export function ProviderIcon({ option, width = 40, height = 24 }: Props) {
  const icon = extractProviderInfo(option);
  return (
    <View aria-hidden style={[styles.box, { width, height }]}>
      {icon.type === 'image' ? (
        <Image source={icon.source} resizeMode="contain" style={{ width, height }} />
      ) : (
        <QVImage source={icon.source} style={{ width, height }} />
      )}
    </View>
  );
}

const styles = createStyles({ box: { alignItems: 'center', justifyContent: 'center' } });
