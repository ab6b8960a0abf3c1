import { hideBanner } from '#/consultation/records/banners/hideBanner';
import { PROGRAMME } from '#/consultation/records/inbox/inboxRequests';
import { checkCurrentAndLatest } from '#/consultation/shared/checkCurrentAndLatest';
import type { Consultation } from '#/core/records/consultations';
import { momentOf } from '#/core/utils/moments';
import { signIn } from '#/testing/app';
import { network, status } from '#/testing/network';
import { advisedDay, refusalOf, sayAdvice } from './advice';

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

async function shownOf(rows: object[]): Promise<number[] | undefined> {
  network.answer('GET consultations', rows);
  const { data } = await checkCurrentAndLatest();
  return data?.advised?.map(({ consultation_id }) => consultation_id);
}

beforeEach(async () => {
  network.answer('GET consultations/current', status(404));
  await signIn();
});

const followUp = { consultation_id: 9, parent_consultation_id: 5, status: 'closed', date_added: daysAgo(1) };

test.each<[string, object[], number[]]>([
  ['it is due before a newer one', [advises(6, 2, 20), advises(5, 10, 7)], [5]],
  ['several are due', [advises(6, 8, 7), advises(5, 10, 7), advises(4, 1, 7)], [5, 6]],
  [
    'its follow-up was held, and the other is next',
    [advises(6, 2, 20), advises(5, 10, 7), { ...followUp, call_completed: 1 }],
    [6],
  ],
  [
    'its follow-up was missed or cancelled',
    [advises(5, 10, 7), { ...followUp, call_completed: 0, scheduled_to: daysAgo(1) }],
    [5],
  ],
  ['it was due too long ago', [advises(5, 38, 7)], []],
  ['it is due after more than 30 days', [advises(6, 1, 7), advises(5, 42, 42)], [5]],
  ['it belongs to a programme', [{ ...advises(5, 10, 7), qvo_consultation_category_id: PROGRAMME }], []],
  ['its doctor has asked for none', [{ ...advises(5, 3, 7), recommendationInfo: {} }], []],
])('the home advises a follow-up: %s', async (_, rows, shown) => {
  expect(await shownOf(rows)).toEqual(shown);
});

test.each([
  [5, 6],
  [6, 5],
])('beside the booked follow-up of %d the home advises only what else is due', async (parent, shown) => {
  const booked = { consultation_id: 9, parent_consultation_id: parent, status: 'scheduled' };
  network.answer('GET consultations/current', { ...booked, scheduled_to: momentOf(Date.now() + 7 * DAY) });
  expect(await shownOf([advises(7, 1, 2), advises(6, 3, 2), advises(5, 2, 2)])).toEqual([shown]);
});

test('what is booked shows though the earlier consultations can not be read', async () => {
  const booked = { consultation_id: 9, status: 'scheduled', scheduled_to: momentOf(Date.now() + DAY) };
  network.answer('GET consultations/current', booked);
  network.answer('GET consultations', status(500));
  const { data } = await checkCurrentAndLatest();
  expect(data?.scheduledConsultation?.consultation_id).toBe(9);
});

test('a "not now" before the day ends with it, and a "no" on that day holds', async () => {
  const rows = [advises(5, 3, 7), advises(6, 2, 20)];
  hideBanner(5, refusalOf(rows[0] as Consultation));
  expect(await shownOf(rows)).toEqual([6]);
  jest.setSystemTime(Date.now() + 4 * DAY);
  expect(await shownOf(rows)).toEqual([5]);
  hideBanner(5, refusalOf(rows[0] as Consultation));
  expect(await shownOf(rows)).toEqual([6]);
});

test('the days are counted from when the doctor wrote his advice, on the phone’s calendar', () => {
  jest.setSystemTime(Date.UTC(2030, 0, 2, 9));
  const asked = { ...advises(5, 0, 3), date_added: momentOf('2030-01-01 19:00:00') };
  // Past midnight in Amman.
  const written = { ...asked, recommended_at: momentOf('2030-01-01 21:30:00') };
  expect([asked, written].map((one) => advisedDay(one)?.date())).toEqual([4, 5]);
  expect(sayAdvice(written)).toMatch(/Saturday 5\sJanuary/);
});
