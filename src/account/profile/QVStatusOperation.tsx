/*
 * Shows a fixed message that tells the user to check their mail, and sends no request itself. Its
 * button closes two screens at once, so it has to be opened directly on top of the form that it
 * concludes.
 */
import { ScrollView } from 'react-native';

import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

/** Sends the user to the mailbox for the steps to a new password. */
export function QVStatusOperation({ navigation }: ScreenProps) {
  return (
    <ScrollView style={styles.screen} contentContainerStyle={styles.content}>
      <QVImage source="ic_doneSb" style={{ size: 70 }} />
      <Text accessibilityRole="header" style={styles.title}>
        {t('checkEmail')}
      </Text>
      <Text style={styles.text}>{t('subTitleCheckEmail')}</Text>
      {/* The form that led here is done too. */}
      <QVButton label={t('close')} onPress={() => navigation.pop(2)} containerStyle={styles.button} />
    </ScrollView>
  );
}

/**
 * With flexGrow a short message is centred in the full height, while a longer one can still grow
 * and scroll. The button stretches against the centring of the other items.
 */
const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 24 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 30, textAlign: 'center' },
  text: { color: '$gray2', fontSize: '$14n', lineHeight: 25, textAlign: 'center' },
  button: { alignSelf: 'stretch', marginTop: 20 },
});
