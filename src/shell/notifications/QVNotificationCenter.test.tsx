import { act, screen } from '@testing-library/react-native';

import { navigate } from '#/core/navigation';
import { noteMessage } from '#/core/service/ledger';
import { updateNotificationCenterCount } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { setBadge } from '#/platform/badge';
import { openScreens, pass, signIn, speak, startWith, store, tracked } from '#/testing/app';
import { network, status } from '#/testing/network';
import { press, pressBack, showScreen } from '#/testing/screen';
import { QVNotificationCenter } from './QVNotificationCenter';

jest.mock('#/platform/badge', () => ({ setBadge: jest.fn() }));

const LIST = 'GET notifications';
const offer = () => t('notification_center_fake_subscribe_item_title');
/** The screens above the notification centre. */
const opened = () => openScreens().slice(1);

const listOf = (...rows: object[]) => status(200, rows, { 'x-pagination-total-count': String(rows.length) });

async function open(member = {}) {
  await signIn(member);
  startWith({ general: { notificationCenterCount: 4 } });
  await showScreen(QVNotificationCenter);
}

const subscribed = { subscription: { qvo_subscription_status_id: 1 } };
const question = {
  _id: '9',
  status: 1,
  content_type: 'question',
  content: { content_id: 6 },
  message: 'Answered',
};

beforeEach(() => {
  network.answer(LIST, listOf());
  network.answer('POST notifications/seen', {});
  network.answer('GET notifications/{id}', {});
});

test('opening the screen marks all as seen; opening a new row tells the server once and leads on', async () => {
  network.answer(LIST, listOf(question));
  await open(subscribed);
  expect(network.sent('POST notifications/seen')).toHaveLength(1);
  expect(store.getState().general.notificationCenterCount).toBe(0);
  expect(screen.queryByText(offer())).toBeNull();
  expect(screen.getByTestId('notification_unseen')).toBeTruthy();

  await press('Answered');
  await pass(200);
  expect(opened()).toMatchObject([{ name: 'QVNewQuestionDetails', params: { questionId: 6 } }]);
  await pressBack();
  await press('Answered');
  expect(network.sent('GET notifications/9')).toHaveLength(1);
  expect(screen.queryByTestId('notification_unseen')).toBeNull();
});

test('a message that comes later is in the list, whether or not it was in view, and counts no more', async () => {
  const row = (id: number) => ({ ...question, _id: String(id), message: `Answer ${id}` });
  network.answer(LIST, listOf(row(1)), listOf(row(2), row(1)), listOf(row(3), row(2), row(1)));
  await open(subscribed);
  const come = () =>
    act(() => {
      noteMessage();
      store.dispatch(updateNotificationCenterCount(1));
    });
  come();
  await pass();
  expect(screen.getByText('Answer 2')).toBeOnTheScreen();

  act(() => navigate('QVPHRFamilyList'));
  come();
  await pass();
  expect(network.sent('POST notifications/seen')).toHaveLength(2);
  await pressBack();
  await pass();
  expect(screen.getByText('Answer 3')).toBeOnTheScreen();
  expect(network.sent('POST notifications/seen')).toHaveLength(3);
  expect(store.getState().general.notificationCenterCount).toBe(0);
  expect(setBadge).toHaveBeenLastCalledWith(0);
});

test('without a subscription the offer stands alone, counts, and is unknown to the server', async () => {
  speak('ar');
  await open();
  expect(screen.queryByText(t('emptyNotification'))).toBeNull();
  expect(screen.getByLabelText(`${t('notification_filter_consultation')}, 1`)).toBeTruthy();

  await press(offer());
  await pass(200);
  expect(opened()).toMatchObject([{ name: 'QVSubscriptionInfoVC' }]);
  expect(tracked('Static Notification Clicked')).toHaveLength(1);
  expect(network.sent('GET notifications/{id}')).toEqual([]);
});

test('the tips are a list of their own, without the offer', async () => {
  speak('ar');
  await open();
  await press(t('notification_filter_tips'));
  expect(network.sent(LIST)).toMatchObject([
    { 'filter[type][neq]': 'clevertap_notification' },
    { 'filter[type][eq]': 'clevertap_notification' },
  ]);
  expect(screen.getByText(t('emptyNotification'))).toBeTruthy();
  expect(screen.queryByText(offer())).toBeNull();
});

test('a place opens its page, a visit its person’s, a post of the other edition nothing', async () => {
  const place = { _id: '1', content_type: 'location', content_id: 2003, message: 'Place' };
  const post = { _id: '2', content_type: 'pis', content_id: 5, message: 'Post' };
  const visit = {
    _id: '3',
    content_type: 'clinicPatientNotification',
    content_id: 6,
    phr_id: 9,
    message: 'Visit',
  };
  network.answer(LIST, listOf(place, post, visit));
  await open({ ...subscribed, myPhr: { phr_id: 7 } });
  await press('Post');
  await press('Place');
  await pass(3000);
  expect(opened()).toEqual([{ name: 'QVDaleelDetails', params: { contentId: 2003 } }]);
  await pressBack();
  await press('Visit');
  await pass(3000);
  expect(opened().at(-1)).toEqual({ name: 'QVClinicVisits', params: { phrId: 9 } });
});

test('a failed load offers to try again', async () => {
  network.answer(LIST, status(500), listOf(question));
  await open(subscribed);
  await press(t('connectionFailedRetry'));
  expect(screen.getByText('Answered')).toBeTruthy();
});
