/*
 * Builds the action sheet for one consultation, with a row for the chat log when the medium is a
 * chat and a row for deletion. Deletion takes two steps: its row calls show() again with a
 * question, and the caller's callback runs from the button in that question. Both views go through
 * the one QVActionSheet, so this code holds no state of its own.
 */
import { View } from 'react-native';

import { recordStyles } from '#/consultation/records/recordStyles';
import { isChat } from '#/consultation/shared/consultationRecord';
import { navigate } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { MenuRow } from '#/ui/buttons/MenuRow';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { Text } from '#/ui/text/Text';

/**
 * Returns a press handler that calls hide() first and next() straight after it, without waiting
 * for anything in between.
 */
const closing = (next: () => void) => () => {
  QVActionSheet.hide();
  next();
};

/** `onDelete` follows the member's confirmation. */
export function showMenu({ consultation_id, medium }: Consultation, onDelete: () => void): void {
  // One row is marked as first in either case: the chat row for a chat, otherwise the delete row.
  // Both conditions test the same isChat(medium), so they have to change together.
  const customView = (
    <View style={styles.menu}>
      {isChat(medium) && (
        <MenuRow
          isFirst
          isFlush
          icon="ic_chat_new_1"
          label={t('consultation_details_show_chat_log')}
          onPress={closing(() => navigate('QVChatLog', { consultationId: consultation_id }))}
        />
      )}
      <MenuRow
        isFirst={!isChat(medium)}
        isFlush
        isRed
        hideArrow
        icon="ic_trash_delete"
        label={t('deleteConsCta')}
        onPress={() => confirmDelete(onDelete)}
      />
    </View>
  );
  QVActionSheet.show({ customView });
}

/**
 * Reached from the delete row while the menu is still up, as that row does not go through
 * closing(). Cancel just hides the sheet, so onDelete is not called.
 */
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

const styles = createStyles({
  menu: { paddingHorizontal: 20, paddingBottom: 16 },
  question: { gap: 12, paddingTop: 8 },
  delete: { marginTop: 8, backgroundColor: '$red4' },
});
