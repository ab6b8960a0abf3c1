import { useRef } from 'react';
import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { dateOfDay } from '#/core/utils/days';
import { possibleDueDays } from '#/pregnancy/shared/weeks';
import { TextButton } from '#/ui/buttons/TextButton';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';

type Props = { due?: string; onDue: (day?: string) => void };

/** Only for the date of an ultrasound: one that was reckoned from the last period stands elsewhere. */
export function DueDateField({ due, onDue }: Props) {
  const field = useRef<QVTextFieldHandle>(null);
  const possible = possibleDueDays(isoDay());
  const clear = () => {
    field.current?.clear();
    onDue(undefined);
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
        onChangeText={onDue}
      />
      {due && <TextButton testID="clear_due_date" label={t('clearDueDate')} onPress={clear} />}
    </View>
  );
}
