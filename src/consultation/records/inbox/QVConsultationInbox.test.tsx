import { screen, within } from '@testing-library/react-native';
import type { ComponentProps } from 'react';

import { noteChange } from '#/core/service/ledger';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { momentOf } from '#/core/time/moments';
import { pass, signIn, startWith } from '#/testing/app';
import { type Answer, network, status } from '#/testing/network';
import { showScreen } from '#/testing/screen';
import { QVConsultationInbox } from './QVConsultationInbox';

type Params = ComponentProps<typeof QVConsultationInbox>['route']['params'];

const me = { phr_id: 70, name: 'Amal' };
const son = { phr_id: 71, name: 'Sami' };
const booked = { consultation_id: 9, status: 'scheduled', scheduled_to: '2030-01-01 10:00:00' };
const brokenOff = { consultation_id: 8, status: 'closed', callCompleted: 0, phr: me };
const none = status(404);
const shows = (key: string) => screen.queryByText(t(key)) !== null;

async function open(params: Params, answers: { rows?: object[]; current?: Answer; last?: Answer } = {}) {
  const { rows = [], current = none, last = none } = answers;
  await signIn({ myPhr: me });
  network.answer('GET consultations', status(200, rows, { 'x-pagination-total-count': '3' }));
  network.answer('GET consultations/current', current);
  network.answer('GET consultations/last', last);
  await showScreen(QVConsultationInbox, params);
}

test.each<[string, Params, (string | undefined)[], string]>([
  ['the own person', { phr: me, phrId: 70 }, [undefined], 'You have  2 unread recommendations from doctors'],
  [
    'another person',
    { phr: son, phrId: 71 },
    ['71', '71'],
    'You have  3 unread recommendations from doctors',
  ],
  ['nobody', {}, [undefined, undefined], 'My Last Consultations'],
])('the inbox of %s', async (_, params, persons, title) => {
  startWith({ general: { unReadRecommendationsCount: 2 } });
  await open(params);
  expect(network.sent('GET consultations').map((query) => query?.['filter[phr_id]'])).toEqual(persons);
  expect(screen.getByText(title)).toBeTruthy();
});

test.each<[0 | 1, string | undefined, boolean[]]>([
  [0, undefined, [true, false]],
  [1, '4', [false, true]],
])("a programme's list has its consultations alone: %d", async (selectedTab, category, shown) => {
  Constants.COUNTRY_CODE = 'JO';
  await open({ phr_id: 70, selectedTab }, { current: booked });
  const page = network.sent('GET consultations').find((query) => query?.['per-page'] === '50');
  expect(Object.entries(page ?? {}).find(([name]) => name.includes('category'))?.[1]).toBe(category);
  expect([shows('followUpScheduledTitle'), shows('comingSoon')]).toEqual(shown);
});

test.each<[Params, Answer, boolean]>([
  [{ phr: me }, none, true],
  [{ phr: me }, booked, false],
  [{ phr: me, filtered: true }, none, false],
  [{ phr: son }, none, false],
  [{}, none, false],
])('the card of a consultation that broke off, for %j beside %j', async (params, current, isShown) => {
  Constants.COUNTRY_CODE = 'JO';
  await open(params, { current, last: brokenOff });
  expect(shows('lastConsInfoTitle')).toBe(isShown);
});

test.each<[string, Answer, boolean]>([
  ['gone', none, false],
  ['begun', { ...booked, status: 'in_progress' }, false],
  ['past, and was never held', { ...booked, scheduled_to: '2020-01-01 10:00:00' }, false],
  ['not to be read', status(500), true],
])('the card of an appointment that is %s', async (_, answer, stays) => {
  await open({}, { current: booked });
  expect(shows('followUpScheduledTitle')).toBe(true);
  network.answer('GET consultations/current', answer);
  network.answer('GET consultations', [{ consultation_id: 1, serviceQuestion: { question_body: 'New' } }]);
  noteChange(['consultations']);
  await pass();
  expect(shows('followUpScheduledTitle')).toBe(stays);
  expect(screen.getByText('New')).toBeTruthy();
});

test('booked calls say what became of them, at the hour that was booked', async () => {
  const unreachable = { close_status: 'memberUnreachable' };
  const calls = [
    [{ status: 'scheduled' }, 'scheduledBannerTitle', '06:00 - 07:00 PM'],
    [{}, 'followUpCancelledTitle', '05:00 - 06:00 PM'],
    [{ doctorConference: unreachable }, 'followUpMissed', '04:00 - 05:00 PM'],
    [{ scheduled_to: null }, 'recommendationDetailsUnValidTitle', '08:33 AM'],
  ] as const;
  const rows = calls.map(([fields], place) => ({
    consultation_id: 9 - place,
    status: 'closed',
    date_added: '2030-01-01 05:33:00',
    scheduled_to: `2030-01-04 ${15 - place}:00:00`,
    ...fields,
  }));
  await open({}, { rows });
  for (const [place, [, fate, time]] of calls.entries()) {
    const card = within(screen.getByTestId(`consultation_${9 - place}`));
    for (const text of [t(fate), time]) expect(card.getByText(text)).toBeOnTheScreen();
  }
});

test.each([
  [29.9, {}, true],
  [30.1, {}, false],
  [1, { qvo_consultation_category_id: 2 }, false],
  [1, { call_completed: 0 }, false],
  [1, { recommended: 0 }, false],
])('a follow-up after %d days with %j', async (days, fields, isOffered) => {
  const date_added = momentOf(Date.now() - days * 86_400_000);
  await open(
    {},
    { rows: [{ consultation_id: 1, date_added, recommended: 1, call_completed: 1, ...fields }] },
  );
  expect(shows('follow_up_recommendation_cta')).toBe(isOffered);
});
