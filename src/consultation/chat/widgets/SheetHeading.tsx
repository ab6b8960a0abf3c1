/*
 * Draws the top row of an action sheet: the title as a header for screen readers, and the button
 * that closes the sheet.
 */
import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { IconButton } from '#/ui/buttons/IconButton';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { Text } from '#/ui/text/Text';

/** A sheet's title, with the mark that closes it. */
export function SheetHeading({ title }: { title: string }) {
  // The button calls `QVActionSheet.hide` directly, so a sheet that uses this row need not pass a
  // way to close.
  return (
    <View style={styles.row}>
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      <IconButton
        icon="ic_close_popup"
        label={t('close')}
        onPress={QVActionSheet.hide}
        style={styles.close}
      />
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  close: { marginEnd: -12 },
});
