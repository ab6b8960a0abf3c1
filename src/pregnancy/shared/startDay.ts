import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { dateOfDay } from '#/core/utils/days';
import { isSameId } from '#/core/utils/ids';
import { youngestChild } from '#/phr/shared/relations';
import { ownPerson } from '#/phr/shared/useOwnPerson';
import { askWhich } from '#/ui/overlays/askFirst';
import { dayText } from '#/ui/text/dayText';
import { isTold } from './isPregnant';
import { canRunSince, dueDay } from './weeks';

/** Which day a pregnancy counts from, asked by the due dates that follow. Nothing when the question is put away. */
export const askWhichStart = (recorded: string, entered: string): Promise<string | undefined> =>
  askWhich(
    t('whichDueDate'),
    [
      [t('dueDateRecorded', dayText(dueDay(recorded))), recorded],
      [t('dueDateEntered', dayText(dueDay(entered))), entered],
    ],
    t('doctorsDueDate'),
  );

/**
 * Whoever is pregnant again before her next period remembers one from before the last pregnancy, and would count months too
 * many. Of twins one may be lost, and the pregnancy go on: only she can say so.
 */
async function canFollowLast(lastPeriod: string): Promise<boolean> {
  const { lastPregnancy: last, loggedUser } = Constants.store?.getState() ?? {};
  // One that never was has ended on the day on which somebody said so.
  const ends = [last && isTold(last) ? last.end_date : '', youngestChild(loggedUser?.phrs)?.date_of_birth];
  const end = dateOfDay(
    ends
      .map((day) => day ?? '')
      .sort()
      .at(-1),
  );
  if (!end || lastPeriod >= isoDay(end)) return true;
  const goesOn = await askWhich(
    t('periodBeforeLastEnd'),
    [
      [t('changeTheDay'), false],
      [t('samePregnancyGoesOn'), true],
    ],
    t('noPeriodSince', dayText(isoDay(end))),
  );
  return goesOn === true;
}

/**
 * The day from which to count, once she has confirmed what a last period often gets wrong. Nothing until she has. Of the
 * member's family only her own last pregnancy is known.
 */
export async function settleStart(
  lastPeriod: string,
  recorded = '',
  phr_id = ownPerson()?.phr_id,
): Promise<string | undefined> {
  if (lastPeriod === recorded) return lastPeriod;
  if (isSameId(phr_id, ownPerson()?.phr_id) && !(await canFollowLast(lastPeriod))) return undefined;
  return canRunSince(recorded) ? askWhichStart(recorded, lastPeriod) : lastPeriod;
}
