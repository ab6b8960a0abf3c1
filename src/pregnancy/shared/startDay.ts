import { setPregnancy } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import {
  DAYS_BEFORE_LAST_END,
  DAYS_MOVED_BY_ULTRASOUND,
  DAYS_MOVED_LATE,
  DAYS_TO_NEXT_PREGNANCY,
  DAYS_TO_PERIOD,
  medicalFigures,
} from '#/core/settings/medicalFigures';
import { inOwnDirection } from '#/core/text/asWritten';
import { t } from '#/core/text/translate';
import { formatDate, isoDay } from '#/core/utils/dates';
import { dateOfDay, dayOf } from '#/core/utils/days';
import { isSameId } from '#/core/utils/ids';
import { youngestChild } from '#/phr/shared/relations';
import { shortName } from '#/phr/shared/shortName';
import { ownPerson } from '#/phr/shared/useOwnPerson';
import { askWhich } from '#/ui/overlays/askFirst';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { dayText } from '#/ui/text/dayText';
import { recordPregnancy } from '../record/recordPregnancy';
import { denyPregnancy } from './denyPregnancy';
import { countedFor, isLateEnd, isTold } from './isPregnant';
import { weekSince } from './pregnancyLines';
import { canRunSince, dueDay, isLate, lastPeriodBefore } from './weeks';

/** The day of the member's last loss or birth. */
export function lastEnd(): string | undefined {
  const { lastPregnancy: last, loggedUser } = Constants.store?.getState() ?? {};
  // One that never was has ended on the day on which somebody said so.
  const ends = [last && isTold(last) ? last.end_date : '', youngestChild(loggedUser?.phrs)?.date_of_birth];
  const end = dateOfDay(
    ends
      .map((day) => day ?? '')
      .sort()
      .at(-1),
  );
  return end && isoDay(end);
}

/** Whether bleeding that began on this day can be a period after the last pregnancy, and not that of its end. */
export const canBePeriodAfter = (end: string, day: string): boolean =>
  dayOf(day).diff(dayOf(end), 'day') >= DAYS_TO_PERIOD;

/**
 * Whoever is pregnant again before her next period remembers one from before the last pregnancy, and would count months too
 * many. Of twins one may be lost, and the pregnancy go on. After a birth some bleed for six weeks, and others have a period
 * by then: only she can say so.
 */
async function canFollowLast(lastPeriod: string, isByUltrasound = false): Promise<boolean> {
  const end = lastEnd();
  if (!end) return true;
  const last = Constants.store?.getState().lastPregnancy;
  const isEarlyLoss = last?.miscarriage && last.end_date === end && !isLateEnd(last);
  const daysToPeriod = isEarlyLoss ? DAYS_TO_PERIOD : 7 * Number(medicalFigures.weeksAfterBirth);
  const daysSince = dayOf(lastPeriod).diff(dayOf(end), 'day');
  if (daysSince >= (isByUltrasound ? -DAYS_BEFORE_LAST_END : daysToPeriod)) return true;
  const rightIf = daysSince < 0 ? 'samePregnancyGoesOn' : canBePeriodAfter(end, lastPeriod) && 'wasPeriod';
  const isRight = await askWhich(
    t(isByUltrasound ? 'dueBeforeLastEnd' : daysSince < 0 ? 'periodBeforeLastEnd' : 'noPeriodSoSoon'),
    [
      [t('changeTheDay'), false],
      ...(rightIf ? [[t(rightIf), true] satisfies [string, boolean]] : []),
      // Whoever tells a loss months later may have given the day on which she told it.
      ...(last?.miscarriage ? [[t('lossWasEarlier'), true] satisfies [string, boolean]] : []),
    ],
    t(isByUltrasound ? 'checkDueDate' : 'noPeriodSince', dayText(end)),
  );
  return isRight === true;
}

/**
 * The day from which to count, once she has confirmed what a last period often gets wrong. Nothing until she has. Of the
 * member's family only her own last pregnancy is known.
 */
export async function settleStart(
  lastPeriod: string,
  recorded = '',
  person = ownPerson(),
): Promise<string | undefined> {
  if (lastPeriod === recorded) return lastPeriod;
  if (!canRunSince(lastPeriod)) return void QVAlert.show({ title: t('pregnancyDateError') });
  const isOwn = isSameId(person?.phr_id, ownPerson()?.phr_id);
  if (isOwn && !(await canFollowLast(lastPeriod))) return undefined;
  return replaceStart(lastPeriod, recorded, person);
}

/** Writes it into her record. What her husband counts at home goes on from there. */
export const recordStart = (lastPeriod: string, person: PhrPerson): Promise<ApiResponse> =>
  countedFor(person)
    ? recordPregnancy(lastPeriod, person)
    : setPregnancy({ date_of_last_period_first_day: lastPeriod, phr_id: person.phr_id });

/**
 * The same for an ultrasound's due date. She has chosen it, so nothing is asked about a small correction, unless the month
 * may have slipped or it may be the day of a caesarean.
 */
export async function settleDueDate(due: string, recorded = ''): Promise<string | undefined> {
  const lastPeriod = lastPeriodBefore(due);
  if (!(await canFollowLast(lastPeriod, true))) return undefined;
  const most = isLate(recorded) ? DAYS_MOVED_LATE : DAYS_MOVED_BY_ULTRASOUND;
  const isSmall = Math.abs(dayOf(lastPeriod).diff(dayOf(recorded), 'day')) <= most;
  return isSmall ? lastPeriod : replaceStart(lastPeriod, recorded);
}

/** A recorded due date may be that of an ultrasound: only her word replaces it. One that is long past is no choice. */
const replaceStart = (entered: string, recorded: string, person?: PhrPerson): Promise<string | undefined> =>
  canRunSince(recorded) ? chooseStart(recorded, entered, person) : endFormer(entered, recorded, person);

/**
 * Which of two days a pregnancy counts from, asked by the due dates that follow. Nothing when the question is put away. It
 * names her: a sister may have entered her own day. A husband counts his wife's.
 */
export async function chooseStart(
  recorded: string,
  entered: string,
  person = ownPerson(),
): Promise<string | undefined> {
  // In figures the two would look alike.
  const told = (day: string) => `${formatDate(dueDay(day), 'D MMMM YYYY')}\n${weekSince(day)}`;
  const whose = person?.gender !== 'male' && shortName(person);
  const start = await askWhich(
    whose ? inOwnDirection(`${whose}: ${t('whichDueDate')}`) : t('whichDueDate'),
    [
      [t('dueDateRecorded', told(recorded)), recorded],
      [t('dueDateEntered', told(entered)), entered],
    ],
    isLate(recorded) ? `${t('doctorsDueDate')}\n${t('caesareanIsNotDue')}` : t('doctorsDueDate'),
  );
  return endFormer(start, recorded, person);
}

/**
 * A day so long after the recorded one begins another pregnancy: over the former one it would hide a loss that nobody was
 * told of. Answers the day once she has said how that one ended, or that it goes on.
 */
async function endFormer(
  start: string | undefined,
  recorded: string,
  person?: PhrPerson,
): Promise<string | undefined> {
  const isNext = start && recorded && dayOf(start).diff(dayOf(recorded), 'day') >= DAYS_TO_NEXT_PREGNANCY;
  return isNext && (await denyPregnancy(person, canRunSince(recorded))) === undefined ? undefined : start;
}
