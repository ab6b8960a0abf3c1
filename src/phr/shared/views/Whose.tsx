import { type StyleProp, View, type ViewStyle } from 'react-native';

import type { PhrPerson } from '#/core/records/health';
import { createStyles } from '#/core/theme/styles';
import { isOwnPerson } from '#/phr/shared/relations';
import { Text } from '#/ui/text/Text';
import { PersonPicture } from './PersonPicture';

type Props = { patient: PhrPerson; style?: StyleProp<ViewStyle> };

/** Says above questions whom they are about, unless that is the member: they say "you", whoever the patient is. */
export function Whose({ patient, style }: Props) {
  if (isOwnPerson(patient)) return null;
  return (
    <View style={[styles.line, style]}>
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
