import { chooseBanner } from '#/consultation/records/banners/chooseBanner';
import { hideBanner } from '#/consultation/records/banners/hideBanner';
import { fateOf, PROGRAMME } from '#/consultation/records/inbox/inboxRequests';
import { checkCurrentAndLatest } from '#/consultation/shared/checkCurrentAndLatest';
import type { Consultation } from '#/core/records/consultations';
import { momentOf } from '#/core/utils/moments';
import { signIn } from '#/testing/app';
import { network, status } from '#/testing/network';
import { advisedDay, refusalOf, sayAdvice } from './advice';
import { cancelBooked } from './cancelBooked';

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
    'what was asked the day after was something else',
    [advises(5, 2, 14), { ...followUp, call_completed: 1 }],
    [5],
  ],
  [
    'the doctor who was asked the day after has named a new day',
    [advises(5, 2, 14), { ...advises(9, 1, 20), parent_consultation_id: 5 }],
    [9],
  ],
  [
    'its follow-up was missed or cancelled',
    [advises(5, 10, 7), { ...followUp, call_completed: 0, scheduled_to: daysAgo(1) }],
    [5],
  ],
  ['it was due too long ago', [advises(5, 38, 7)], []],
  ['it is due after more than 30 days', [advises(6, 1, 7), advises(5, 42, 42)], [5]],
  ['it was booked long before it was held', [{ ...advises(5, 31, 0), scheduled_to: daysAgo(1) }], [5]],
  ['it belongs to a programme', [{ ...advises(5, 10, 7), qvo_consultation_category_id: PROGRAMME }], []],
  ['its doctor has asked for none', [{ ...advises(5, 3, 7), recommendationInfo: {} }], []],
])('the home advises a follow-up: %s', async (_, rows, shown) => {
  expect(await shownOf(rows)).toEqual(shown);
});

test.each([
  ['on the advised day', { phr_id: 71, location: { location_id: 3 } }, 0, []],
  ['before it', { phr_id: 71, location: { location_id: 3 } }, 2, [5]],
  ['with another doctor', { phr_id: 71, location: { location_id: 4 } }, 0, [5]],
  ['for another patient', { phr_id: 72, location: { location_id: 3 } }, 0, [5]],
])(
  'advice is followed by a talk that was booked from a later consultation: %s',
  async (_, later, daysEarly, shown) => {
    const advice = { ...advises(5, 10, 7), phr_id: 71, location: { location_id: 3 } };
    const talk = {
      ...followUp,
      parent_consultation_id: 6,
      date_added: daysAgo(3 + daysEarly),
      call_completed: 1,
    };
    const rows = [talk, { ...advises(6, 6, 0), recommendationInfo: {}, ...later }, advice];
    expect(await shownOf(rows)).toEqual(shown);
  },
);

test('nobody is asked after a person who was taken out of the family, such as one who has died', async () => {
  await signIn({ phrs: [{ phr_id: 70 }, { phr_id: 71 }] });
  const fatherAndSon = [72, 71].map((phr_id) => ({ ...advises(phr_id, 10, 7), phr_id }));
  expect(await shownOf(fatherAndSon)).toEqual([71]);
  const missed = { consultation_id: 9, status: 'closed', scheduled_to: daysAgo(0.1), call_completed: 0 };
  network.answer(
    'GET consultations',
    [70, 72].map((phr_id) => ({ ...missed, phr_id })),
  );
  expect((await checkCurrentAndLatest()).data?.lost).toMatchObject([{ phr_id: 70 }]);
  const rated = { location: {}, memberServiceRating: {}, recommendationInfo: null };
  expect(fatherAndSon.map((one) => chooseBanner({ ...one, ...rated }, []))).toEqual([null, 'Follow Up']);
});

test.each([
  [5, 7, 6],
  [6, 7, 5],
  // No doctor came.
  [5, -1, 6],
])(
  'beside the follow-up of %d booked for day %d the home advises only what else is due',
  async (parent, day, shown) => {
    const booked = { consultation_id: 9, parent_consultation_id: parent, status: 'scheduled' };
    network.answer('GET consultations/current', {
      ...booked,
      scheduled_to: momentOf(Date.now() + day * DAY),
    });
    expect(await shownOf([advises(7, 1, 3), advises(6, 3, 2), advises(5, 2, 2)])).toEqual([shown]);
  },
);

test('an appointment at which the doctor was missed is told in place of the advice, until another is booked', async () => {
  const missed = {
    ...followUp,
    call_completed: 0,
    scheduled_to: daysAgo(0.1),
    doctorConference: { close_status: 'memberUnreachable' },
  };
  network.answer('GET consultations', [missed, advises(5, 10, 7)]);
  const lost = async () => {
    const { data } = await checkCurrentAndLatest();
    return [data?.lost?.length, data?.advised?.length];
  };
  expect(await lost()).toEqual([1, 0]);
  network.answer('GET consultations/current', {
    ...followUp,
    consultation_id: 10,
    status: 'scheduled',
    scheduled_to: daysAgo(-2),
  });
  expect(await lost()).toEqual([0, 0]);
});

test('an appointment that another phone has moved is not told as cancelled', async () => {
  const appointment = { ...followUp, call_completed: 0, scheduled_to: daysAgo(-2) };
  network.answer('GET consultations', [appointment]);
  network.answer('GET consultations/current', { ...appointment, consultation_id: 10, status: 'scheduled' });
  const { data } = await checkCurrentAndLatest();
  expect(data?.lost?.map(fateOf)).toEqual(['followUpMoved']);
});

test('an appointment that was cancelled elsewhere is told until after its day, and one that was cancelled here is not', async () => {
  const inDays = (days: number) => ({ status: 'closed', call_completed: 0, scheduled_to: daysAgo(-days) });
  const rows = [7, 8, 9].map((consultation_id) => ({ consultation_id, ...inDays(10 - consultation_id) }));
  network.answer('PUT consultations/8/cancel', { consultation_id: 8, status: 'closed' });
  await cancelBooked({ consultation_id: 8 });
  network.answer('GET consultations', [...rows, { consultation_id: 6, ...inDays(-2) }]);
  const { data } = await checkCurrentAndLatest();
  expect(data?.lost?.map(({ consultation_id }) => consultation_id)).toEqual([7, 9]);
});

test('what is booked shows though the earlier consultations can not be read', async () => {
  const booked = { consultation_id: 9, status: 'scheduled', scheduled_to: momentOf(Date.now() + DAY) };
  network.answer('GET consultations/current', booked);
  network.answer('GET consultations', status(500));
  const { data } = await checkCurrentAndLatest();
  expect(data?.scheduledConsultation?.consultation_id).toBe(9);
});

test('a "not now" ends while the advised day can still be booked, and a "no" to that holds', async () => {
  const rows = [advises(5, 3, 7), advises(6, 2, 20)];
  hideBanner(5, refusalOf(rows[0] as Consultation));
  expect(await shownOf(rows)).toEqual([6]);
  jest.setSystemTime(Date.now() + 3 * DAY);
  expect(await shownOf(rows)).toEqual([5]);
  hideBanner(5, refusalOf(rows[0] as Consultation));
  expect(await shownOf(rows)).toEqual([6]);
});

test('the days are counted from when the doctor wrote his advice, on the phone’s calendar', () => {
  jest.setSystemTime(Date.UTC(2030, 0, 2, 9));
  const asked = { ...advises(5, 0, 3), date_added: momentOf('2030-01-01 19:00:00') };
  // Past midnight in Amman.
  const written = { ...asked, recommended_at: momentOf('2030-01-01 21:30:00') };
  const booked = { ...asked, date_added: daysAgo(25), scheduled_to: asked.date_added };
  expect([asked, written, booked].map((one) => advisedDay(one)?.date())).toEqual([4, 5, 4]);
  expect(sayAdvice(written)).toMatch(/Saturday 5\sJanuary/);
});
