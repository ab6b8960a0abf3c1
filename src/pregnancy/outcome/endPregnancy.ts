import { leavePregnancyTopics } from '#/content/shared/interests';
import { pregnancyEnd } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import { type Pregnancy, runningPregnancy } from '#/core/records/pregnancy';
import { wholeFamily } from '#/core/session/family';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { keepLastPregnancy, removePregnancy } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { dayOf, today } from '#/core/utils/days';
import { isSameId } from '#/core/utils/ids';
import { changePerson } from '#/phr/shared/changePerson';
import { keepPerson } from '#/phr/shared/keepPerson';
import { isWife } from '#/phr/shared/relations';
import { personName } from '#/phr/shared/shortName';
import { ownPerson } from '#/phr/shared/useOwnPerson';
import { recorded } from '#/pregnancy/record/recordPregnancy';
import { countedFor, isPregnant, leftNoChild, ownPregnancy } from '#/pregnancy/shared/isPregnant';
import { EARLIEST_BIRTH_WEEKS } from '#/pregnancy/shared/weeks';
import { tellOfPregnancy } from '#/reminders/shared/tellOfPregnancy';
import { askWhether } from '#/ui/overlays/askFirst';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { allowGenderQuestion } from './ShowPregnancyGender';

/** The empty text says that there was no pregnancy. */
export type Outcome = 'Birth' | 'Miscarriage' | '';

/** Without an end date it ended today. Answers whether the server has it. */
export type OutcomeCallback = (
  outcome: Outcome,
  deliveryMethod?: string,
  endDate?: string,
) => Promise<boolean>;

/**
 * Ends a pregnancy on the server, and the member's own in the app. Answers whether it did; a refusal is shown. Whoever has
 * just read the person hands them over: the family's list may not know yet that the pregnancy has a date.
 */
export async function endPregnancy(
  outcome: Outcome,
  deliveryMethod = '',
  end_date = isoDay(),
  of?: PhrPerson,
): Promise<boolean> {
  const isSameMember = rememberMember();
  await recorded();
  const { store } = Constants;
  const person = of ?? ownPerson();
  const phr_id = person?.phr_id ?? ownPerson()?.phr_id;
  const isOwn = isSameId(phr_id, ownPerson()?.phr_id);
  const counted = countedFor({ phr_id });
  const pregnancy = runningPregnancy(person) ?? (isOwn ? ownPregnancy() : counted);
  if (isOwn && !(await endOfWife(outcome, deliveryMethod, end_date))) return false;
  const isSaid = person?.having_pregnancy === 'yes';
  // The server spells it without the first "a" here.
  const method = deliveryMethod === 'caesarean' ? 'cesarean' : deliveryMethod;
  const end = {
    childbirth: outcome === 'Birth' ? method : null,
    miscarriage: outcome === 'Miscarriage' ? 1 : 0,
    end_date,
  } as const;
  // The server knows nothing of an estimate, which may be a guest's, nor of one that nobody has counted.
  if (pregnancy ? pregnancy.pregnancyType !== 'fake' : !isSaid) {
    if (!isSameMember()) return false;
    if (!(await recordEnd(phr_id, end))) return false;
  } else if (isSaid && !(await recordWhether('no', phr_id))) return false;
  // Where none was counted, it may have been told of the wrong person.
  if (outcome || pregnancy) tellOfPregnancy(phr_id, 'whichMedicinesGoOn');
  const { lastPregnancy, loggedUser, pregnancy: held } = store?.getState() ?? {};
  if (!isOwn && !counted) return true;
  allowGenderQuestion();
  if (outcome === 'Miscarriage') leavePregnancyTopics();
  // That there was no pregnancy undoes no loss.
  const hasLost = lastPregnancy && leftNoChild(lastPregnancy, loggedUser?.phrs);
  if (outcome || !hasLost) store?.dispatch(keepLastPregnancy({ ...pregnancy, ...end }));
  // Weeks that she counts on this phone are those of another one.
  if (counted || !pregnancy?.id || !held?.pregnancyType) store?.dispatch(removePregnancy());
  return true;
}

async function recordEnd(phr_id: PhrPerson['phr_id'], end: Pregnancy): Promise<boolean> {
  const first = await pregnancyEnd({ phr_id, ...end });
  // What she told before has arrived after all, and this corrects it.
  const response = first.code === 709 ? await pregnancyEnd({ phr_id, ...end }) : first;
  if (response.code !== 200) showAllResponseMessage(response);
  else keepPerson({ phr_id, phrPregnancy: null, having_pregnancy: 'no' });
  return response.code === 200;
}

/** A husband has counted his wife's weeks, and doctors read of them in her record. False when the server has refused. */
async function endOfWife(...end: Parameters<OutcomeCallback>): Promise<boolean> {
  const expecting = wholeFamily().filter((one) => isWife(one) && (runningPregnancy(one) || isPregnant(one)));
  for (const wife of expecting) {
    const isHers =
      ownPregnancy()?.wifeId === wife.phr_id ||
      (await askWhether({ title: t('hasRecordedEnded'), body: personName(wife) }));
    if (isHers) return endPregnancy(...end, wife);
  }
  return true;
}

const weeksSince = (lastPeriod?: string): number =>
  lastPeriod ? today().diff(dayOf(lastPeriod), 'week') : 0;

/**
 * Whether a loss of today is asked about. Many tell it months later and press "Today": doctors would read of a late loss, and
 * the next pregnancy would have begun before it.
 */
export const isTodayDoubtful = (lastPeriod?: string): boolean =>
  weeksSince(lastPeriod) >= EARLIEST_BIRTH_WEEKS;

/** Whether a loss was on the day that was given. False when she wants to change it. */
export async function isLossDayMeant(day: string, lastPeriod?: string): Promise<boolean | undefined> {
  if (day !== isoDay() || !isTodayDoubtful(lastPeriod)) return true;
  return askWhether({ title: t('hasEndedToday'), body: t('endedInWeek', weeksSince(lastPeriod)) });
}

/** What she has said to a doctor once, all of them would go on reading. */
export async function recordWhether(
  having_pregnancy: 'yes' | 'no',
  phr_id = ownPerson()?.phr_id,
): Promise<boolean> {
  const response = await changePerson(phr_id, { having_pregnancy });
  if (response.code !== 200) showAllResponseMessage(response);
  return response.code === 200;
}
