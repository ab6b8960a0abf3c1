import { useEffect } from 'react';

import { updateServiceConfig } from '#/core/session/serviceConfiguration';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { openWhatsAppChat } from '#/core/utils/contact';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

/**
 * Leads to the support's WhatsApp. Soon after a start its number may not have been read yet. The message begins with what it is
 * `about`.
 */
export function ContactWhatsApp({ about }: { about?: string }) {
  const number = useAppSelector((state) => state.general.whatsappContactNumber);
  const dispatch = useAppDispatch();
  useEffect(() => {
    if (!number) dispatch(updateServiceConfig());
  }, [number, dispatch]);
  if (!number) return null;
  return (
    <Pressable
      testID="do_you_need_help"
      accessibilityRole="link"
      onPress={() => openWhatsAppChat(number, about)}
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
