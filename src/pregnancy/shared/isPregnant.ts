import type { PhrId, PhrPerson } from '#/core/records/health';
import { endOf, hasBeenBorn, type Pregnancy, runningPregnancy } from '#/core/records/pregnancy';
import { currentMember } from '#/core/session/currentMember';
import { personOf, wholeFamily } from '#/core/session/family';
import { Constants } from '#/core/settings/constants';
import { MONTHS_OF_BREASTFEEDING, medicalFigures } from '#/core/settings/medicalFigures';
import { awaitChild, keepLastPregnancy } from '#/core/store/pregnancy';
import { isoDay } from '#/core/utils/dates';
import { dayOf, today } from '#/core/utils/days';
import { isSameId } from '#/core/utils/ids';
import { isAdult } from '#/phr/shared/age';
import { isChild, isOwnPerson, isWife, youngestChild } from '#/phr/shared/relations';
import { ownPerson } from '#/phr/shared/useOwnPerson';
import { lastIds } from '#/platform/storage/lastIds';
import { isUnderTwo } from './usualGrowth';
import { asOf, EARLIEST_BIRTH_WEEKS, FULL_TERM_WEEKS, isLongOverdue } from './weeks';

export const PREGNANCY_TOPIC = 17;
const CHILD_HEALTH = 20;

/** The pregnancy that nobody has ended yet, as it stands today. The member's may be an estimate of this phone. */
export function pregnancyOf(person: PhrPerson = {}): Pregnancy | undefined {
  if (person.gender === 'male') return undefined;
  const held = Constants.store?.getState().pregnancy;
  const isOwn = held?.pregnancyType && isSameId(person.phr_id, ownPerson()?.phr_id);
  const known = runningPregnancy(person) ?? (isOwn ? held : undefined);
  return known && asOf(isoDay(), known);
}

/** The member's own. Where the record waits for her answer, the app follows none yet, or another one of this phone. */
export const ownPregnancy = (): Pregnancy | null | undefined =>
  runningPregnancy(ownPerson()) ?? Constants.store?.getState().pregnancy;

/** Of two wives, nobody knows whose weeks a husband counts. */
export function onlyWife(): PhrPerson | undefined {
  const [wife, other] = wholeFamily().filter(isWife);
  return other ? undefined : wife;
}

/** Whether what this phone counts, or was told of last, is the pregnancy of this wife of the member. */
const isHers = ({ phr_id }: PhrPerson, held?: Pregnancy | null): boolean =>
  phr_id !== undefined && isSameId(phr_id, held?.wifeId ?? onlyWife()?.phr_id);

/** What a husband has counted for his wife, also before he signed in. Her record may know nothing of it yet. */
export function countedFor(person: PhrPerson = {}): Pregnancy | undefined {
  const held = Constants.store?.getState().pregnancy;
  return held && isHers(person, held) ? asOf(isoDay(), held) : undefined;
}

/** The last one that this phone was told of is the member's own, or that of his wife. */
function lastOf(person: PhrPerson): Pregnancy | null | undefined {
  const last = Constants.store?.getState().lastPregnancy;
  return isOwnPerson(person) || isHers(person, last) ? last : undefined;
}

/** Who has told a doctor "maybe". Records know no such answer, and hold a "yes" for him until the consultation is over. */
export const saidMaybe = lastIds('maybePregnant');

export const isMaybe = (person: PhrPerson = {}): boolean =>
  person.having_pregnancy === 'yes' && !runningPregnancy(person) && saidMaybe.has(person.phr_id);

/**
 * Whether somebody expects a child; undefined where nobody has said. The record has two fields for it, and either may be
 * behind the other: only this function weighs them.
 */
export function isPregnant(person: PhrPerson = {}): boolean | undefined {
  const pregnancy = pregnancyOf(person);
  if (pregnancy && !isLongOverdue(pregnancy)) return true;
  if (person.having_pregnancy === 'no') return false;
  // A "yes" beside a pregnancy that is over was said of that one.
  const isSaid = person.having_pregnancy === 'yes' && !person.phrPregnancy;
  return isSaid && !isMaybe(person) ? true : undefined;
}

/** Of this woman the servers keep pregnancies. One that runs goes on whatever becomes of the marriage. */
export const hasPregnancies = (person: PhrPerson): boolean =>
  isAdult(person) && (person.marital_status === 'married' || runningPregnancy(person) !== undefined);

/** Whether the servers know of one that has ended. */
export const hadPregnancy = (person: PhrPerson): boolean => Boolean(lastOf(person)?.id);

/** By her age alone. Nobody else is invited to the pregnancy edition. */
export function mayBecomeMother(age: unknown): boolean {
  const years = Number.parseInt(String(age), 10);
  return years >= 16 && years <= 45;
}

/** Of a consultation's patient the servers tell how she was then, and an advertisement would speak to her of a baby. */
export const isStillPregnant = ({ phr_id, pregnant }: { phr_id?: PhrId; pregnant?: unknown } = {}): boolean =>
  Boolean(Number(pregnant)) && isPregnant(personOf(phr_id)) !== false;

const mayBeMother = (person: PhrPerson) =>
  person.gender !== 'male' && (isOwnPerson(person) || isWife(person));

/** A late loss is followed by the same weeks as a birth. The child tells it where the end of the pregnancy doesn't. */
export function hasJustGivenBirth(person: PhrPerson = {}): boolean {
  if (!mayBeMother(person)) return false;
  const last = lastOf(person);
  return hasNewborn() || Boolean(last && isLateEnd(last) && isJustOver(last.end_date));
}

const birthOf = (child: PhrPerson): Pregnancy => ({
  end_date: child.date_of_birth,
  childbirth: child.delivery_method ?? '',
});

/** That of her youngest child, whom she may nurse. */
function nurslingsBirth(person: PhrPerson): Pregnancy | undefined {
  const child = mayBeMother(person) && youngestChild(wholeFamily());
  return child && mayBeBreastfed(child.date_of_birth) ? birthOf(child) : undefined;
}

/** The day of a mother's last birth or late loss: until then she may have been weighed with a child in her. */
export function lastBirthOf(person: PhrPerson): string | undefined {
  if (!mayBeMother(person)) return undefined;
  const last = lastOf(person);
  const days = [last && isLateEnd(last) && last.end_date, youngestChild(wholeFamily())?.date_of_birth];
  return days
    .flatMap((day) => (day ? isoDay(day) : []))
    .sort()
    .at(-1);
}

/** How a pregnancy has just ended. Where nobody had counted it, the record tells nothing of it. */
export function lastEndOf(person: PhrPerson): Pregnancy | undefined {
  const last = lastOf(person);
  if (last && isTold(last) && isJustOver(last.end_date)) return last;
  const birth = nurslingsBirth(person);
  return birth && isJustOver(birth.end_date) ? birth : undefined;
}

/** What a doctor should hear of and can't read in the record: how a pregnancy has just ended, and the birth of a nursling. */
export function untoldEnds(person: PhrPerson, recorded: Pregnancy[]): Pregnancy[] {
  const last = recorded.some((one) => isJustOver(one.end_date)) ? undefined : lastEndOf(person);
  const ends = last ? [last] : [];
  const birth = nurslingsBirth(person);
  const isKnown = [...recorded, ...ends].some(
    (one) => hasBeenBorn(one) && weeksApart(one.end_date, birth?.end_date) < EARLIEST_BIRTH_WEEKS,
  );
  return birth && !isKnown ? [...ends, birth] : ends;
}

export const isLateEnd = ({ date_of_last_period_first_day, end_date, ...end }: Pregnancy) =>
  isTold(end) && dayOf(end_date).diff(dayOf(date_of_last_period_first_day), 'week') >= EARLIEST_BIRTH_WEEKS;

/** Whether a birth or a loss on this day is a few weeks ago. */
export const isJustOver = (day?: string): boolean =>
  today().diff(dayOf(day), 'week', true) <= Number(medicalFigures.weeksAfterBirth);

/** Whether a child who was born on this day may be breastfed. */
export const mayBeBreastfed = (birth?: string): boolean =>
  today().diff(dayOf(birth), 'month') < MONTHS_OF_BREASTFEEDING;

const hasNursling = () => wholeFamily().some((one) => isChild(one) && mayBeBreastfed(one.date_of_birth));

/** Of a baby that the record lacks nobody knows. But a recent loss leaves none to nurse, only perhaps an older one. */
export const mayBreastfeed = (person: PhrPerson): boolean => !lastEndOf(person)?.miscarriage || hasNursling();

/** Whether a medicine may reach a child whom somebody expects or nurses. A newborn may not be in the family yet. */
export function mayReachChild(person: PhrPerson = {}): boolean {
  if (isPregnant(person) || countedFor(person)) return true;
  const last = lastEndOf(person);
  return mayBeMother(person) && (hasNursling() || (last !== undefined && !last.miscarriage));
}

export const hasNewborn = (): boolean =>
  Boolean(currentMember()?.phrs?.some((one) => isChild(one) && isJustOver(one.date_of_birth)));

/**
 * Whether a child may be the one that was expected, or a later one. Where nobody has counted the weeks, it may have been born
 * long before somebody tells of the birth.
 */
export function isBornOf(expected: Pregnancy | null | undefined, child: PhrPerson): boolean {
  if (!isChild(child)) return false;
  const pregnancy = expected ?? {};
  const { date_of_last_period_first_day: lastPeriod, end_date = isoDay() } = pregnancy;
  const birth = dayOf(child.date_of_birth);
  if (lastPeriod) return birth.diff(dayOf(lastPeriod), 'week') >= EARLIEST_BIRTH_WEEKS;
  const isLoss = hasEnded(pregnancy) && !hasBeenBorn(pregnancy);
  return dayOf(end_date).diff(birth, 'week') <= (isLoss ? 0 : FULL_TERM_WEEKS);
}

/** No two births of a woman lie within the weeks that a pregnancy takes at least. */
const weeksApart = (birth?: string, other?: string) =>
  Math.abs(dayOf(birth).diff(dayOf(other), 'week', true));

/** A birth as the record of its child has it: only there can a mother correct its day and its way. */
export function withItsChild(birth: Pregnancy, mother: PhrPerson = {}): Pregnancy {
  if (!hasBeenBorn(birth) || !(isOwnPerson(mother) || isWife(mother))) return birth;
  const apart = (child: PhrPerson) => weeksApart(child.date_of_birth, birth.end_date);
  const born = wholeFamily()
    .filter((one) => isChild(one) && apart(one) < EARLIEST_BIRTH_WEEKS)
    .sort((one, other) => apart(one) - apart(other));
  const [child] = born;
  if (!child) return birth;
  return {
    ...birth,
    end_date: child.date_of_birth,
    childbirth: child.delivery_method || birth.childbirth,
    // That of one of twins, or what an ultrasound has shown wrongly.
    baby_gender: born.every(({ gender }) => gender === birth.baby_gender) ? birth.baby_gender : undefined,
  };
}

/** The member's or his wife's, whose day is known. */
const running = () =>
  [ownPregnancy(), ...wholeFamily().filter(isWife).map(pregnancyOf)].filter(
    (one) => one?.date_of_last_period_first_day,
  );

/** Whether a child is said to be born so early in a running pregnancy that it is the one to come. */
export const isStillExpected = (child: PhrPerson): boolean =>
  running().some((one) => {
    const days = dayOf(child.date_of_birth).diff(dayOf(one?.date_of_last_period_first_day), 'day');
    return isChild(child) && days >= 0 && !isBornOf(one, child);
  });

/** Whether a running pregnancy must have ended with a child's birth, or before it. */
export const mustBeOver = (child: PhrPerson): boolean => running().some((one) => isBornOf(one, child));

/** Whether it ended in a loss or a birth. Of others a doctor has found that no child has grown. */
export const isTold = (last: Pregnancy): boolean => Boolean(last.miscarriage) || hasBeenBorn(last);

export const hasEnded = (pregnancy: Pregnancy): boolean => Boolean(pregnancy.end_date) || isTold(pregnancy);

/** Whether it has ended without a child, or that isn't in the family, or not any more. One born later is there, too. */
export const leftNoChild = (last: Pregnancy, family: PhrPerson[] = []): boolean =>
  hasEnded(last) && !family.some((child) => isBornOf(last, child));

/** Whether the member's last pregnancy is known to have left her no child. No message speaks of a baby then. */
export function hasLostLast(): boolean {
  const { pregnancy, lastPregnancy, loggedUser } = Constants.store?.getState() ?? {};
  return pregnancy === null && Boolean(lastPregnancy && leftNoChild(lastPregnancy, loggedUser?.phrs));
}

/** The same, but not for whoever has told a birth and has yet to add the child. A guest has no family to add it to. */
export function hasNoBaby(): boolean {
  const { awaitsChild, lastPregnancy } = Constants.store?.getState() ?? {};
  const isBirth = Boolean(lastPregnancy && hasBeenBorn(lastPregnancy));
  return hasLostLast() && !(isBirth && (awaitsChild || lastPregnancy?.isGuests));
}

/** Of a baby who was there before its mother signed up no pregnancy tells, and she would be asked for her week once it is gone. */
export function noteLostChild(child: PhrPerson): void {
  const { pregnancy, lastPregnancy } = Constants.store?.getState() ?? {};
  if (pregnancy || endOf(lastPregnancy ?? {}) || !isChild(child) || !isUnderTwo(child)) return;
  Constants.store?.dispatch(keepLastPregnancy(birthOf(child)));
}

/** Whether a topic hurts whoever has lost a child. What is about babies or children stays for who has one. */
export function isOfLoss(topic: unknown): boolean {
  const children = currentMember()?.phrs?.filter(isChild) ?? [];
  const isOfChildren = Number(topic) === CHILD_HEALTH;
  const isNeeded =
    Number(topic) !== PREGNANCY_TOPIC && children.some((one) => isOfChildren || isUnderTwo(one));
  return Constants.pregnancySubCategory.includes(Number(topic)) && !isNeeded;
}

/** Whoever has lost a child is led from nothing that she reads to other women's pregnancies. */
export const isSpared = (topics: unknown): boolean => hasNoBaby() && [topics].flat().some(isOfLoss);

/** When a session has run out nobody has left the phone, and whoever has lost a child is still not asked for her week. */
export async function keepLoss(hasRunOut: boolean): Promise<void> {
  const { store } = Constants;
  const state = hasRunOut && hasLostLast() && store?.getState();
  await undefined;
  if (!state) return;
  store?.dispatch(keepLastPregnancy(state.lastPregnancy));
  store?.dispatch(awaitChild(state.awaitsChild));
}
