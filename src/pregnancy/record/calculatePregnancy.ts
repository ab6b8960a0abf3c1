import { trackEvent } from '#/core/analytics';
import { getMemberInfo } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import type { Member } from '#/core/records/member';
import { type Pregnancy, runningPregnancy } from '#/core/records/pregnancy';
import type { ApiResponse } from '#/core/service/serviceClient';
import { isPregnancyApp } from '#/core/settings/edition';
import { isoDay } from '#/core/utils/dates';
import { dateOfDay } from '#/core/utils/days';
import { changePerson } from '#/phr/shared/changePerson';
import { estimatePregnancy, isEligible, recordPregnancy } from './recordPregnancy';

/** The member with their own person, as the server has them now. */
export const readMember = () => getMemberInfo({ expand: 'myPhr' });

/** A calculation starts at the recorded day: one without a change must leave the pregnancy as it is. */
export function recordedLastPeriod(
  ownPerson: PhrPerson | undefined,
  held: Pregnancy | null,
): string | undefined {
  const pregnancy = runningPregnancy(ownPerson) ?? held;
  const day = dateOfDay(pregnancy?.date_of_last_period_first_day);
  return day && isoDay(day);
}

type Request = {
  lastPeriod: string;
  member: Member | null;
  /** Read now when it is missing. */
  ownPerson?: PhrPerson;
  onMarried: (person: PhrPerson) => void;
};

/** Gives the app its pregnancy: a record where the server keeps one, else an estimate. Answers with the last reply. */
export async function calculatePregnancy({
  lastPeriod,
  member,
  ownPerson,
  onMarried,
}: Request): Promise<ApiResponse> {
  let person = ownPerson;
  if (member?.gender === 'female' && !person) {
    const read = await readMember();
    if (read.code !== 200) return read;
    person = read.data?.myPhr ?? undefined;
    if (!person) return { code: 604 };
  }

  // The server keeps pregnancies of married women only, and this edition does not ask.
  const married = { ...person, marital_status: 'married' };
  if (isPregnancyApp() && isEligible(member, married) && !isEligible(member, person)) {
    const saved = await changePerson(married.phr_id, { marital_status: 'married' });
    if (saved.code !== 200) return saved;
    person = married;
    onMarried(married);
  }

  trackEvent('Calculator Used', { type: 'Pregnancy' });
  if (!person || !isEligible(member, person)) return estimatePregnancy(lastPeriod);
  const recorded = await recordPregnancy(lastPeriod, person);
  return recorded.code === 200 ? readMember() : recorded;
}
