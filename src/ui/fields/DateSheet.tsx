import { useState } from 'react';
import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import type { DateWheelProps } from '#/platform/views/datePicker';
import { disabledState } from '#/ui/buttons/disabledState';
import { Pressable } from '#/ui/buttons/Pressable';
import { Text } from '#/ui/text/Text';
import { DateWheel } from './DateWheel';

type Props = Omit<DateWheelProps, 'onChange'> & {
  title: string;
  /** The `value` was chosen before. Where the wheels only start there, it is none until they are turned. */
  isChosen: boolean;
  onSave: (date: Date) => void;
  saveColor: string;
};

/** The view of an action sheet in which a date or a time is turned and then saved. */
export function DateSheet({ title, isChosen, onSave, saveColor, value, ...wheel }: Props) {
  const [turned, setTurned] = useState<Date>();
  const date = turned ?? (isChosen ? value : undefined);
  return (
    <View style={styles.panel}>
      <Pressable
        testID="save_date"
        accessibilityLabel={`${t('save')}, ${title}`}
        {...disabledState(!date)}
        onPress={() => date && onSave(date)}
        style={({ pressed }) => [styles.header, pressed && date && styles.pressed]}
      >
        <Text style={styles.title}>{title}</Text>
        <Text testID="save" style={[styles.save, { color: date ? saveColor : themeValue('$gray4') }]}>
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
