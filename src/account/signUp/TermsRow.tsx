import { View } from 'react-native';
import { navigate } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVPlainButton } from '#/ui/buttons/QVPlainButton';
import { QVCheckBox } from '#/ui/choices/QVCheckBox';

/** The consent to the terms of use, with the way to read them. */
export function TermsRow({ onChange }: { onChange: (agreed: boolean) => void }) {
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
  row: { flexDirection: 'row', alignItems: 'center', marginBottom: 16 },
  // The box takes presses beside it, too.
  text: { flexShrink: 1, marginStart: -10 },
});
