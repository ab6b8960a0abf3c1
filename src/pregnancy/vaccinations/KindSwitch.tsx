import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { Text } from '#/ui/text/Text';
import { type VaccineKind, vaccineKinds } from './schedule';

/** Required vaccines, or optional ones. */
export function KindSwitch({
  value,
  onChange,
}: {
  value: VaccineKind;
  onChange: (kind: VaccineKind) => void;
}) {
  return (
    <View style={styles.row}>
      {vaccineKinds.map((kind) => (
        <Pressable
          key={kind}
          testID={`kind_${kind}`}
          accessibilityRole="radio"
          aria-checked={kind === value}
          onPress={() => onChange(kind)}
          style={[styles.pill, kind === value && styles.chosen]}
        >
          <Text style={[styles.label, kind === value && styles.chosenLabel]}>{t(kind)}</Text>
        </Pressable>
      ))}
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', padding: 4, borderRadius: 26, backgroundColor: '$gray7' },
  pill: { flex: 1, minHeight: 44, justifyContent: 'center', paddingHorizontal: 6, borderRadius: 22 },
  chosen: { backgroundColor: '$primaryColor' },
  label: {
    color: '$gray2',
    fontFamily: '$fontBoldNew',
    fontSize: '$12n',
    lineHeight: 22,
    textAlign: 'center',
  },
  chosenLabel: { color: 'white' },
});
