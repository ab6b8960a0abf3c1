import { View } from 'react-native';

import type { Consultation } from '#/core/records/consultations';
import { createStyles, themeValue } from '#/core/theme/styles';
import { givenName } from '#/core/utils/people';
import { QVImage } from '#/ui/QVImage';
import { Text } from '#/ui/Text';

/** Whom a consultation is about. */
export function PatientChip({ name, testID }: { name?: string; testID?: string }) {
  if (!name) return null;
  return (
    <View style={styles.chip}>
      <QVImage source="ic_avatar" tintColor={themeValue('$gray2')} style={{ size: 14 }} />
      <Text testID={testID} numberOfLines={1} style={styles.name}>
        {name}
      </Text>
    </View>
  );
}

/** The same by the given name. Records differ in where they name the patient. */
export function PatientOf({ consultation }: { consultation: Partial<Consultation> }) {
  const { phr, patient, info } = consultation;
  return <PatientChip name={givenName(phr?.name ?? patient?.name ?? info?.patient?.name)} />;
}

const styles = createStyles({
  chip: {
    maxWidth: 140,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: 14,
    backgroundColor: '$gray7',
  },
  name: { flexShrink: 1, color: '$gray2', fontSize: '$11n', lineHeight: 22 },
});
