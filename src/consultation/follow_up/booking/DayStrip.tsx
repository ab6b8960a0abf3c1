/*
 * Draws the bookable days as a sideways row of radio buttons, about four in view, and scrolls so
 * that firstItem stands first. The width measured on layout gives the item width, which sets the
 * snapping and the scroll offset alike. Before that measurement both widths are 0, the items take
 * their natural size and nothing snaps. The selected day belongs to the parent, which hears of a
 * press through onSelect.
 */
import { useEffect, useRef, useState } from 'react';
import { Platform, ScrollView, View } from 'react-native';
import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { Pressable } from '#/ui/buttons/Pressable';
import { useGrown } from '#/ui/hooks/useGrown';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import type { Day } from './days';

const IN_VIEW = 4;
/** On each side: the next days look in, to show that there are more. */
const PEEK = 12;

type Props = {
  days: Day[];
  selected?: string;
  /** The place of the day that is to stand first in view. */
  firstItem: number;
  onSelect: (date: string) => void;
};

export function DayStrip({ days, selected, firstItem, onSelect }: Props) {
  const strip = useRef<ScrollView>(null);
  const [width, setWidth] = useState(0);
  const leastWidth = useGrown(66);
  // A strip 384 wide leaves 360 after the peeks, so each day gets 90. When a quarter falls below
  // the least width, that width holds and fewer than four days fit. An unmeasured 0 stays 0, so
  // the least width does not pass for a measurement.
  const itemWidth = width && Math.max(width / IN_VIEW, leastWidth);
  const count = days.length;

  // On the first run itemWidth is 0 and so is the offset. The run that counts comes after the
  // layout, which is why itemWidth is among the dependencies.
  useEffect(() => {
    strip.current?.scrollTo({ x: offsetOf(firstItem, count) * itemWidth });
  }, [firstItem, count, itemWidth]);

  return (
    <ScrollView
      ref={strip}
      horizontal
      role="radiogroup"
      snapToInterval={itemWidth || undefined}
      decelerationRate="fast"
      onLayout={(event) => setWidth(event.nativeEvent.layout.width - 2 * PEEK)}
      style={styles.strip}
      contentContainerStyle={styles.days}
    >
      {days.map(({ day, date, viewDate }) => (
        <View key={date} style={[styles.place, width > 0 && { width: itemWidth }]}>
          <Pressable
            testID={`day_${date}`}
            accessibilityRole="radio"
            aria-checked={date === selected}
            onPress={() => onSelect(date)}
            style={[styles.day, date === selected && styles.selected]}
          >
            <Text numberOfLines={1} style={[styles.name, date === selected && styles.onSelected]}>
              {day}
            </Text>
            <Text style={[styles.date, date === selected && styles.onSelected]}>{leftToRight(viewDate)}</Text>
          </Pressable>
        </View>
      ))}
    </ScrollView>
  );
}

/** In days. From right to left a browser counts down from zero, while a phone still counts from the left edge. */
function offsetOf(firstItem: number, count: number): number {
  // With 10 days the strip can start at day 6 at the latest, so a firstItem of 8 becomes 6. From
  // right to left, a firstItem of 2 gives -2 in a browser and 6 - 2 = 4 on a phone. Up to four
  // days give a last of 0, and the strip stays at its start.
  const last = Math.max(0, count - IN_VIEW);
  const first = Math.min(firstItem, last);
  if (!isRTL()) return first;
  return Platform.OS === 'web' ? -first : last - first;
}

const styles = createStyles({
  strip: { flexGrow: 0, marginHorizontal: -16 },
  days: { paddingHorizontal: PEEK },
  place: { paddingHorizontal: 4, paddingBottom: 8 },
  day: {
    minHeight: 64,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
  },
  selected: { borderColor: '$primaryColor', backgroundColor: '$primaryColor' },
  name: { color: '$gray2', fontSize: '$10n', lineHeight: 22 },
  date: { fontFamily: '$fontBoldNew', fontSize: '$12n', lineHeight: 24 },
  onSelected: { color: 'white' },
});
