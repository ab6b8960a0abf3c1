import { useRef } from 'react';
import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isoDay } from '#/core/utils/dates';
import { dateOfDay } from '#/core/utils/days';
import { reckonedFrom } from '#/pregnancy/shared/pregnancyLines';
import { canRunSince, isLate, possibleDueDays } from '#/pregnancy/shared/weeks';
import { TextButton } from '#/ui/buttons/TextButton';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { useAsOfNow } from '#/ui/hooks/useToday';
import { Text } from '#/ui/text/Text';
import type { useStart } from './useStart';

/**
 * Only for the date of an ultrasound: one that was reckoned from the last period stands elsewhere. Below it stands what
 * she has told so far amounts to.
 */
export function DueDateField({ start }: { start: ReturnType<typeof useStart> }) {
  const { due, day, tell } = start;
  const reckoned = useAsOfNow(() => {
    if (!day || !canRunSince(day)) return '';
    return due && isLate(day) ? `${reckonedFrom(day)}\n${t('caesareanIsNotDue')}` : reckonedFrom(day);
  });
  const field = useRef<QVTextFieldHandle>(null);
  const possible = possibleDueDays(isoDay());
  const clear = () => {
    field.current?.clear();
    tell({ due: undefined });
  };
  return (
    <View>
      <QVTextField
        ref={field}
        testID="due_date"
        type="date"
        placeholder={t('dueDateByUltrasound')}
        value={due}
        defaultDate={new Date()}
        minDate={dateOfDay(possible.first)}
        maxDate={dateOfDay(possible.last)}
        onChangeText={(chosen) => tell({ due: chosen })}
      />
      {due && <TextButton testID="clear_due_date" label={t('clearDueDate')} onPress={clear} />}
      {reckoned !== '' && <Text style={styles.reckoned}>{reckoned}</Text>}
    </View>
  );
}

const styles = createStyles({ reckoned: { color: '$gray2', fontSize: '$12n', lineHeight: 24 } });
