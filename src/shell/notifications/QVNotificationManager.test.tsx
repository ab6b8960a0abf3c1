import { act, fireEvent, renderHook, screen } from '@testing-library/react-native';
import { getAppointments } from '#/core/endpoints';
import { Constants } from '#/core/settings/constants';
import { keyValue } from '#/platform/storage/keyValue';
import { type PushMessage, push } from '#/platform/vendors/push';
import { openScreens, pass, signIn, store, tracked } from '#/testing/app';
import { network, status } from '#/testing/network';
import { alertText, Hosts, show } from '#/testing/screen';
import { useReply } from '#/ui/hooks/useReply';
import { QVNotificationManager } from './QVNotificationManager';

jest.mock('#/platform/vendors/push', () => ({
  push: { initial: jest.fn(), register: () => () => {}, onMessage: jest.fn(), onTap: jest.fn() },
}));
jest.mock('#/platform/notices', () => ({ notices: { onTap: () => () => {} } }));

/** A message opens its screen after this long. */
const ROUTING = 2000;

/** Starts the app with the message that opened it and these screens, and plays the phone from then on. */
async function start(opened: PushMessage | null = null, screens: string[] = []) {
  let arrives = (_: PushMessage) => {};
  let isTapped = arrives;
  jest.mocked(push.initial).mockResolvedValue(opened);
  jest.mocked(push.onMessage).mockImplementation((listener) => {
    arrives = listener;
    return () => {};
  });
  jest.mocked(push.onTap).mockImplementation((listener) => {
    isTapped = listener;
    return () => {};
  });
  for (const name of screens) Constants.navigator?.dispatch({ type: 'PUSH', payload: { name } });
  await show(<QVNotificationManager />);
  await pass(500);
  const comes = async (message: PushMessage) => {
    act(() => arrives(message));
    await pass(500);
  };
  return { comes, isTapped };
}

test('the message that opened the app and those tapped later are routed with their texts', async () => {
  await signIn();
  const { isTapped } = await start({ title: 'A', data: { redirect_to: 'article', redirect_id: '4' } });
  await pass(ROUTING);
  expect(openScreens()).toMatchObject([{ name: 'QVArticleDetailsVC', params: { contentId: '4' } }]);
  isTapped({ title: 'B', body: 'C', data: { redirect_to: 'scheduled_consultation', title: 'Own' } });
  await pass(ROUTING);
  expect(alertText()).toBe('Own\nC');
});

test.each([
  ['what the phone would show', { title: 'A', body: 'B', data: { title: 'Own' } }, 'A. B'],
  ['its own title', { data: { title: 'Own', message: 'M' } }, 'Own'],
  ['its message', { data: { message: 'M' } }, 'M'],
])('a message in the open app shows %s, and opens when pressed', async (_, message, text) => {
  const { comes } = await start(null, ['QVNewChat']);
  await comes({
    ...message,
    data: { ...message.data, redirect_to: 'article', redirect_id: '4' },
  } as PushMessage);
  fireEvent.press(screen.getByLabelText(text));
  await pass(ROUTING);
  expect(openScreens().at(-1)).toMatchObject({ name: 'QVArticleDetailsVC', params: { contentId: '4' } });
});

test.each([
  [{ sendbird: '{}', message: 'M' }, 'QVNewChat', false],
  [{ notificationType: 'rocket_chat_msg', title: 'M' }, 'QVNewChat', false],
  [{ sendbird: '{}', message: 'M' }, 'QVOfflineChatList', true],
  [{ redirect_to: 'term' }, 'QVProfileVC', false],
])('the message %j over %s shows: %s', async (data, top, shows) => {
  const { comes } = await start(null, [top]);
  await comes({ data: data as unknown as Record<string, string> });
  expect(screen.queryAllByTestId('toast')).toHaveLength(shows ? 1 : 0);
});

test('a targeted message is reported, an unreadable one is only shown', async () => {
  const { comes } = await start();
  const targeted = { title: 'T', notification_target_name: 'x', notification_source: '' };
  await comes({ data: targeted });
  await comes({ data: { ...targeted, custom: '{' } });
  expect(tracked('Notification Did Receive')).toMatchObject([{ Type: 'x' }]);
  expect(tracked('Notification Did Receive')[0]).not.toHaveProperty('Source');
});

test.each([
  ['the doctor’s', {}, 2],
  ['a chat’s', { sendbird: '{}' }, 1],
])('%s message in the open app: %j has what shows read %i times', async (_, data, readings) => {
  await signIn();
  network.answer('GET appointments', []);
  const { comes } = await start();
  renderHook(() => useReply(() => getAppointments({})), { wrapper: Hosts });
  await pass();
  await comes({ title: 'T', data });
  expect(network.sent('GET appointments')).toHaveLength(readings);
});

test('a message has the recommendations counted again once the own person is known', async () => {
  await signIn();
  network.answer('GET consultations', status(200, [], { 'x-pagination-total-count': '3' }));
  const { comes } = await start();
  const message = { data: { title: 'T', notificationType: 'userPostCallNotification' } };
  await comes(message);
  expect(network.sent('GET consultations')).toEqual([]);
  await keyValue.set('mainPhrId', '7');
  await comes(message);
  expect(store.getState().general.unReadRecommendationsCount).toBe(3);
});
