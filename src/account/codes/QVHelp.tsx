/*
 * Shows tips in the action sheet for a code that has not arrived, with a way to contact support on
 * WhatsApp. Callers use only showHelp, which puts away the keyboard and opens the sheet; the OK
 * button closes it. The contact row depends on the number that is passed in.
 */
import { Keyboard, View } from 'react-native';
import { openWhatsAppChat } from '#/core/links/contact';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { Text } from '#/ui/text/Text';

/**
 * Null, undefined and an empty text all leave out the contact row, while the tips and the OK
 * button stay.
 */
type Props = { whatsappContactNumber?: string | null };

/**
 * The number is a required argument although it may be null, so a caller has to say so when there
 * is none.
 */
export function showHelp(whatsappContactNumber: string | null): void {
  // The help can be asked for while a field has the focus, and the keyboard would then compete
  // with the sheet for the bottom of the screen.
  Keyboard.dismiss();
  QVActionSheet.show({ customView: <QVHelp whatsappContactNumber={whatsappContactNumber} /> });
}

/**
 * These are text keys shown in this order, and each also serves as the React key of its row, so
 * they must differ. The const assertion keeps them as literals, which lets t check them as keys.
 */
const TIPS = ['resend_help_popup_1', 'resend_help_popup_2', 'resend_help_popup_3'] as const;

/** What to do about a code that has not arrived. */
function QVHelp({ whatsappContactNumber }: Props) {
  // Pressing the contact row opens the chat but doesn't hide the sheet; only the OK button here
  // does that.
  return (
    <View style={styles.sheet}>
      <View style={styles.badge}>
        <QVImage source="ic_mobile_pin" tintColor={themeValue('$primaryColor')} style={styles.badgeIcon} />
      </View>
      <Text accessibilityRole="header" style={styles.title}>
        {t('resend_help_popup_title')}
      </Text>
      {TIPS.map((tip) => (
        <View key={tip} style={styles.tip}>
          <View style={styles.bullet} />
          <Text style={styles.text}>{t(tip)}</Text>
        </View>
      ))}
      {whatsappContactNumber ? (
        <Pressable
          testID="resend_help_contact"
          accessibilityRole="link"
          accessibilityLabel={`${t('resend_help_another_help')} ${t('resend_help_contact_whatsapp')}`}
          onPress={() => openWhatsAppChat(whatsappContactNumber)}
          style={({ pressed }) => [styles.contact, pressed && styles.pressed]}
        >
          <QVImage source="ic_whatsapp_reskin" style={styles.contactIcon} />
          <Text style={styles.text}>
            {`${t('resend_help_another_help')} `}
            <Text style={styles.link}>{t('resend_help_contact_whatsapp')}</Text>
          </Text>
        </Pressable>
      ) : null}
      <QVButton
        label={t('ok_2')}
        onPress={() => QVActionSheet.hide()}
        removeShadow
        containerStyle={styles.button}
      />
    </View>
  );
}

/**
 * The bullet is level with the first line of its tip: a dot of 6 in a line of 23 leaves 17, half
 * of which is 8.5, hence the top margin of 9. A new line height needs a new margin.
 */
const styles = createStyles({
  sheet: { paddingHorizontal: 20, paddingTop: 8, paddingBottom: 20 },
  badge: {
    alignSelf: 'center',
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 32,
    backgroundColor: '$componentBackground',
  },
  badgeIcon: { width: 30, height: 30 },
  title: {
    marginTop: 16,
    marginBottom: 12,
    fontFamily: '$fontBoldNew',
    fontSize: '$16n',
    lineHeight: 28,
    textAlign: 'center',
  },
  tip: { flexDirection: 'row', gap: 10, paddingVertical: 4 },
  bullet: { width: 6, height: 6, marginTop: 9, borderRadius: 3, backgroundColor: '$primaryColor' },
  text: { flex: 1, color: '$gray2', fontSize: '$12n', lineHeight: 23 },
  contact: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 10, marginTop: 8 },
  pressed: { opacity: 0.6 },
  contactIcon: { width: 24, height: 24 },
  link: { color: '$primaryColor', fontFamily: '$fontBoldNew' },
  button: { marginTop: 16 },
});
