import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { dateOfDay } from '#/core/utils/days';
import { dueDay } from '#/pregnancy/shared/weeks';
import { QVTextField } from '#/ui/fields/QVTextField';

type Props = { due?: string; onDue: (day: string) => void };

/** Only for the date of an ultrasound: one that was reckoned from the last period stands elsewhere. */
export function DueDateField({ due, onDue }: Props) {
  return (
    <QVTextField
      testID="due_date"
      type="date"
      placeholder={t('dueDateByUltrasound')}
      value={due}
      defaultDate={new Date()}
      maxDate={dateOfDay(dueDay(isoDay()))}
      onChangeText={onDue}
    />
  );
}
