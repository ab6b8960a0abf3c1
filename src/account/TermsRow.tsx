/*
 * Pairs a check box, which reports consent through onChange, with a text button that only opens
 * the terms, so reading them leaves the consent as it was.
 */
import { View } from 'react-native';

import { navigate } from '#/core/navigation';
import { createStyles } from '#/core/styles';
import { t } from '#/core/translate';
import { QVCheckBox } from '#/ui/QVCheckBox';
import { QVPlainButton } from './QVPlainButton';

/** The consent to the terms of use, with the way to read them. */
export function TermsRow({ onChange }: { onChange: (agreed: boolean) => void }) {
  // The check box speaks both parts of the sentence, because the visible words belong to the
  // button.
  return (
    <View style={styles.row}>
      <QVCheckBox
        testID="terms"
        accessibilityLabel={`${t('serviceConditionNote')} ${t('serviceCondition')}`}
        valueChanged={onChange}
      />
      <QVPlainButton
        preLabel={t('serviceConditionNote')}
        label={t('serviceCondition')}
        onPress={() => navigate('QVTermsAndConditions')}
        containerStyle={styles.text}
      />
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center', marginVertical: 4 },
  text: { flexShrink: 1 },
});
