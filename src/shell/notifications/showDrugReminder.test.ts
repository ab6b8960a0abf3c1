import { t } from '#/core/text/translate';
import { notices } from '#/platform/notices';
import { showDoctorsMessage } from './showDoctorsMessage';
import { showDrugReminder } from './showDrugReminder';

type Content = { title: string; body?: string; data?: object };

/** The phone's list of notifications. It drops a notice whose channel it doesn't know. */
const mockPhone = {
  channels: [] as string[],
  notices: [] as Content[],
  tapped: undefined as Content | undefined,
};
jest.mock('expo-notifications', () => ({
  AndroidImportance: {},
  getLastNotificationResponse: () => ({ notification: { request: { content: mockPhone.tapped } } }),
  clearLastNotificationResponse: () => {},
  addNotificationResponseReceivedListener: () => {},
  getPresentedNotificationsAsync: async () =>
    mockPhone.notices.map((content) => ({ request: { identifier: content.title, content } })),
  async dismissNotificationAsync(id: string) {
    mockPhone.notices = mockPhone.notices.filter(({ title }) => title !== id);
  },
  setNotificationChannelAsync: async (id: string) => mockPhone.channels.push(id),
  async scheduleNotificationAsync({
    content,
    trigger,
  }: {
    content: Content;
    trigger: { channelId: string };
  }) {
    await new Promise((resolve) => setTimeout(resolve, 20));
    if (mockPhone.channels.includes(trigger.channelId)) mockPhone.notices.push(content);
  },
}));
jest.mock('react-native/Libraries/Utilities/Platform', () => ({
  __esModule: true,
  default: { ...jest.requireActual('react-native/Libraries/Utilities/Platform').default, OS: 'android' },
}));
jest.mock('react-native/Libraries/ReactNative/I18nManager', () => ({
  __esModule: true,
  default: { isRTL: true },
}));

const fromDoctor = { title: 'رسالة من الطبيب' };
const reminder = (title: string) => ({ title, body: 'حبة واحدة' });

test("two drugs at one hour each get a notice, right to left, in place of the phone's own", async () => {
  jest.useFakeTimers();
  mockPhone.notices = [fromDoctor, reminder('Panadol حان موعد')];
  for (const title of ['Panadol حان موعد', 'Glucorid حان موعد']) {
    showDrugReminder({ data: { notificationType: 'drugReminder', ...reminder(title) } });
    await jest.runAllTimersAsync();
  }
  showDrugReminder({ data: { notificationType: 'article', title: 'مقال' } });
  await jest.runAllTimersAsync();
  const body = '\u200Fحبة واحدة';
  expect(mockPhone.notices).toMatchObject([
    fromDoctor,
    { title: '\u200FPanadol حان موعد', body },
    { title: '\u200FGlucorid حان موعد', body },
  ]);

  const opened = jest.fn();
  for (mockPhone.tapped of mockPhone.notices) notices.onTap(opened);
  expect(opened.mock.calls).toMatchObject([
    [reminder('Panadol حان موعد')],
    [{ notificationType: 'drugReminder', ...reminder('Glucorid حان موعد') }],
  ]);
});

test('a doctor who calls or writes while the app is closed has a notice, which opens the call or the chat', async () => {
  jest.useFakeTimers();
  mockPhone.notices = [];
  const call = { redirect_to: 'voipCall', consultationId: '51' };
  const chat = { sendbird: '{"channel":{"name":"52"}}' };
  for (const message of [
    { data: call },
    { data: chat },
    // The phone shows this one by itself.
    { title: 'رسالة', data: chat },
    { data: { notificationType: 'article' } },
  ]) {
    showDoctorsMessage(message);
    await jest.runAllTimersAsync();
  }
  expect(mockPhone.notices).toEqual([
    { title: t('voip_title'), data: { opens: call } },
    { title: t('newMessageFromDoctor'), data: { opens: chat } },
  ]);
});
