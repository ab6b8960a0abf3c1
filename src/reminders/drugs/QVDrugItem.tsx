import type { ReactNode } from 'react';
import { View } from 'react-native';
import { type Course, hasEnded, sayCourse } from '#/core/medicine/course';
import { asWritten } from '#/core/text/asWritten';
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
  /** Stands below the doses, but in edit mode. */
  children: ReactNode;
};

/** A drug with its doses. It takes presses only in edit mode. */
export function QVDrugItem({ course, onPress, children, ...row }: Props) {
  const { doses, end, instructions } = sayCourse(course);
  const lines = (
    <View style={styles.lines}>
      <Text style={styles.name}>{asWritten(row.name)}</Text>
      {!hasEnded(course.lastDay) &&
        doses.map(({ time, text }, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: two doses can be alike
          <View key={place} style={styles.dose}>
            <Text style={[styles.text, styles.time]}>{time}</Text>
            <Text style={[styles.text, styles.course]}>{text}</Text>
          </View>
        ))}
      {end ? <Text style={styles.text}>{end}</Text> : null}
      {instructions ? <Text style={styles.text}>{instructions}</Text> : null}
      {!row.editMode && children}
    </View>
  );
  return (
    <AlarmRow {...row} icon="ic_drugs_section">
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
  dose: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 8 },
  course: { growsFrom: 60 },
  text: { color: '$gray3', fontSize: '$11n', lineHeight: 22 },
  time: { minWidth: 72, color: '$gray2', fontFamily: '$fontBoldNew' },
});
