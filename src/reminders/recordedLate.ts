import dayjs from 'dayjs';

import { CLOSE_DOSES, HOURS_TO_BE_DUE } from '#/core/settings/medicalFigures';
import { t } from '#/core/text/translate';
import { isSameId } from '#/core/utils/ids';
import { type Answer, type Answers, answeredOf, readAnswers } from './answers';
import { longPause, soonAfterLast } from './drugs/soonAgain';
import { type Alarm, nameOf, whenOf } from './due';
import { isAlike } from './shared/sameMedicine';

const dayAndHourOf = (saidAt: number) => whenOf(dayjs(saidAt), dayjs());

/** A dose that was recorded long before or after its hour may have been taken then, or another one was meant. */
export function sayRecorded({ at = 0, isDone, saidAt = at }: Partial<Answer> = {}): string | false {
  const isOther = Math.abs(dayjs(saidAt).diff(at, 'hours', true)) >= HOURS_TO_BE_DUE;
  return Boolean(isDone) && isOther && t('recordedAt', dayAndHourOf(saidAt));
}

/** What speaks against taking a dose at its hour. Of a message, this phone may not have read for which `dose` it rings. */
export const cautionOf = (reminderId: unknown, at: number, dose?: Alarm, answers?: Answers): string | false =>
  (dose !== undefined && rangBefore(dose, answers)) ||
  soonAfterRecorded(reminderId, at, answers) ||
  (dose !== undefined && soonAfterLast(dose)) ||
  takenInItsPlace(reminderId, at, answers);

/** Said with a dose whose alarm was changed, where it has rung at an earlier hour or may have rung for another amount. */
function rangBefore(dose: Alarm, answers = readAnswers('drugReminders')): string | false {
  const { key, at } = dose;
  const known = answers[key];
  if (!known || known.isDone !== undefined) return false;
  if (known.at < at.valueOf()) return longPause(dose) || t('rangBefore', dayAndHourOf(known.at));
  return known.was !== undefined && t('alarmSaidBefore', known.was);
}

/** Said with a dose that may follow the one before too soon, since that was recorded so late. */
function soonAfterRecorded(reminderId: unknown, at: number, answers?: Answers): string | false {
  const before = answeredOf(reminderId, answers, true).findLast((one) => one.isDone && one.at < at);
  if (!before) return false;
  const { saidAt = before.at } = before;
  return at - saidAt < (at - before.at) * CLOSE_DOSES && t('soonAfterRecorded', dayAndHourOf(saidAt));
}

/** Said with a dose whose medicine has taken the place of one that was taken within a day: "ابرة السكر" after "حبوب السكر". */
export function takenInItsPlace(
  reminderId: unknown,
  at: number,
  answers = readAnswers('drugReminders'),
): string | false {
  const formers = Object.keys(answers).filter((key) => isSameId(answers[key]?.by, String(reminderId)));
  const taken = [reminderId, ...formers]
    .flatMap((id) => answeredOf(id, answers, false, isAlike))
    .findLast(
      (one) => one.isDone && !one.key.startsWith(`${reminderId}/`) && dayjs(at).diff(one.at, 'day') === 0,
    );
  if (!taken?.name) return false;
  // It begins with the name, or a hurried reader takes this dose for the one that was taken.
  const said = `${nameOf({ name: taken.name, at: dayjs(taken.at) })}: ${t('doseTaken')}`;
  return dayjs(at).isSame(taken.at, 'day') ? `${said}\n${t('mayBeInItsPlace')}` : said;
}
