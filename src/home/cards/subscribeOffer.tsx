import type { StyleProp, ViewStyle } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { navigate } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';

export const ORANGE_TINT = '#FFF3E2';
export const PURPLE_ACCENT = '#7A3A9B';

export function SubscribeButton({ style }: { style?: StyleProp<ViewStyle> }) {
  const subscribe = () => {
    trackEvent('Subscribe Now Clicked', { type: 'homepage' });
    navigate('QVSubscriptionOverview');
  };
  return (
    <QVButton
      removeShadow
      testID="home_subscribe"
      label={t('homeSubscribeCta')}
      onPress={subscribe}
      containerStyle={[smallButton.box, styles.yellow, style]}
      labelStyle={[smallButton.label, styles.dark]}
    />
  );
}

/** For a button that stands beside a text. */
export const smallButton = createStyles({
  box: { minHeight: 44, paddingHorizontal: 14, paddingVertical: 6 },
  label: { fontSize: '$13n' },
});

const styles = createStyles({ yellow: { backgroundColor: '$yellow2' }, dark: { color: '$gray1' } });
