import { learnServerTime } from '#/core/session/serverClock';
import { t } from '#/core/text/translate';
import { notices } from '#/platform/notices';
import { storage } from '#/platform/storage/fastStore';
import { keepAnswer, readAnswers } from '#/reminders/answers';
import { endCallNotices, showDoctorsMessage } from './showDoctorsMessage';
import { showDrugReminder } from './showDrugReminder';

type Content = { title: string; body?: string; data?: object; trigger?: object };

/** The phone's list of notifications. It drops a notice whose channel it doesn't know. */
const mockPhone = {
  channels: [] as string[],
  notices: [] as Content[],
  tapped: undefined as Content | undefined,
};
const mockIdOf = ({ title, body }: Content) => `${title} ${body}`;
jest.mock('expo-notifications', () => ({
  AndroidAudioUsage: {},
  AndroidImportance: {},
  getLastNotificationResponse: () => ({ notification: { request: { content: mockPhone.tapped } } }),
  clearLastNotificationResponse: () => {},
  addNotificationResponseReceivedListener: () => {},
  getPresentedNotificationsAsync: async () =>
    mockPhone.notices.map((content) => ({
      request: { identifier: mockIdOf(content), content, trigger: content.trigger },
    })),
  async dismissNotificationAsync(id: string) {
    mockPhone.notices = mockPhone.notices.filter((content) => mockIdOf(content) !== id);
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
  jest.useFakeTimers({ now: new Date(2026, 0, 5, 8, 31) });
  mockPhone.notices = [fromDoctor, reminder('Panadol حان موعد')];
  const ring = async (id: string, title: string) => {
    const data = { notificationType: 'drugReminder', qvo_drug_reminder_id: id, ...reminder(title) };
    showDrugReminder({ data, sentAt: new Date(2026, 0, 5, 8, 30).getTime() });
    await jest.runAllTimersAsync();
  };
  await ring('17', 'Panadol حان موعد');
  await ring('7', 'Glucorid حان موعد');
  showDrugReminder({ data: { notificationType: 'article', title: 'مقال' } });
  await jest.runAllTimersAsync();
  const body = expect.stringMatching(/^\u200Fحبة واحدة · 8:30/);
  expect(mockPhone.notices).toMatchObject([
    fromDoctor,
    { title: '\u200FPanadol حان موعد', body },
    { title: '\u200FGlucorid حان موعد', body },
  ]);

  // Android would soon have it ring no more.
  expect(mockPhone.notices[2]?.body).not.toContain(t('openOrAlarmsStop'));
  storage.set('dosesAsked', new Date(2025, 10, 1).valueOf());
  await ring('7', 'Glucorid حان موعد');
  expect(mockPhone.notices[2]?.body).toContain(t('openOrAlarmsStop'));

  // Whoever opens the app by its icon is asked about this dose.
  expect(readAnswers('drugReminders')[7]?.at).toBe(new Date(2026, 0, 5, 8, 15).getTime());

  const opened = jest.fn();
  for (mockPhone.tapped of mockPhone.notices) notices.onTap(opened);
  expect(opened.mock.calls).toMatchObject([
    [reminder('Panadol حان موعد')],
    [{ notificationType: 'drugReminder', ...reminder('Glucorid حان موعد') }],
  ]);

  // The next morning's takes the place of the last one, and goes with its answer.
  const shown = () => mockPhone.notices.map(({ title }) => title);
  await ring('17', 'Panadol');
  expect(shown()).toEqual([fromDoctor.title, expect.stringContaining('Glucorid'), '\u200FPanadol']);
  const payload = { payload: JSON.stringify({ qvo_drug_reminder_id: 7 }) };
  mockPhone.notices.push({ title: 'An iPhone shows the message', trigger: { payload } });
  keepAnswer('drugReminders', '7/1/2026-01-05', { at: Date.now(), isDone: true });
  await jest.runAllTimersAsync();
  expect(shown()).toEqual([fromDoctor.title, '\u200FPanadol']);
});

test('a doctor who writes while the app is closed has one notice, which opens that chat', async () => {
  jest.useFakeTimers();
  mockPhone.notices = [];
  const write = async (channel: string, name: string, texts = {}) => {
    showDoctorsMessage({
      ...texts,
      data: { sendbird: JSON.stringify({ channel: { name: channel }, sender: { name } }) },
    });
    await jest.runAllTimersAsync();
  };
  await write('51', 'Dr Hind');
  await write('52', 'Dr Basel');
  await write('51', 'Dr Hind');
  // The phone shows this one by itself.
  await write('53', 'Dr Omar', { title: 'A message' });
  expect(mockPhone.notices.map(({ body }) => body)).toEqual(['Dr Basel', 'Dr Hind']);
  expect(JSON.stringify(mockPhone.notices[1]?.data)).toContain('51');
});

test('a doctor who calls while the app is closed has a notice with his hour, which opens the call and goes with it', async () => {
  const calledAt = new Date(2026, 0, 5, 21, 40).getTime();
  jest.useFakeTimers({ now: calledAt + 10 * 3_600_000 });
  // This phone is an hour ahead.
  learnServerTime(Date.now() - 3_600_000);
  mockPhone.notices = [fromDoctor];
  const call = { redirect_to: 'voipCall', consultationId: '51' };
  for (const _ of ['first', 'once more']) {
    showDoctorsMessage({ data: call, sentAt: calledAt });
    await jest.runAllTimersAsync();
  }
  expect(mockPhone.channels).not.toContain('calls');
  const texts = { title: t('callFromDoctor'), body: `الاثنين · 10:40 ${t('PM')}` };
  expect(mockPhone.notices).toEqual([fromDoctor, { ...texts, data: { opens: call } }]);
  endCallNotices();
  await jest.runAllTimersAsync();
  expect(mockPhone.notices).toEqual([fromDoctor]);
  // Only while he may still be there does it ring.
  showDoctorsMessage({ data: call, sentAt: Date.now() - 3_600_000 });
  await jest.runAllTimersAsync();
  expect(mockPhone.channels.at(-1)).toBe('calls');
});
