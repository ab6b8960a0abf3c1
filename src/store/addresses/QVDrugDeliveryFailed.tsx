import { useEffect } from 'react';
import { ScrollView } from 'react-native';

import { trackEvent } from '#/core/analytics';
import type { DrugDeliveryAddress } from '#/core/records/store';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { DarkStatusBar } from '#/ui/frame/DarkStatusBar';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

type Inputs = {
  mapData?: Pick<DrugDeliveryAddress, 'latitude' | 'longitude' | 'custom_attributes'>;
  /** The address lies within the range, and the service is missing there all the same. */
  in_range?: boolean;
};

/** Says that nothing is delivered to an address. Its opener hands over its own route. */
export function QVDrugDeliveryFailed({ route }: ScreenProps<{ route?: { params?: Inputs } }>) {
  const { mapData, in_range } = route.params?.route?.params ?? {};

  useEffect(() => {
    if (!mapData) return;
    const [longitude, latitude] = mapData.custom_attributes ?? [];
    trackEvent('Address is out of range', {
      Longitude: mapData.longitude ?? longitude?.value,
      Latitude: mapData.latitude ?? latitude?.value,
    });
  }, [mapData]);

  return (
    <ScrollView contentContainerStyle={styles.content}>
      <DarkStatusBar />
      <QVImage source="ic_failedImg" tintColor={themeValue('$primaryColor')} style={styles.picture} />
      <Text accessibilityRole="header" style={styles.title}>
        {t(in_range ? 'WeApologize' : 'notInRangeTitle')}
      </Text>
      <Text style={styles.text}>{t(in_range ? 'serviceNotAvailable' : 'notInRangeDesc')}</Text>
    </ScrollView>
  );
}

const styles = createStyles({
  content: { alignItems: 'center', gap: 12, paddingHorizontal: 24, paddingTop: '55%', paddingBottom: 24 },
  picture: { width: 140, height: 140 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 32, textAlign: 'center' },
  text: { color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
});
