import { View } from 'react-native';
import { sayPrescription } from '#/core/medicine/course';
import type { PrescribedDrug } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Text } from '#/ui/text/Text';

/** What the doctor has written, to set the reminder by. */
export function Prescribed({ drug }: { drug: PrescribedDrug }) {
  const { dose, duration, instructions } = sayPrescription(drug);
  const lines = [dose, duration, instructions].filter(Boolean);
  if (lines.length === 0) return null;
  return (
    <View testID="prescribed" style={styles.box}>
      <Text style={styles.title}>{t('asPrescribed')}</Text>
      {lines.map((line) => (
        <Text key={line} style={styles.line}>
          {line}
        </Text>
      ))}
    </View>
  );
}

const styles = createStyles({
  box: { marginBottom: 16, padding: 12, borderRadius: 12, backgroundColor: '$componentBackground' },
  title: { fontFamily: '$fontBoldNew', fontSize: '$12n', lineHeight: 24 },
  line: { color: '$gray2', fontSize: '$12n', lineHeight: 24 },
});
