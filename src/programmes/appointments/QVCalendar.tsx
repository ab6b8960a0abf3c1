import type { Dayjs } from 'dayjs';
import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { formatDate, isoDay } from '#/core/time/dates';
import { dayOf, today } from '#/core/time/days';
import { isRTL } from '#/platform/language';
import { disabledState } from '#/ui/buttons/disabledState';
import { IconButton } from '#/ui/buttons/IconButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { Text } from '#/ui/text/Text';

const WEEK = [0, 1, 2, 3, 4, 5, 6];

type Props = {
  /** The selected day, whose week is shown. */
  date: Date;
  onChange: (date: Date, day: string) => void;
  /** Gets the Saturday of the week to show. */
  onChangeWeek: (saturday: Date) => void;
};

const saturdayOf = (day: Dayjs): Dayjs => day.subtract((day.day() + 1) % 7, 'day');

/** A week from Saturday to Friday, in English in both languages. It never goes back before today. */
export function QVCalendar({ date, onChange, onChangeWeek }: Props) {
  const selected = dayOf(date).locale('en');
  const saturday = saturdayOf(selected);
  const choose = (day: Dayjs) => onChange(day.toDate(), isoDay(day));

  const toPreviousWeek = () => {
    const previous = saturday.subtract(1, 'week');
    if (previous.isAfter(today(), 'day')) onChangeWeek(previous.toDate());
    else choose(today());
  };
  const arrow = { icon: 'ic_arrow_left7', tintColor: themeValue('$blue6') } as const;

  return (
    <View style={styles.calendar}>
      <View style={styles.head}>
        <Text style={styles.selectedDay}>
          {formatDate(selected, isRTL() ? 'dddd، D MMMM YYYY' : 'dddd, DD MMMM YYYY')}
        </Text>
        <IconButton
          {...arrow}
          testID="previous_week"
          label={t('previousWeek')}
          onPress={toPreviousWeek}
          style={[styles.arrow, isRTL() && styles.mirrored]}
        />
        <IconButton
          {...arrow}
          testID="next_week"
          label={t('nextWeek')}
          onPress={() => onChangeWeek(saturday.add(1, 'week').toDate())}
          style={[styles.arrow, !isRTL() && styles.mirrored]}
        />
      </View>
      <View accessibilityRole="radiogroup" style={styles.week}>
        {WEEK.map((place) => {
          const day = saturday.add(place, 'day');
          return <Day key={place} day={day} isSelected={day.isSame(selected, 'day')} onChoose={choose} />;
        })}
      </View>
    </View>
  );
}

function Day({
  day,
  isSelected,
  onChoose,
}: {
  day: Dayjs;
  isSelected: boolean;
  onChoose: (day: Dayjs) => void;
}) {
  const isPast = day.isBefore(today(), 'day');
  return (
    <Pressable
      testID={`day_${isoDay(day)}`}
      accessibilityRole="radio"
      aria-checked={isSelected}
      {...disabledState(isPast)}
      onPress={() => isPast || onChoose(day)}
      style={[styles.day, isSelected && styles.selected]}
    >
      {/* Seven fit side by side only so. The chosen day is written out above. */}
      <Text maxFontSizeMultiplier={1.1} style={[styles.name, isSelected && styles.white]}>
        {formatDate(day, 'ddd')}
      </Text>
      <Text style={[styles.number, isPast && styles.past, isSelected && styles.white]}>
        {day.format('DD')}
      </Text>
    </Pressable>
  );
}

const styles = createStyles({
  calendar: {
    gap: 8,
    paddingHorizontal: 6,
    paddingVertical: 10,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 14,
    backgroundColor: 'white',
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingStart: 8, paddingEnd: 4 },
  selectedDay: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$12n', lineHeight: 22 },
  arrow: { borderRadius: 10, backgroundColor: '$backgroundBlue' },
  mirrored: { transform: [{ scaleX: -1 }] },
  week: { flexDirection: 'row' },
  day: { flex: 1, minHeight: 60, alignItems: 'center', justifyContent: 'center', borderRadius: 10 },
  selected: { backgroundColor: '$blue6' },
  name: { color: '$gray3', fontSize: '$11n', lineHeight: 20 },
  number: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  past: { color: '$gray5' },
  white: { color: 'white' },
});
