/*
 * Shows a warning that covers the screen and is held in the store's modal view. The main button
 * closes it by setting that view to null, while the contact line opens a mail to support and
 * leaves the warning in place. The one prop chooses between two body texts; title and buttons stay
 * the same.
 */
import { ScrollView, View } from 'react-native';

import { deployment } from '#/core/settings/deployment';
import { updateModalView } from '#/core/store/actions';
import { useAppDispatch } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { links } from '#/platform/links/links';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVPlainButton } from '#/ui/buttons/QVPlainButton';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

/** The last warning before an account is closed. `mainMessage`: for this consultation, not the one before. */
export function QVWarnPopUp({ mainMessage }: { mainMessage: boolean }) {
  const dispatch = useAppDispatch();
  // `accessibilityViewIsModal` keeps VoiceOver on iOS from reading the screen behind, which
  // sighted members can't see either. The scroll view lets a small screen or large type still
  // reach the buttons at the end.
  return (
    <ScrollView accessibilityViewIsModal style={styles.screen} contentContainerStyle={styles.middle}>
      <View style={styles.card}>
        <QVImage source="illu_warning" style={styles.picture} />
        <Text accessibilityRole="header" style={styles.title}>
          {t('warnPopUpTitle')}
        </Text>
        <Text style={styles.body}>{mainMessage ? t('warnPopUpBody') : t('warnPopUpBody2')}</Text>
        <QVButton label={t('warnPopUpCTA')} onPress={() => dispatch(updateModalView(null))} />
        <QVPlainButton
          preLabel={t('warnPopUpContact1')}
          label={t('warnPopUpContact2')}
          onPress={() => links.open(`mailto:${deployment.supportEmail}`)}
          containerStyle={styles.contact}
          labelStyle={styles.centred}
        />
      </View>
    </ScrollView>
  );
}

/**
 * `flexGrow` on the content, unlike a fixed height, centres a short card and still lets a long one
 * grow and scroll.
 */
const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  middle: { flexGrow: 1, justifyContent: 'center', padding: 20 },
  card: { gap: 12, padding: 20, borderWidth: 1, borderColor: '$gray6', borderRadius: 20 },
  picture: { width: 120, height: 120, alignSelf: 'center' },
  title: { fontFamily: '$fontBoldNew', fontSize: '$18n', textAlign: 'center' },
  body: { marginBottom: 8, color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  contact: { justifyContent: 'center' },
  centred: { textAlign: 'center' },
});
