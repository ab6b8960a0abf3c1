import { View } from 'react-native';

import { navigate } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVBanner } from '#/ui/ads/QVBanner';

/** Floats over the screens and leads to the subscriptions. */
export function QVSubscriptionBanner({ onClose }: { onClose: () => void }) {
  return (
    <View style={styles.strip}>
      <QVBanner
        label={t('yourDoctorIsWithYou')}
        subLabel={t('callDoctorNowNew')}
        onPress={() => navigate('QVSubscriptionOverview')}
        onDismiss={onClose}
      />
    </View>
  );
}

const styles = createStyles({
  strip: { position: 'absolute', bottom: 70, start: 0, end: 0, zIndex: 1 },
});
