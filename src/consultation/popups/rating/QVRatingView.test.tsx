import { act, screen } from '@testing-library/react-native';

import { showRatingView } from '#/consultation/shared/popups';
import { keyValue } from '#/platform/storage/keyValue';
import { pass, signIn, startWith, store, tracked } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { alertText, fill, press, show } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVAlert } from '#/ui/overlays/QVAlert';
import type { Rated } from './sendRate';

const REASONS = 'GET {service}/reasons';
const RATE = 'POST consultations/rate';
const PRAISE = 'POST consultations/add-reasons';
const reasons = [
  { reason_id: 1, reason_text: 'Pace' },
  { reason_id: 2, reason_text: 'other' },
];

async function open({ medium, ...rated }: Partial<Rated> & { medium?: string } = {}) {
  startWith({ consultationInfo: { lastConsultationInfo: { consultation_id: 9 } } });
  await show();
  const consultation = { consultation_id: 9, medium, location: { name: 'Dr Samir' } };
  act(() => showRatingView({ consultation, ...rated }));
  await pass();
}

async function pressAll(...names: string[]) {
  for (const name of names) await press(name);
}

beforeEach(async () => {
  await signIn();
  network.answer(REASONS, reasons);
  network.answer(RATE, {});
  network.answer(PRAISE, {});
  network.answer('GET consultations/9/chat-history-info', []);
});

test.each([
  { medium: 'Chat', star: 3, action: 'chat_user_rating' },
  { medium: 'Video', star: 1, action: 'video_user_rating' },
  { medium: 'GSM', star: 2, action: 'low rating' },
  { medium: 'Chat', star: 4, action: 'high rating' },
])('asks for "$action" at star $star of a $medium', async ({ medium, star, action }) => {
  await open({ medium });
  await press(`star${star}`);
  expect(network.sent(REASONS).at(-1)).toMatchObject({ action, service_type_id: '20' });
});

test.each([
  { star: 5, ticks: [], sent: { reason_ids: [] }, praise: [[]], prompts: '3' },
  { star: 4, ticks: ['Pace'], sent: { reason_ids: [] }, praise: [[1]], prompts: '3' },
  { star: 3, ticks: ['Other reason'], sent: { reason_id: [2], reason_ids: [2] }, praise: [], prompts: '3' },
  { star: 2, ticks: ['Pace'], sent: { reason_id: [1], reason_ids: [1] }, praise: [], prompts: null },
])('sends star $star with $ticks', async ({ star, ticks, sent, praise, prompts }) => {
  await open();
  await pressAll(`star${star}`, ...ticks, 'Rate');
  expect(network.sent(RATE)).toEqual([{ consultation_id: 9, score: String(star), feedback: '', ...sent }]);
  expect(network.sent(PRAISE).map((body) => body?.reason_ids)).toEqual(praise);
  expect(await keyValue.get('rateShow')).toBe(prompts);
  expect(store.getState().consultationInfo.lastConsultationInfo?.memberServiceRating).toEqual({
    rating_score: star,
  });
  expect(QVActionSheet.isShowing()).toBe(false);
});

test.each([
  { presses: ['star4'], says: 'Please select at least one reason?' },
  { presses: ['star2', 'Pace', 'Change Rating', 'star1'], says: 'Please select at least one reason?' },
  { presses: ['star2', 'Other reason'], says: 'This field is required' },
])('sends nothing after $presses', async ({ presses, says }) => {
  await open();
  await pressAll(...presses, 'Rate');
  expect(alertText() ?? screen.getByRole('alert').props.children).toBe(says);
  expect(network.sent(RATE)).toEqual([]);
});

test('a refused rating says why and keeps what was entered', async () => {
  network.answer(RATE, status(403, { message: 'Not now' }), {});
  await open();
  await pressAll('star1', 'Other reason');
  await fill('otherReasonText', 'Too short');
  await press('Rate');
  expect([alertText(), QVActionSheet.isShowing()]).toEqual(['Not now', true]);
  expect(tracked('Consultation Rating Submitted')).toEqual([]);

  act(() => QVAlert.hide());
  await pass(1000);
  await press('Rate');
  expect(network.sent(RATE)[1]).toMatchObject({ score: '1', reason_ids: [2], feedback: 'Too short' });
  expect(tracked('Consultation Rating Submitted')).toMatchObject([
    { Score: '1', Reason: '["Other reason"]' },
  ]);
});

test('an offline chat is rated at its own address, and nothing follows', async () => {
  network.answer('POST offline-chat-service-rates', status(201, {}));
  await keyValue.set('rateShow', '0');
  await open({ offlineChat: { serviceId: 31 } });
  await pressAll('star4', 'Pace', 'Rate');
  expect(network.sent('GET offline-chats/reasons')).toHaveLength(2);
  expect(network.sent('POST offline-chat-service-rates')).toEqual([
    { offline_chat_service_id: 31, rating_score: '4', rating_feedback: '', service_id: 9 },
  ]);
  expect([network.sent(PRAISE), await keyValue.get('rateShow'), QVActionSheet.isShowing()]).toEqual([
    [],
    '0',
    false,
  ]);
});

test('without reasons the stars stay, and another try leads on', async () => {
  network.answer(REASONS, status(500), status(500), reasons);
  await open();
  await press('star2');
  expect(screen.queryByText('Rate')).toBeNull();
  await press('Retry');
  expect(screen.getByText('What makes you unsatisfied?')).toBeTruthy();
});

test('a slow answer leaves the sheet alone that has taken the place of the rating', async () => {
  network.answer(RATE, after(2000, {}));
  await open();
  await pressAll('star5', 'Rate');
  act(() => QVActionSheet.show({ title: 'Something else' }));
  await pass(2000);
  expect(QVActionSheet.isShowing()).toBe(true);
});
