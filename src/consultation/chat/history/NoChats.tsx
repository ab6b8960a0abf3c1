/*
 * Fills an empty chat list with a picture, a title, a text and a button that calls onAsk. The
 * stored user's access or a supported country is enough to enable the button, and its label
 * follows the same value.
 */
import { View } from 'react-native';

import { pregnancyValue } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { useSupportedCountry } from '#/ui/hooks/useSupportedCountry';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

export function NoChats({ onAsk }: { onAsk: () => void }) {
  // False too while no user is stored. When true it settles canAsk by itself, whatever the
  // country.
  const hasAccess = useAppSelector((state) => Boolean(state.loggedUser?.canAccessService));
  const isSupported = useSupportedCountry();
  // The button's label tests this for exactly false. Another falsy value, such as undefined, would
  // disable the button but keep its usual label instead of "comingSoon".
  const canAsk = hasAccess || isSupported;

  return (
    <View style={styles.column}>
      <QVImage
        source="ic_newNotification"
        tintColor={pregnancyValue(themeValue('$secondaryColor'), undefined)}
        style={styles.picture}
      />
      <Text testID="offline_chat_empty" accessibilityRole="header" style={styles.title}>
        {t('offline_chat_empty')}
      </Text>
      <Text testID="inboxConsultationEmptyLbl2" style={styles.text}>
        {t('inboxConsultationEmptyLbl2')}
      </Text>
      <QVButton
        label={t(canAsk === false ? 'comingSoon' : 'inboxConsultationEmptyBtn')}
        disabled={!canAsk}
        onPress={onAsk}
      />
    </View>
  );
}

const styles = createStyles({
  column: { flexGrow: 1, justifyContent: 'center', gap: 8, padding: 24 },
  picture: { width: 120, height: 120, alignSelf: 'center', marginBottom: 8 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28, textAlign: 'center' },
  text: { marginBottom: 16, color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
});
