import { View } from 'react-native';

import type { PhrPerson } from '#/core/records/health';
import { createStyles } from '#/core/theme/styles';
import { isOwnPerson } from '#/phr/shared/relations';
import { Text } from '#/ui/text/Text';
import { PersonPicture } from './PersonPicture';

/** Says above questions whom they are about, unless that is the member: they say "you", whoever the patient is. */
export function Whose({ patient }: { patient: PhrPerson }) {
  if (isOwnPerson(patient)) return null;
  return (
    <View style={styles.line}>
      <PersonPicture person={patient} size={28} />
      <Text testID="whose" numberOfLines={1} style={styles.name}>
        {patient.name}
      </Text>
    </View>
  );
}

const styles = createStyles({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 16,
  },
  name: { flexShrink: 1, color: '$gray2', fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
});
