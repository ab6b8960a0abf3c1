import { trackEvent } from '#/core/analytics';
import { calculatePregnantInfo, setPregnancy } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import type { Member } from '#/core/records/member';
import type { Pregnancy, PregnancyCalculation } from '#/core/records/pregnancy';
import type { ApiResponse } from '#/core/service/serviceClient';
import { currentMember } from '#/core/session/currentMember';
import { readMember } from '#/core/session/readMember';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { addPregnancy } from '#/core/store/actions';
import { isAdult } from '#/phr/shared/age';
import { changePerson } from '#/phr/shared/changePerson';
import { ownPerson } from '#/phr/shared/useOwnPerson';
import { allowGenderQuestion } from '#/pregnancy/outcome/ShowPregnancyGender';

/** Whether the server keeps a pregnancy for this member, whose own person is given. */
export function isEligible(member: Member | null, person: PhrPerson = {}): boolean {
  return member?.gender === 'female' && person.marital_status === 'married' && isAdult(person);
}

/** Gives the app its pregnancy: a record where the server keeps one, else an estimate. */
export async function calculatePregnancy(lastPeriod: string): Promise<ApiResponse> {
  trackEvent('Calculator Used', { type: 'Pregnancy' });
  return (await recordOwn(lastPeriod)) ?? estimatePregnancy(lastPeriod);
}

/** Records the member's own pregnancy; nothing where the server keeps none. */
async function recordOwn(lastPeriod: string): Promise<ApiResponse | undefined> {
  const member = currentMember();
  let person = ownPerson();
  if (member?.gender === 'female' && !person) {
    const read = await readMember();
    if (read.code !== 200) return read;
    person = read.data?.myPhr;
    if (!person) return { code: 604 };
  }

  // The server keeps pregnancies of married women only, and this edition does not ask.
  const married = { ...person, marital_status: 'married' };
  if (isPregnancyApp() && isEligible(member, married) && !isEligible(member, person)) {
    const saved = await changePerson(married.phr_id, { marital_status: 'married' });
    if (saved.code !== 200) return saved;
    person = married;
  }

  return person && isEligible(member, person) ? recordPregnancy(lastPeriod, person) : undefined;
}

let recording: Promise<unknown> | undefined;

/** The end of a pregnancy waits for its last correction, which would begin it again. */
export const recorded = () => recording;

/** Records the member's pregnancy on the server, and makes it the app's. */
export function recordPregnancy(lastPeriod: string, person: PhrPerson): Promise<ApiResponse> {
  const response = send(lastPeriod, person);
  recording = response;
  return response;
}

async function send(lastPeriod: string, { phr_id }: PhrPerson): Promise<ApiResponse> {
  const isSameMember = rememberMember();
  const response = await setPregnancy({ date_of_last_period_first_day: lastPeriod, phr_id });
  const pregnancy = response.data?.phrPregnancy;
  if (response.code === 200 && pregnancy && isSameMember()) {
    const week = pregnancy.approximate_age_of_pregnancy?.weeks;
    if (week) trackEvent('Gestational calculated', { week });
    keep(pregnancy);
  }
  return response;
}

/** For everybody else the server only calculates, and the phone keeps the result. */
async function estimatePregnancy(lastPeriod: string): Promise<ApiResponse> {
  const response = await calculateAge(lastPeriod);
  if (response.code !== 200 || !response.data) return response;

  const { approximate_age_of_pregnancy, expected_date_of_birth, size_image } = response.data;
  const { weeks, months, days } = approximate_age_of_pregnancy;
  trackEvent('Gestational calculated', { week: weeks });
  keep({
    approximate_age_of_pregnancy: { weeks, months, days },
    pregnancyType: 'fake',
    current_week: weeks,
    date_of_last_period_first_day: lastPeriod,
    expected_date_of_birth,
    baby_size_image: size_image,
    lastCheck: String(Date.now()),
  });
  return response;
}

/** How far a pregnancy has come that began on this day. A success without the age is an unreadable reply. */
export async function calculateAge(lastPeriod: string): Promise<ApiResponse<PregnancyCalculation>> {
  const response = await calculatePregnantInfo({ date_of_last_period_first_day: lastPeriod });
  return response.code === 200 && !response.data?.approximate_age_of_pregnancy ? { code: 604 } : response;
}

function keep(pregnancy: Pregnancy): void {
  allowGenderQuestion();
  Constants.store?.dispatch(addPregnancy(pregnancy));
}
