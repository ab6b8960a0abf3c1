/*
 * Two buttons that the tracker's cards and its chart share, one to add a reading and one to open a
 * filter. Both only report the press; what follows is up to the caller.
 */
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { ProgrammeButton } from '#/programmes/parts/ProgrammeButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

export function NewReadingButton({ onPress }: { onPress: () => void }) {
  return (
    <ProgrammeButton label={t('newTracker')} icon="ic_plus" onPress={onPress} containerStyle={styles.add} />
  );
}

/** `subject` tells a screen reader which of the two on a screen this one is. */
export function FilterButton({ subject, onPress }: { subject: string; onPress: () => void }) {
  // The spoken label adds the subject, as in "Filter: Graph", while the visible text stays the
  // same on each button.
  return (
    <Pressable
      accessibilityLabel={`${t('cdmFilter')}: ${subject}`}
      onPress={onPress}
      style={({ pressed }) => [styles.filter, pressed && styles.pressed]}
    >
      <QVImage source="ic_filter" tintColor={themeValue('$blue6')} style={styles.icon} />
      <Text style={styles.filterLabel}>{t('cdmFilter')}</Text>
    </Pressable>
  );
}

/**
 * The filter's minHeight keeps it tall enough for a finger, although its icon is only 18 high.
 */
const styles = createStyles({
  add: { paddingHorizontal: 20 },
  icon: { width: 18, height: 18 },
  filter: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6, paddingStart: 12 },
  filterLabel: { color: '$blue6', fontFamily: '$fontBoldNew', fontSize: '$12n' },
  pressed: { opacity: 0.6 },
});
