import type { PhrPerson } from '#/core/records/health';
import { Constants } from '#/core/settings/constants';
import { awaitChild } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { dateOfDay } from '#/core/utils/days';
import { isOwnPerson } from '#/phr/shared/relations';
import { askDay } from '#/ui/fields/askDay';
import { askWhich } from '#/ui/overlays/askFirst';
import { dayText } from '#/ui/text/dayText';
import { endPregnancy, type OutcomeCallback } from '../outcome/endPregnancy';
import { pregnancyOf } from './isPregnant';
import { waysOfBirth } from './newborn';
import { EARLIEST_BIRTH_WEEKS, isLongOverdue, weeksPassed } from './weeks';

/** What was said of the end: its kind, the way of a birth, and the day. */
type End = Parameters<OutcomeCallback>;

/**
 * Asks whoever denies a pregnancy that the record still counts. It may have been a slip: then it goes on. Nothing when the
 * question is put away.
 */
async function askHowItEnded(person: PhrPerson): Promise<End | 'goesOn' | undefined> {
  const pregnancy = pregnancyOf(person) ?? {};
  const lastPeriod = pregnancy.date_of_last_period_first_day;
  const births = waysOfBirth().map(([label, way]): [string, End] => [label, ['Birth', way]]);
  const end = await askWhich<End | 'goesOn'>(
    t('Pregnancy_over'),
    [
      ...(isLongOverdue(pregnancy) ? [] : [[t('stillPregnant'), 'goesOn'] as [string, 'goesOn']]),
      ...(weeksPassed(pregnancy) < EARLIEST_BIRTH_WEEKS ? [] : births),
      [t('miscarriage'), ['Miscarriage']],
      [t('wasNeverPregnant'), ['']],
    ],
    lastPeriod && `${t('pregnancyCountedSince')} ${dayText(lastPeriod)}`,
  );
  if (!end || end === 'goesOn' || !end[0]) return end;
  const day = await askDay(t('miscarriageCalenderSubTitle'), { minimumDate: dateOfDay(lastPeriod) });
  return day ? [end[0], end[1], day] : undefined;
}

/** Ends what the record still counts, as it is told now. Answers whether there is no pregnancy; nothing if nobody said. */
export async function denyPregnancy(person: PhrPerson): Promise<boolean | undefined> {
  if (!pregnancyOf(person)) return true;
  const end = await askHowItEnded(person);
  if (!end || end === 'goesOn') return end && false;
  const [outcome, way, day] = end;
  const isEnded = await endPregnancy(outcome, way, day, person.phr_id);
  if (isEnded && outcome === 'Birth' && isOwnPerson(person)) Constants.store?.dispatch(awaitChild(true));
  return true;
}
