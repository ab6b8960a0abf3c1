import { useState } from 'react';
import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { type DateWheelProps, PhoneDateWheel } from '#/platform/views/datePicker';
import { WheelPicker } from '#/platform/views/wheelPicker';
import { Text } from '#/ui/text/Text';
import { atNoon, dateParts, withinLimits, withPart } from './dateParts';

const partLabels = {
  day: 'daily-single',
  month: 'monthly-single',
  year: 'year',
  hour: 'hours',
  minute: 'minutes',
} as const;

type Props = Omit<DateWheelProps, 'value'> & {
  /** None before the wheels are turned. They start at this moment, or next to it, which is no choice yet. */
  value: Date | undefined;
};

/** A date or a time to turn, within a screen or a sheet. */
export function DateWheel(wheel: Props) {
  const [start] = useState(() => withinLimits(new Date(), wheel));
  const props = atNoon({ ...wheel, value: wheel.value ?? start });
  if (PhoneDateWheel) return <PhoneDateWheel {...props} />;

  const { mode, value: date, onChange, locale, ...limits } = props;
  return (
    <View style={styles.row}>
      {dateParts(mode, date, limits, locale).map(({ name, value, items }) => (
        <View key={name} style={styles.part}>
          <Text accessible={false} style={styles.label}>
            {t(partLabels[name])}
          </Text>
          <WheelPicker
            items={items}
            value={value}
            onChange={(next) => onChange(withPart(date, name, next, limits))}
            label={t(partLabels[name])}
            textStyle={styles.item}
          />
        </View>
      ))}
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', gap: 8 },
  part: { flex: 1, gap: 4 },
  label: { color: '$gray3', fontSize: '$10n', textAlign: 'center', textTransform: 'capitalize' },
  item: { fontFamily: '$fontBoldNew', fontSize: '$14n' },
});
