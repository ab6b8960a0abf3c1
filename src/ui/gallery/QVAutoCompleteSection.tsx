import { useState } from 'react';
import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVAutoCompleteActionSheet } from '#/ui/search/QVAutoCompleteActionSheet';
import { Text } from '../text/Text';

export function QVAutoCompleteSection() {
  const [added, setAdded] = useState('');
  const open = () =>
    QVActionSheet.show({
      customView: (
        <QVAutoCompleteActionSheet
          term_type_id={1}
          takesWords
          multiple
          popUpTitle={t('phr_add_diseases_name')}
          placeholder={t('searchAutoCompleteHintDiseases')}
          onAddData={(rows) => setAdded(rows.map(({ title }) => title).join(', '))}
        />
      ),
    });
  return (
    <View>
      <QVButton label={t('searchAutoCompleteHintDiseases')} onPress={open} />
      <Text testID="added">{added}</Text>
    </View>
  );
}
