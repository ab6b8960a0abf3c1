/*
 * Lays out a section title that takes the free width of its line, followed by a ProgrammeButton if
 * button props are given.
 */
import { View } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import type { QVButtonProps } from '#/ui/buttons/QVButton';
import { Text } from '#/ui/text/Text';
import { ProgrammeButton } from '../parts/ProgrammeButton';

/** A heading, with a small button at the end of its line. */
export function HeadingRow({ title, button }: { title: string; button?: QVButtonProps }) {
  // The two styles come after the spread, so they win over any in the button props.
  return (
    <View style={styles.row}>
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      {button && <ProgrammeButton {...button} containerStyle={styles.pill} labelStyle={styles.label} />}
    </View>
  );
}

/**
 * The button wraps below the title when 130, the gap of 12 and 112, together 254, do not fit.
 */
const styles = createStyles({
  row: {
    minHeight: 44,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    columnGap: 12,
  },
  title: { flex: 1, minWidth: 130, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  pill: { minWidth: 112, minHeight: 44, paddingHorizontal: 16, paddingVertical: 4, borderRadius: 22 },
  label: { fontSize: '$12n' },
});
