import { OWN, type PhrPerson } from '#/core/records/health';
import { Constants } from '#/core/settings/constants';
import { awaitChild, removePregnancy } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { dateOfDay } from '#/core/utils/days';
import { isOwnPerson } from '#/phr/shared/relations';
import { ownPerson } from '#/phr/shared/useOwnPerson';
import { tellOfPregnancy } from '#/reminders/shared/tellOfPregnancy';
import { askDay } from '#/ui/fields/askDay';
import { askWhich } from '#/ui/overlays/askFirst';
import { tellAfterEnd } from '../outcome/afterEnd';
import { endPregnancy, isLossDayMeant, isTodayDoubtful, type Outcome } from '../outcome/endPregnancy';
import { countedFor, isPregnant, pregnancyOf } from './isPregnant';
import { waysOfBirth } from './newborn';
import { countedSince, lossAnswer } from './pregnancyLines';
import { earliestBirth, isLongOverdue, wouldBeBirth } from './weeks';

/**
 * How it ended, with the way of a birth. False when it goes on, and the "no" was a slip. Sisters share a phone: one that was
 * counted before anybody signed in may be another woman's.
 */
type Answer = [label: string, end: [Outcome, way?: string] | false | 'others'];

/**
 * Asks whoever denies a pregnancy that the record still knows, and ends it as they say. Answers whether there is none now;
 * nothing when nobody said, or the server has refused. One that must be over by its weeks can still go on where
 * `isCorrected`: its day was a guess.
 */
export async function denyPregnancy(
  person: PhrPerson = ownPerson() ?? { phr_relation_type_id: OWN },
  isCorrected = false,
): Promise<boolean | undefined> {
  const pregnancy = pregnancyOf(person) ?? countedFor(person);
  if (!pregnancy && !isPregnant(person)) return true;
  const lastPeriod = pregnancy?.date_of_last_period_first_day;
  const goesOn: Answer = [t('stillPregnant'), false];
  const births = waysOfBirth().map(([label, way]): Answer => [label, ['Birth', way]]);
  const end = await askWhich(
    t('Pregnancy_over'),
    [
      ...(isLongOverdue(pregnancy ?? null) && !isCorrected ? [] : [goesOn]),
      ...(wouldBeBirth(pregnancy) ? births : []),
      [lossAnswer(pregnancy), ['Miscarriage']],
      [t('wasNeverPregnant'), ['']],
      ...(pregnancy?.isGuests ? [[t('isOthersPregnancy'), 'others'] satisfies Answer] : []),
    ],
    lastPeriod && countedSince(lastPeriod),
  );
  if (!end) return end;
  if (end === 'others') {
    Constants.store?.dispatch(removePregnancy());
    return true;
  }

  const [outcome, way] = end;
  const day = outcome ? await askEnd(outcome, lastPeriod) : undefined;
  if (outcome && !day) return undefined;
  if (!(await endPregnancy(outcome, way, day, person))) return undefined;
  tellAfterEnd(outcome, day, person.phr_id);
  if (outcome === 'Birth' && isOwnPerson(person)) Constants.store?.dispatch(awaitChild(true));
  return true;
}

/** For one that was told of the wrong person: there was none, and no medicine was for it. */
export async function undoPregnancy(person: PhrPerson): Promise<boolean> {
  const isUndone = await endPregnancy('', undefined, undefined, person);
  if (isUndone) tellOfPregnancy(person.phr_id);
  return isUndone;
}

async function askEnd(outcome: Outcome, lastPeriod?: string): Promise<string | undefined> {
  if (outcome === 'Birth')
    return askDay(t('miscarriageCalenderSubTitle'), { minimumDate: earliestBirth(lastPeriod) });
  const limits = { minimumDate: dateOfDay(lastPeriod), isChosen: isTodayDoubtful(lastPeriod) };
  const day = await askDay(t('miscarriageCalenderTitle'), limits);
  if (!day) return day;
  const isMeant = await isLossDayMeant(day, lastPeriod);
  return isMeant === false ? askEnd(outcome, lastPeriod) : isMeant && day;
}
