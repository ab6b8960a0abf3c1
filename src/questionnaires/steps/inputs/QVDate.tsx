import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';
import { t } from '#/core/text/translate';
import { formatDate } from '#/core/time/dates';
import type { StepProps } from '#/questionnaires/shared/stepContract';
import { DateWheel } from '#/ui/fields/DateWheel';
import { StepFrame } from '#/ui/frame/StepFrame';
import { StepButton } from '../StepButton';

/** As the server takes it: the hour on the 12-hour clock, without its half of the day. */
const ANSWER_FORM = 'YYYY-M-D hh:mm:ss';

/** A day up to today, at the time of day at which the step came to be. The wheels begin with today. */
export function QVDate({ item, isCdm, onAddAnswer }: StepProps<'date'>) {
  const [date, setDate] = useState(() => new Date());
  useEffect(() => Keyboard.dismiss(), []);

  const turnTo = (day: Date) => {
    const turned = new Date(date);
    turned.setFullYear(day.getFullYear(), day.getMonth(), day.getDate());
    setDate(turned);
  };
  const answer = () => onAddAnswer({ value: formatDate(date, ANSWER_FORM), fullItem: date });

  return (
    <StepFrame
      title={t(item.question ?? '')}
      actions={<StepButton isCdm={isCdm} color="$primaryColor2" onPress={answer} />}
    >
      <DateWheel mode="date" value={date} maximumDate={new Date()} onChange={turnTo} />
    </StepFrame>
  );
}
