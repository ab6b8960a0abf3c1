import { t } from '#/core/text/translate';
import { dateOfDay, dayOf, today } from '#/core/utils/days';
import { FULL_TERM_DAYS } from '#/pregnancy/shared/weeks';
import { QVTextField } from '#/ui/fields/QVTextField';

type Props = { lastPeriod?: string; onLastPeriod: (day: string) => void };

const moved = (day: string, days: number) => dayOf(day).add(days, 'day').format('YYYY-MM-DD');

/** The same day, told by the birth: an ultrasound may have found another than the last period says. */
export function DueDateField({ lastPeriod, onLastPeriod }: Props) {
  const latest = today().add(FULL_TERM_DAYS, 'day');
  return (
    <QVTextField
      testID="due_date"
      type="date"
      placeholder={t('dueDateByUltrasound')}
      value={lastPeriod && moved(lastPeriod, FULL_TERM_DAYS)}
      defaultDate={new Date()}
      maxDate={dateOfDay(latest.format('YYYY-MM-DD'))}
      onChangeText={(due) => onLastPeriod(moved(due, -FULL_TERM_DAYS))}
    />
  );
}
