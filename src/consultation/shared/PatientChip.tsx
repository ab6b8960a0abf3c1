/*
 * Shows a patient's short name beside an avatar in a small rounded chip. PatientOf takes a
 * consultation record, takes the first name it finds in the order phr, patient, patient.phr,
 * info.patient, shortens it and hands it to PatientChip, which does the drawing.
 */
import { View } from 'react-native';

import type { Consultation } from '#/core/records/consultations';
import { createStyles, themeValue } from '#/core/theme/styles';
import { shortName } from '#/phr/shared/shortName';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

/** Whom a consultation is about. */
export function PatientChip({ name, testID }: { name?: string; testID?: string }) {
  // An undefined or empty name draws nothing, so callers can render the chip without checking
  // first.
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

/**
 * Limits the lookup to the three fields it reads, so partial records fit too.
 */
type Named = Pick<Consultation, 'phr' | 'patient' | 'info'>;

/** The patient's short name. Records differ in where they have it. */
const patientOf = ({ phr, patient, info }: Named): string | undefined =>
  shortName(phr?.name ?? patient?.name ?? patient?.phr?.name ?? info?.patient?.name);

export const PatientOf = ({ consultation }: { consultation: Named }) => (
  <PatientChip name={patientOf(consultation)} />
);

/**
 * The name may shrink within the 140 limit, which cuts a long one to a single line.
 */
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
