import { useState } from 'react';
import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { type DateWheelProps, PhoneDateWheel } from '#/platform/pickers/datePicker';
import { WheelPicker } from '#/platform/pickers/wheelPicker';
import { Text } from '#/ui/text/Text';
import { atNoon, dateParts, type Turned, turnedDate, turnedTo, withinLimits } from './dateParts';

const partLabels = {
  day: 'daily-single',
  month: 'monthly-single',
  year: 'year',
  hour: 'hours',
  minute: 'minutes',
} as const;

type Props = Omit<DateWheelProps, 'value'> & {
  /** None before the wheels are turned. They start with now, which is no choice yet, though it be the right day. */
  value: Date | undefined;
};

/** A date or a time to turn, within a screen or a sheet. */
export function DateWheel(wheel: Props) {
  const [first] = useState(() => withinLimits(new Date(), wheel));
  const props = atNoon({ ...wheel, value: wheel.value ?? first });
  return PhoneDateWheel ? <PhoneDateWheel {...props} /> : <PartWheels {...props} />;
}

/** Who turns the day before its month may pass one that has not come yet. The next turn goes by what was meant. */
function PartWheels({ mode, value: date, onChange, ...limits }: DateWheelProps) {
  const [last, setLast] = useState<{ meant: Turned; given: Date }>();
  const meant = last?.given.getTime() === date.getTime() ? last.meant : turnedTo(date);

  const turn = (part: Partial<Turned>) => {
    const next = { ...meant, ...part };
    const given = turnedDate(next, limits);
    setLast({ meant: next, given });
    onChange(given);
  };

  return (
    <View style={styles.row}>
      {dateParts(mode, date, limits).map(({ name, value, items }) => (
        <View key={name} style={styles.part}>
          <Text accessible={false} style={styles.label}>
            {t(partLabels[name])}
          </Text>
          <WheelPicker
            items={items}
            value={value}
            onChange={(next) => turn({ [name]: next })}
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
