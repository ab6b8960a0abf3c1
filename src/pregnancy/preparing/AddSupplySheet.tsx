import { useState } from 'react';
import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVTextField } from '#/ui/fields/QVTextField';
import { useCloseSheet } from '#/ui/overlays/useCloseSheet';
import { AnnouncedText } from '#/ui/text/announcements';

/** The view of the sheet in which a thing is added to the list. */
export function AddSupplySheet({ onAdd }: { onAdd: (item: string) => void }) {
  const close = useCloseSheet();
  const [item, setItem] = useState('');
  const [wasEmpty, setWasEmpty] = useState(false);

  const add = () => {
    if (!item.trim()) return setWasEmpty(true);
    onAdd(item);
    close();
  };

  return (
    <View style={styles.sheet}>
      <QVTextField
        testID="supply"
        placeholder={t('addBirthSupplyPlaceHolder')}
        maxLength={1000}
        onChangeText={setItem}
      />
      {wasEmpty && (
        <AnnouncedText accessibilityRole="alert" style={styles.error}>
          {t('field_validation_error')}
        </AnnouncedText>
      )}
      <QVButton testID="save_supply" label={t('addBirthSupply')} onPress={add} />
      <QVButton secondary label={t('backBirthSupply')} onPress={close} />
    </View>
  );
}

const styles = createStyles({
  sheet: { gap: 12, padding: 16, paddingBottom: 24 },
  error: { marginTop: -12, color: '$red4', fontSize: '$12n' },
});
