import { showDrugReminder } from './showDrugReminder';

/** The phone's list of notifications. It drops a notice whose channel it doesn't know. */
const mockPhone = { channels: [] as string[], notices: [] as object[] };
jest.mock('expo-notifications', () => ({
  AndroidImportance: {},
  dismissAllNotificationsAsync: async () => mockPhone.notices.splice(0),
  setNotificationChannelAsync: async (id: string) => mockPhone.channels.push(id),
  async scheduleNotificationAsync({ content, trigger }: { content: object; trigger: { channelId: string } }) {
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

const earlier = { title: 'An earlier message' };

test.each([
  [
    'a drug reminder takes the place of the other notices, right to left',
    { notificationType: 'drugReminder', title: 'Panadol حان موعد', body: 'حبة واحدة' },
    { title: '\u200FPanadol حان موعد', body: '\u200Fحبة واحدة' },
  ],
  ['other messages leave the list as it is', { notificationType: 'article', title: 'مقال' }, earlier],
])('%s', async (_, data, notice) => {
  jest.useFakeTimers();
  mockPhone.notices = [earlier];
  const atTheEnd = showDrugReminder({ data }).then(() => [...mockPhone.notices]);
  await jest.runAllTimersAsync();
  expect(await atTheEnd).toEqual([notice]);
});
