/*
 * Fills an empty list with an icon and a title and, unless the caller declines, a text and a
 * button that lead to the doctor search. Both tabs of QVBookingList use it.
 */
import { View } from 'react-native';

import { navigate } from '#/core/navigation';
import { isPregnancyApp } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';

/**
 * The title comes already translated, whereas the booking text and button are translated here.
 * Leaving offersBooking out shows them.
 */
type Props = { icon: IconName; title: string; offersBooking?: boolean };

export function NothingBooked({ icon, title, offersBooking = true }: Props) {
  // The pregnancy edition tints the icon with its primary colour; otherwise no tint is passed.
  return (
    <View style={styles.column}>
      <QVImage
        source={icon}
        tintColor={isPregnancyApp() ? themeValue('$primaryColor') : undefined}
        style={{ size: 109 }}
      />
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      {offersBooking && (
        <>
          <Text style={styles.text}>{t('bookAppointmentAndPay')}</Text>
          <QVButton
            label={t('BookAppointmentWithDoctor')}
            onPress={() => navigate('QVDaleelSearchNew')}
            containerStyle={styles.button}
          />
        </>
      )}
    </View>
  );
}

/**
 * Growing lets the column fill a taller parent, which is what puts its content in the middle. The
 * button opts out of the centring to take the full width.
 */
const styles = createStyles({
  column: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 8, padding: 16 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28, textAlign: 'center' },
  text: { color: '$gray2', fontSize: '$13n', lineHeight: 24, textAlign: 'center' },
  button: { alignSelf: 'stretch', marginTop: 12 },
});
