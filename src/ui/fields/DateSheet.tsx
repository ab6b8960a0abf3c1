import { useState } from 'react';
import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import type { DateWheelProps } from '#/platform/pickers/datePicker';
import { Pressable } from '#/ui/buttons/Pressable';
import { Text } from '#/ui/text/Text';
import { DateWheel } from './DateWheel';

type Props = Omit<DateWheelProps, 'onChange'> & {
  title: string;
  onSave: (date: Date) => void;
  saveColor: string;
};

/** The view of an action sheet in which a date or a time is turned. A press on its header takes what the wheels show. */
export function DateSheet({ title, onSave, saveColor, value, ...wheel }: Props) {
  const [date, setDate] = useState(value);
  return (
    <View style={styles.panel}>
      <Pressable
        testID="save_date"
        accessibilityLabel={`${t('save')}, ${title}`}
        onPress={() => onSave(date)}
        style={({ pressed }) => [styles.header, pressed && styles.pressed]}
      >
        <Text style={styles.title}>{title}</Text>
        <Text testID="save" style={[styles.save, { color: saveColor }]}>
          {t('save')}
        </Text>
      </Pressable>
      <DateWheel {...wheel} value={date} onChange={setDate} />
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
