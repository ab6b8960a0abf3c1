import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { trackEvent } from '#/core/analytics';
import { navigate } from '#/core/navigation';
import { Constants } from '#/core/settings/constants';
import { updateNotificationCenterCount, updateUserInfo } from '#/core/store/actions';
import { initReduxStore } from '#/core/store/store';
import { bootstrap } from '#/core/theme/theme';
import { httpFetch } from '#/platform/http';
import { isRTL } from '#/platform/language';
import { handleNotification } from './handleNotification';
import { QVNotificationCenter } from './QVNotificationCenter';

jest.mock('#/platform/http', () => ({ httpFetch: jest.fn(), serviceUrl: (url: string) => url }));
jest.mock('#/platform/language', () => ({ isRTL: jest.fn(), languageCode: () => 'en' }));
jest.mock('#/platform/badge', () => ({ setBadge: jest.fn() }));
jest.mock('#/core/analytics', () => ({ trackEvent: jest.fn() }));
jest.mock('./handleNotification', () => ({ handleNotification: jest.fn() }));
jest.mock('#/core/navigation', () => ({ navigate: jest.fn(), hasScreen: () => true }));

const OFFER = 'notification_center_fake_subscribe_item_title';
const stack = { getState: () => ({ type: 'stack' }) } as never;

const settled = () => act(() => jest.advanceTimersByTimeAsync(200));
const sent = () =>
  jest
    .mocked(httpFetch)
    .mock.calls.map(([url, init]) => `${init?.method} ${decodeURIComponent(url).split('/v1/')[1]}`)
    .filter((line) => line.includes('notifications'));

type Case = { rows?: object[]; rtl?: boolean; member?: object; status?: number };

async function show({ rows = [], rtl = false, member = {}, status = 200 }: Case) {
  jest.mocked(isRTL).mockReturnValue(rtl);
  jest.mocked(httpFetch).mockImplementation(async () => {
    const headers = { 'x-pagination-total-count': String(rows.length) };
    return new Response(JSON.stringify(rows), { status, headers });
  });
  const { store } = initReduxStore();
  Constants.store = store;
  store.dispatch(updateUserInfo(member));
  store.dispatch(updateNotificationCenterCount(4));
  render(
    <Provider store={store}>
      <QVNotificationCenter navigation={stack} />
    </Provider>,
  );
  await settled();
  return store;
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
  jest.useFakeTimers();
  bootstrap();
});

test('opening the screen marks all as seen; opening a new row tells the server once and leads on', async () => {
  const store = await show({ rows: [question], member: subscribed });
  expect(sent()).toContain('POST notifications/seen');
  expect(store.getState().general.notificationCenterCount).toBe(0);
  expect(screen.queryByText(OFFER)).toBeNull();
  expect(screen.getByTestId('notification_unseen')).toBeTruthy();

  fireEvent.press(screen.getByText('Answered'));
  await settled();
  fireEvent.press(screen.getByText('Answered'));
  await settled();
  expect(sent().filter((line) => line.startsWith('GET notifications/9'))).toHaveLength(1);
  expect(screen.queryByTestId('notification_unseen')).toBeNull();
  expect(handleNotification).toHaveBeenCalledWith(
    expect.objectContaining({ notificationType: 'answer', redirect_id: 6, skipTimeouts: true }),
  );
});

test('without a subscription the offer stands alone, counts, and is unknown to the server', async () => {
  await show({ rtl: true });
  expect(screen.queryByText('emptyNotification')).toBeNull();
  expect(screen.getByLabelText('notification_filter_consultation, 1')).toBeTruthy();

  fireEvent.press(screen.getByText(OFFER));
  await settled();
  expect(handleNotification).toHaveBeenCalledWith(
    expect.objectContaining({ notificationType: 'openSubscribe' }),
  );
  expect(trackEvent).toHaveBeenCalledWith('Static Notification Clicked');
  expect(sent().join()).not.toContain('112312');
});

test('the tips are a list of their own, without the offer', async () => {
  await show({ rtl: true });
  expect(sent().join()).toContain('filter[type][neq]=clevertap_notification');
  fireEvent.press(screen.getByText('notification_filter_tips'));
  await settled();
  expect(sent().at(-1)).toContain('filter[type][eq]=clevertap_notification');
  expect(screen.getByText('emptyNotification')).toBeTruthy();
  expect(screen.queryByText(OFFER)).toBeNull();
});

test('a place opens its page, a post of the other edition nothing', async () => {
  const place = { _id: '1', content_type: 'location', content_id: 2003, message: 'Place' };
  const post = { _id: '2', content_type: 'pis', content_id: 5, message: 'Post' };
  await show({ rows: [place, post], member: subscribed });
  fireEvent.press(screen.getByText('Place'));
  fireEvent.press(screen.getByText('Post'));
  expect(navigate).toHaveBeenCalledWith('QVDaleelDetails', { contentId: 2003 });
  expect(handleNotification).not.toHaveBeenCalled();
});

test('a failed load offers to try again', async () => {
  await show({ status: 500, member: subscribed });
  jest.mocked(httpFetch).mockImplementation(async () => new Response(JSON.stringify([question])));
  fireEvent.press(screen.getByText('connectionFailedRetry'));
  await settled();
  expect(screen.getByText('Answered')).toBeTruthy();
});
