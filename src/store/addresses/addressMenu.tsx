import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { MenuRow } from '#/ui/buttons/MenuRow';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { Text } from '#/ui/text/Text';

const closeAnd = (action: () => void) => () => {
  QVActionSheet.hide();
  action();
};

/** What can be done with a saved address. Deleting is asked about once more. */
export function showAddressMenu({ onEdit, onDelete }: { onEdit: () => void; onDelete: () => void }): void {
  QVActionSheet.show({
    customView: (
      <View style={styles.panel}>
        <MenuRow isFirst isFlush icon="ic_editNew" label={t('EditAddress')} onPress={closeAnd(onEdit)} />
        <MenuRow
          isFlush
          icon="ic_trashReskin2"
          label={t('deleteAddress')}
          onPress={() => confirm(onDelete)}
        />
      </View>
    ),
  });
}

function confirm(onDelete: () => void): void {
  QVActionSheet.show({
    customView: (
      <View style={[styles.panel, styles.question]}>
        <View style={styles.circle}>
          <QVImage source="ic_reskinLocation2" tintColor="white" style={{ size: 36 }} />
        </View>
        <Text accessibilityRole="header" style={styles.title}>
          {t('deleteAddressesValidation')}
        </Text>
        <View style={styles.buttons}>
          <QVButton secondary label={t('back')} onPress={QVActionSheet.hide} containerStyle={styles.button} />
          <QVButton label={t('delete')} onPress={closeAnd(onDelete)} containerStyle={styles.button} />
        </View>
      </View>
    ),
  });
}

const styles = createStyles({
  panel: { padding: 16 },
  question: { alignItems: 'center', gap: 16, paddingTop: 24 },
  circle: {
    width: 72,
    height: 72,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 36,
    backgroundColor: '$primaryColor',
  },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28, textAlign: 'center' },
  buttons: { alignSelf: 'stretch', flexDirection: 'row', gap: 12 },
  button: { flex: 1 },
});
