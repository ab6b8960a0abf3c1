/*
 * Draws one drug as a row: its name, its doses with time and amount, and the end of the course.
 * The texts come from sayCourse, and AlarmRow puts the frame around them. The same lines serve
 * both modes, and in edit mode they are wrapped in a button that opens the drug.
 */
import { View } from 'react-native';
import { type Course, hasEnded, sayCourse } from '#/core/medicine/course';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { RowArrow } from '#/ui/icons/RowArrow';
import { Text } from '#/ui/text/Text';
import { AlarmRow } from '../AlarmRow';

type Props = {
  name: string;
  course: Course;
  editMode: boolean;
  isLatest: boolean;
  onPress: () => void;
  onDelete: () => void;
};

/** A drug with its doses. It takes presses only in edit mode. */
export function QVDrugItem({ course, onPress, ...row }: Props) {
  const { doses, end } = sayCourse(course);
  // Once the last day has passed, the doses are left out and the name and end remain. A missing or
  // empty end gives null, since React Native allows no bare text inside a View.
  const lines = (
    <View style={styles.lines}>
      <Text style={styles.name}>{row.name}</Text>
      {!hasEnded(course.lastDay) &&
        doses.map(({ time, text }, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: two doses can be alike
          <View key={place} style={styles.dose}>
            <Text style={[styles.text, styles.time]}>{time}</Text>
            <Text style={[styles.text, styles.lines]}>{text}</Text>
          </View>
        ))}
      {end ? <Text style={styles.text}>{end}</Text> : null}
    </View>
  );
  // The row props do not include onPress, which was taken out above, so AlarmRow cannot call it.
  return (
    <AlarmRow {...row}>
      {row.editMode ? (
        <Pressable
          accessibilityLabel={`${t('modify')} ${row.name}`}
          onPress={onPress}
          style={({ pressed }) => [styles.opener, pressed && styles.pressed]}
        >
          {lines}
          <RowArrow />
        </Pressable>
      ) : (
        lines
      )}
    </AlarmRow>
  );
}

const styles = createStyles({
  opener: { flex: 1, minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 8 },
  pressed: { opacity: 0.6 },
  lines: { flex: 1 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  dose: { flexDirection: 'row', gap: 8 },
  text: { color: '$gray3', fontSize: '$11n', lineHeight: 22 },
  time: { minWidth: 72, color: '$gray2', fontFamily: '$fontBoldNew' },
});
