/*
 * Draws a help link in the middle of a row, and hands the number found in the store to
 * openWhatsAppChat when it is pressed.
 */
import { openWhatsAppChat } from '#/core/links/contact';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

/** Leads to the support's WhatsApp, once the service has named its number. */
export function ContactWhatsApp() {
  // Reading through the selector redraws the row when the number arrives later, so no caller has
  // to wait for it.
  const number = useAppSelector((state) => state.general.whatsappContactNumber);
  // An empty number hides the link just as a missing one does.
  if (!number) return null;
  return (
    <Pressable
      testID="do_you_need_help"
      accessibilityRole="link"
      onPress={() => openWhatsAppChat(number)}
      style={styles.row}
    >
      <QVImage source="ic_whatsapp_reskin" style={styles.icon} />
      <Text style={styles.label}>{t('do_you_need_help')}</Text>
    </Pressable>
  );
}

const styles = createStyles({
  row: { minHeight: 48, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  icon: { width: 20, height: 20 },
  label: { color: '$gray2', fontSize: '$13n' },
});
