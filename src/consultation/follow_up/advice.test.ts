/*
 * Checks when the home screen advises a follow-up and from which day the advice is counted. The
 * first three tests feed records through a faked network into checkCurrentAndLatest, and take the
 * presence of latestConsWithReminder as the advice being shown. The last one asks advisedDay
 * directly, with the clock set.
 */
import { hideBanner } from '#/consultation/records/banners/hideBanner';
import { PROGRAMME } from '#/consultation/records/inbox/inboxRequests';
import { checkCurrentAndLatest } from '#/consultation/shared/checkCurrentAndLatest';
import type { Consultation } from '#/core/records/consultations';
import { momentOf } from '#/core/time/moments';
import { signIn } from '#/testing/app';
import { network, status } from '#/testing/network';
import { advisedDay, refusalOf } from './advice';

const DAY = 86_400_000;
const daysAgo = (days: number) => momentOf(Date.now() - days * DAY);

/** One that the doctor wants to follow up `inDays` after it. */
const advises = (consultation_id: number, askedDaysAgo: number, inDays: number): Consultation => ({
  consultation_id,
  status: 'closed',
  call_completed: 1,
  date_added: daysAgo(askedDaysAgo),
  recommendationInfo: { reminder: { number_of_days: inDays } },
});

async function isAdvisedIn(last: Consultation): Promise<boolean> {
  network.answer('GET consultations/last', last);
  const { data } = await checkCurrentAndLatest();
  return data?.latestConsWithReminder !== undefined;
}

// By default nothing is booked: the current consultation answers 404. A test that needs a booking
// overrides this answer.
beforeEach(async () => {
  network.answer('GET consultations/current', status(404));
  await signIn();
});

// Each row changes one field of a record that would be advised: held 10 days ago and wanted after
// 7, it has been due for three days and is still within the 30.
test.each<[string, Partial<Consultation>, boolean]>([
  ['it asks for one', {}, true],
  ['it broke off', { call_completed: 0 }, false],
  ['it belongs to a programme', { qvo_consultation_category_id: PROGRAMME }, false],
  ['its doctor has asked for none', { recommendationInfo: {} }, false],
])('the home advises to follow up the last consultation: %s', async (_, fields, isAdvised) => {
  expect(await isAdvisedIn({ ...advises(5, 10, 7), ...fields })).toBe(isAdvised);
});

test.each([DAY, -DAY])('what is booked shows in place of it, also when no doctor came: %d', async (until) => {
  const booked = { consultation_id: 9, status: 'scheduled', scheduled_to: momentOf(Date.now() + until) };
  network.answer('GET consultations/current', booked);
  expect(await isAdvisedIn(advises(5, 10, 7))).toBe(false);
  const { data } = await checkCurrentAndLatest();
  expect(data?.scheduledConsultation?.consultation_id).toBe(9);
});

// Asked 3 days ago for 7, the day is 4 days ahead, so the first refusal is stored as 'Follow Up
// Before Its Day'. Four days later refusalOf gives 'Follow Up', which is not stored yet, and the
// advice returns until it is refused again.
test('a "not now" before the day ends with it, and one on that day holds', async () => {
  const last = advises(5, 3, 7);
  hideBanner(5, refusalOf(last));
  expect(await isAdvisedIn(last)).toBe(false);
  jest.setSystemTime(Date.now() + 4 * DAY);
  expect(await isAdvisedIn(last)).toBe(true);
  hideBanner(5, refusalOf(last));
  expect(await isAdvisedIn(last)).toBe(false);
});

test('the days are counted from when the doctor wrote his advice, on the phone’s calendar', () => {
  jest.setSystemTime(Date.UTC(2030, 0, 2, 9));
  const asked = { ...advises(5, 0, 3), date_added: momentOf('2030-01-01 19:00:00') };
  // Past midnight in Amman.
  const written = { ...asked, recommended_at: momentOf('2030-01-01 21:30:00') };
  // The first has no recommended_at and counts from the 1st, when it was held: 1 + 3 = 4. The
  // second was written when the phone already had the 2nd: 2 + 3 = 5.
  expect([asked, written].map((one) => advisedDay(one)?.date())).toEqual([4, 5]);
});
