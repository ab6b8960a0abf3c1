import { Pressable, View } from 'react-native';

import { recordStyles } from '#/consultation/records/recordStyles';
import { isChat } from '#/consultation/shared/consultationRecord';
import { navigate } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import type { IconName } from '#/ui/icons/registry';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVImage } from '#/ui/QVImage';
import { Text } from '#/ui/Text';

const closing = (next: () => void) => () => {
  QVActionSheet.hide();
  next();
};

/** `onDelete` follows the member's confirmation. */
export function showMenu({ consultation_id, medium }: Consultation, onDelete: () => void): void {
  const customView = (
    <View style={styles.menu}>
      {isChat(medium) && (
        <Choice
          icon="ic_chat_new_1"
          label={t('consultation_details_show_chat_log')}
          color={themeValue('$gray1')}
          onPress={closing(() => navigate('QVChatLog', { consultationId: consultation_id }))}
        />
      )}
      <Choice
        icon="ic_trash_delete"
        label={t('deleteConsCta')}
        color={themeValue('$red4')}
        onPress={() => confirmDelete(onDelete)}
      />
    </View>
  );
  QVActionSheet.show({ customView });
}

function confirmDelete(onDelete: () => void): void {
  const customView = (
    <View style={[styles.menu, styles.question]}>
      <Text accessibilityRole="header" style={recordStyles.heading}>
        {t('deleteConsultationTitle')}
      </Text>
      <Text style={recordStyles.text}>{t('deleteConsultation')}</Text>
      <QVButton
        label={t('delete')}
        disablePressedEffect
        onPress={closing(onDelete)}
        containerStyle={styles.delete}
      />
      <QVButton secondary label={t('cancel')} onPress={() => QVActionSheet.hide()} />
    </View>
  );
  QVActionSheet.show({ customView });
}

type ChoiceProps = { icon: IconName; label: string; color: string; onPress: () => void };

function Choice({ icon, label, color, onPress }: ChoiceProps) {
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [recordStyles.row, styles.choice, pressed && recordStyles.pressed]}
    >
      <QVImage source={icon} tintColor={color} style={styles.icon} />
      <Text style={[styles.label, { color }]}>{label}</Text>
    </Pressable>
  );
}

const styles = createStyles({
  menu: { paddingHorizontal: 20, paddingBottom: 16 },
  question: { gap: 12, paddingTop: 8 },
  choice: { minHeight: 56 },
  icon: { width: 24, height: 24 },
  label: { flexShrink: 1, fontSize: '$14n' },
  delete: { marginTop: 8, backgroundColor: '$red4' },
});
