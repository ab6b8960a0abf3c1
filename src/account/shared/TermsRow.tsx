import { View } from 'react-native';
import { navigate } from '#/core/navigation';
import type { TextKey } from '#/core/text/translate';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVPlainButton } from '#/ui/buttons/QVPlainButton';
import { QVCheckBox } from '#/ui/choices/QVCheckBox';

type Props = { note?: TextKey; testID?: string; hasAgreed: boolean; onChange: (agreed: boolean) => void };

/** The consent to the terms of use, with the way to read them. */
export function TermsRow({ note = 'serviceConditionNote', testID = 'terms', hasAgreed, onChange }: Props) {
  const consent = `${t(note)} ${t('serviceCondition')}`;
  return (
    <View style={styles.row}>
      <QVCheckBox testID={testID} accessibilityLabel={consent} checked={hasAgreed} valueChanged={onChange} />
      <QVPlainButton
        preLabel={t(note)}
        label={t('serviceCondition')}
        accessibilityLabel={`${consent}, ${t('readMore')}`}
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
