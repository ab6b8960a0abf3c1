import { useState } from 'react';
import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { writtenDay } from '#/core/utils/dates';
import type { DateWheelProps } from '#/platform/views/datePicker';
import { Pressable } from '#/ui/buttons/Pressable';
import { askFirst } from '#/ui/overlays/askFirst';
import { Text } from '#/ui/text/Text';
import { DateWheel } from './DateWheel';

type Props = Omit<DateWheelProps, 'onChange'> & {
  title: string;
  /** The `value` was chosen before. Where the wheels only start there, whoever saves it unturned is asked. */
  isChosen: boolean;
  onSave: (date: Date) => void;
  saveColor: string;
};

/** The day on which the wheels began is no choice, though it may be the right one. */
export const askWhetherMeant = (day: Date, title: string, goOn: () => void): void =>
  askFirst({ title: t('isDayMeant', writtenDay(day)), body: title, isFact: true }, goOn);

/** The view of an action sheet in which a date or a time is turned and then saved. */
export function DateSheet({ title, isChosen, onSave, saveColor, value, ...wheel }: Props) {
  const [turned, setTurned] = useState<Date>();
  const date = turned ?? (isChosen ? value : undefined);
  return (
    <View style={styles.panel}>
      <Pressable
        testID="save_date"
        accessibilityLabel={`${t('save')}, ${title}`}
        onPress={() => (date ? onSave(date) : askWhetherMeant(value, title, () => onSave(value)))}
        style={({ pressed }) => [styles.header, pressed && styles.pressed]}
      >
        <Text style={styles.title}>{title}</Text>
        <Text testID="save" style={[styles.save, { color: saveColor }]}>
          {t('save')}
        </Text>
      </Pressable>
      <DateWheel {...wheel} start={value} value={date} onChange={setTurned} />
    </View>
  );
}

const styles = createStyles({
  panel: { gap: 16, paddingHorizontal: 16, paddingBottom: 32 },
  header: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 16 },
  pressed: { opacity: 0.6 },
  title: { flex: 1, color: '$gray2', fontFamily: '$fontBoldNew', fontSize: '$16n' },
  save: { fontFamily: '$fontBoldNew', fontSize: '$16n' },
});
