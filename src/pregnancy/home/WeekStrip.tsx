import { useEffect, useRef, useState } from 'react';
import { Platform, ScrollView, View } from 'react-native';
import type { BabyGender } from '#/core/records/pregnancy';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { FULL_TERM_WEEKS } from '#/pregnancy/shared/weeks';
import { Pressable } from '#/ui/buttons/Pressable';
import { ProgressRing } from '#/ui/status/ProgressRing';
import { Text } from '#/ui/text/Text';

const BUBBLE = 70;
/** A bubble with the room at its sides. */
const STEP = 80;
const WEEKS = Array.from({ length: FULL_TERM_WEEKS }, (_, place) => place + 1);

type Props = {
  week: number;
  /** In weeks: how far the ring around the selected bubble is filled, and where it glides from. */
  ring: { from: number; to: number };
  gender?: BabyGender;
  onSelect: (week: number) => void;
};

/** The forty weeks in a row, with the selected one in the middle. */
export function WeekStrip({ week, ring, gender, onSelect }: Props) {
  const strip = useRef<ScrollView>(null);
  const [width, setWidth] = useState(0);
  const hasScrolled = useRef(false);

  useEffect(() => {
    if (width === 0) return;
    strip.current?.scrollTo({ x: offsetOf(week, width), animated: hasScrolled.current });
    hasScrolled.current = true;
  }, [week, width]);

  return (
    <ScrollView
      ref={strip}
      horizontal
      accessibilityRole="radiogroup"
      accessibilityLabel={t('pregnancyJournyHeader')}
      showsHorizontalScrollIndicator={false}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      {WEEKS.map((number) => (
        <Pressable
          key={number}
          testID={`week_${number}`}
          accessibilityRole="radio"
          accessibilityLabel={`${t('theWeek')} ${number}`}
          aria-checked={number === week}
          onPress={() => onSelect(number)}
          style={styles.place}
        >
          {number === week ? (
            <ProgressRing
              size={BUBBLE}
              thickness={5}
              share={ring.to / FULL_TERM_WEEKS}
              from={ring.from / FULL_TERM_WEEKS}
              color={themeValue(gender === 'male' ? '$blue' : '$pink')}
              trackColor="rgba(255, 255, 255, 0.25)"
            >
              <View style={[styles.disc, styles.selectedDisc]}>
                <Text maxFontSizeMultiplier={1} style={styles.word}>
                  {t('theWeek')}
                </Text>
                <Text maxFontSizeMultiplier={1} style={[styles.number, styles.selectedNumber]}>
                  {number}
                </Text>
              </View>
            </ProgressRing>
          ) : (
            <View style={styles.disc}>
              <Text maxFontSizeMultiplier={1.3} style={styles.number}>
                {number}
              </Text>
            </View>
          )}
        </Pressable>
      ))}
    </ScrollView>
  );
}

/** The offset that centres a week. In a mirrored strip a phone counts from the left end, a browser below zero. */
function offsetOf(week: number, width: number): number {
  const farthest = FULL_TERM_WEEKS * STEP - width;
  const fromStart = Math.max(0, Math.min(farthest, (week - 0.5) * STEP - width / 2));
  if (!isRTL()) return fromStart;
  return Platform.OS === 'web' ? -fromStart : farthest - fromStart;
}

const styles = createStyles({
  place: { width: STEP, height: BUBBLE, alignItems: 'center', justifyContent: 'center' },
  disc: {
    width: 54,
    height: 54,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 27,
    backgroundColor: 'rgba(23, 23, 37, 0.14)',
  },
  selectedDisc: { backgroundColor: 'white' },
  word: { color: '$primaryColor', fontSize: '$9n', lineHeight: 14 },
  number: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$16n' },
  selectedNumber: { color: '$primaryColor', fontSize: '$18n', lineHeight: 24 },
});
