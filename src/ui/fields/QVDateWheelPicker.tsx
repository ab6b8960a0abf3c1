import { useEffect, useEffectEvent, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isoDay } from '#/core/time/dates';
import { dayOf } from '#/core/time/days';
import { generateStringArray } from '#/core/utils/lists';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { TextWheel, WheelFrame } from './WheelFrame';

const FIRST_YEAR = 1950;

type Parts = { year: number; month: number; day: number };

type Props = {
  /** Hears every real date that the wheels show, as "2026-03-05": first that of today. */
  onDateChanges?: (date: string) => void;
  /** Hears that the wheels show a day that no calendar has, such as the 31st of April. */
  onImpossibleDate?: () => void;
  /** Of the frame. */
  style?: StyleProp<ViewStyle>;
};

/** Day, month and year on three wheels that turn independently of each other. */
export function QVDateWheelPicker({ onDateChanges, onImpossibleDate, style }: Props) {
  const [shown, setShown] = useState(today);
  const date = realDate(shown);

  const tellFirst = useEffectEvent(() => date && onDateChanges?.(date));
  useEffect(() => void tellFirst(), []);

  const turn = (part: Partial<Parts>) => {
    const turned = { ...shown, ...part };
    setShown(turned);
    const chosen = realDate(turned);
    if (chosen) onDateChanges?.(chosen);
    else onImpossibleDate?.();
  };

  const wheels = [
    {
      label: t('daily-single'),
      items: numbers(1, 31),
      value: shown.day,
      onChange: (day: number) => turn({ day }),
    },
    {
      label: t('monthly-single'),
      items: numbers(1, 12),
      value: shown.month,
      onChange: (month: number) => turn({ month }),
    },
    {
      label: t('year'),
      items: numbers(FIRST_YEAR, today().year + 1),
      value: shown.year,
      onChange: (year: number) => turn({ year }),
    },
  ];

  return (
    <View style={styles.column}>
      <View style={styles.labels}>
        {wheels.map(({ label }) => (
          <Text key={label} accessible={false} style={styles.label}>
            {label}
          </Text>
        ))}
      </View>
      <WheelFrame style={style}>
        {wheels.map((wheel) => (
          <TextWheel key={wheel.label} {...wheel} />
        ))}
      </WheelFrame>
      {!date && (
        <AnnouncedText accessibilityRole="alert" style={styles.warning}>
          {t('please_enter_valid_date')}
        </AnnouncedText>
      )}
    </View>
  );
}

function numbers(first: number, last: number) {
  return generateStringArray(first, last).map((label) => ({ label, value: Number(label) }));
}

function today(): Parts {
  const now = new Date();
  return { year: now.getFullYear(), month: now.getMonth() + 1, day: now.getDate() };
}

function realDate({ year, month, day }: Parts): string | undefined {
  const date = dayOf(`${year}-${month}-${day}`);
  return date.isValid() ? isoDay(date) : undefined;
}

const styles = createStyles({
  column: { gap: 6 },
  labels: { flexDirection: 'row' },
  label: { flex: 1, color: '$gray2', fontSize: '$12n', textAlign: 'center', textTransform: 'capitalize' },
  warning: { color: '$red4', fontSize: '$12n', lineHeight: 24, textAlign: 'center' },
});
