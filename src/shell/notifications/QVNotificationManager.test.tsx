import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { getConsultationInbox } from '#/core/endpoints';
import { Constants } from '#/core/settings/constants';
import { initReduxStore } from '#/core/store/store';
import { bootstrap } from '#/core/theme/theme';
import { engagement } from '#/platform/engagement';
import { keyValue } from '#/platform/keyValue';
import { type PushMessage, push } from '#/platform/push';
import { ToastHost } from '#/ui/overlays/toast';
import { handleNotification } from './handleNotification';
import { QVNotificationManager } from './QVNotificationManager';

jest.mock('./handleNotification', () => ({ handleNotification: jest.fn() }));
jest.mock('#/core/endpoints', () => ({ getConsultationInbox: jest.fn() }));
jest.mock('#/core/session/startUpRequests', () => ({ generalMiddleware: jest.fn() }));
jest.mock('#/platform/push', () => ({
  push: { initial: jest.fn(), register: () => () => {}, onMessage: jest.fn(), onTap: jest.fn() },
}));

const report = jest.spyOn(engagement, 'recordEvent');
const wait = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

/** Starts the app with the message that opened it and these screens, and plays the phone from then on. */
async function start(opened: PushMessage | null = null, screens: string[] = []) {
  let show = (_: PushMessage) => {};
  let isTapped = show;
  jest.mocked(push.initial).mockResolvedValue(opened);
  jest.mocked(push.onMessage).mockImplementation((listener) => {
    show = listener;
    return () => {};
  });
  jest.mocked(push.onTap).mockImplementation((listener) => {
    isTapped = listener;
    return () => {};
  });
  const routes = screens.map((name) => ({ name }));
  Constants.navigator = { getRootState: () => ({ routes }) } as unknown as typeof Constants.navigator;
  render(
    <>
      <QVNotificationManager />
      <ToastHost />
    </>,
  );
  await wait(500);
  const comes = async (message: PushMessage) => {
    act(() => show(message));
    await wait(500);
  };
  return { comes, isTapped };
}

beforeEach(async () => {
  jest.useFakeTimers();
  bootstrap();
  await keyValue.remove('mainPhrId');
});

test('the message that opened the app and those tapped later are routed with their texts', async () => {
  const { isTapped } = await start({ title: 'A', data: { redirect_to: 'article' } });
  isTapped({ title: 'B', body: 'C', data: { redirect_to: 'term', title: 'Own' } });
  expect(jest.mocked(handleNotification).mock.calls).toEqual([
    [{ title: 'A', redirect_to: 'article' }],
    [{ title: 'Own', body: 'C', redirect_to: 'term' }],
  ]);
});

test.each([
  ['what the phone would show', { title: 'A', body: 'B', data: { title: 'Own' } }, 'A. B'],
  ['its own title', { data: { title: 'Own', message: 'M' } }, 'Own'],
  ['its message', { data: { message: 'M' } }, 'M'],
])('a message in the open app shows %s, and opens when pressed', async (_, message, text) => {
  const { comes } = await start(null, ['HomePage', 'QVNewChat']);
  await comes(message as PushMessage);
  fireEvent.press(screen.getByLabelText(text));
  expect(handleNotification).toHaveBeenCalledWith(expect.objectContaining(message.data));
  await wait(500);
});

test.each([
  [{ sendbird: '{}', message: 'M' }, 'QVNewChat', false],
  [{ notificationType: 'rocket_chat_msg', title: 'M' }, 'QVNewChat', false],
  [{ sendbird: '{}', message: 'M' }, 'QVOfflineChatList', true],
  [{ redirect_to: 'term' }, 'QVMenuTab', false],
])('the message %j over %s shows: %s', async (data, top, shows) => {
  const { comes } = await start(null, ['HomePage', top]);
  await comes({ data: data as unknown as Record<string, string> });
  expect(screen.queryAllByTestId('toast')).toHaveLength(shows ? 1 : 0);
});

test('a targeted message is reported, an unreadable one is only shown', async () => {
  const { comes } = await start();
  const targeted = { title: 'T', notification_target_name: 'x', notification_source: '' };
  await comes({ data: targeted });
  await comes({ data: { ...targeted, custom: '{' } });
  expect(report.mock.calls).toEqual([['Notification Did Receive', expect.objectContaining({ Type: 'x' })]]);
  expect(report.mock.calls[0]?.[1]).not.toHaveProperty('Source');
});

test('a doctor’s recommendations are counted again, once the member’s own person is known', async () => {
  const { store } = initReduxStore();
  Constants.store = store;
  const responseHeaders = { 'x-pagination-total-count': '3' };
  jest.mocked(getConsultationInbox).mockResolvedValue({ code: 200, responseHeaders } as never);
  const { comes } = await start();
  const message = { data: { title: 'T', notificationType: 'userPostCallNotification' } };

  await comes(message);
  expect(getConsultationInbox).not.toHaveBeenCalled();
  await keyValue.set('mainPhrId', '7');
  await comes(message);
  expect(store.getState().general.unReadRecommendationsCount).toBe(3);
});
