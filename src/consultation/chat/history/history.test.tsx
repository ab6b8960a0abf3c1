/*
 * Tests the chat log and the chat list as whole screens against prepared network answers and fake
 * chat servers. Before each test the servers start, both list requests get an answer and a member
 * signs in, so a test sets up only what differs. The checks look at the screen, the requests sent
 * and the screens opened.
 */
import { screen } from '@testing-library/react-native';
import { noteChange } from '#/core/service/ledger';
import { openScreens, pass, signIn, startWith } from '#/testing/app';
import { chats, room, startChatServers } from '#/testing/chatServers';
import { network, offline, status } from '#/testing/network';
import { press, showScreen } from '#/testing/screen';
import { QVChatLog } from './QVChatLog';
import { QVOfflineChatList } from './QVOfflineChatList';

// Jest lifts these calls above the imports, so the factories require the fakes themselves instead
// of using an imported name.
jest.mock('#/platform/network/textSocket', () => ({
  openTextSocket: (...values: unknown[]) => require('#/testing/chatServers').openTextSocket(...values),
}));
jest.mock('#/platform/network/hostedChat', () => require('#/testing/chatServers'));
jest.mock('#/platform/network/networkState', () => require('#/testing/chatServers'));

const active = {
  consultation_id: 12,
  offlineChatService: { id: 1, is_active: 1 },
  phr: { name: 'Amal Zaidan' },
};
const enrolment = {
  tw_user_patient_category_id: 5,
  phr_id: 31,
  chatService: { group_id: 'CDM_5' },
  caseManager: { name_en: 'Hind' },
};

beforeEach(async () => {
  startChatServers();
  network.answer('GET consultations', [active]);
  // The first enrolment has no case manager, so hasChat passes it over and the second one becomes
  // the programme's.
  network.answer('GET cdm-user', [
    { tw_user_patient_category_id: 4, chatService: { group_id: 'CDM_4' } },
    enrolment,
  ]);
  await signIn({ canAccessService: true });
});

test("the log tells the member's messages from the doctor's and the service's", async () => {
  const sent_time = '2024-05-13 10:05:00';
  // The ids come as null, text and number, as messageOf has to cope with all three.
  network.answer('GET consultations/12/chat-history', [
    { message: 'joined', sent_time, member_id: null },
    { message: 'mine', sent_time, member_id: '7' },
    { message: 'checkLab_weight-304', sent_time, member_id: 8 },
  ]);
  await showScreen(QVChatLog, { consultationId: 12 });
  expect(network.sent('GET consultations/12/chat-history')).toMatchObject([{ page: '1', 'per-page': '50' }]);
  // Two times for three messages: the row without a member shows none.
  expect(screen.getAllByText(/ [AP]M$/, { includeHiddenElements: true })).toHaveLength(2);
  expect(screen.getAllByLabelText('Read')).toHaveLength(1);
  expect(screen.queryByText('Add')).toBeNull();
});

// A 404 is turned into an empty log, while a lost connection stays a failure and can be tried
// again.
test.each([
  [status(404), 'Sorry, chat log is not found'],
  [offline, 'Retry'],
])('a log that can not be read says why', async (answer, text) => {
  network.answer('GET consultations/12/chat-history', answer);
  await showScreen(QVChatLog, { consultationId: 12 });
  expect(screen.getByText(text)).toBeTruthy();
});

// With a live chat in the store, getUnreadMessages gives up before it connects, so the same unread
// message yields no badge.
test.each([
  [null, true],
  [{ id: 13, chat: {} }, false],
])('with the consultation %j unread messages are counted: %s', async (consultation, isCounted) => {
  startWith({ consultation });
  chats.say(room, 'doctor', 'How are you?');
  await showScreen(QVOfflineChatList);
  expect(screen.queryByTestId('unread0') !== null).toBe(isCounted);
  await press('Amal');
  expect(openScreens().at(-1)).toEqual({ name: 'QVNewChat', params: { offlineChat: active } });
  // Hidden elements are included to prove that the badge is gone and not merely out of sight.
  expect(screen.queryByTestId('unread0', { includeHiddenElements: true })).toBeNull();
});

test("a push opens the programme's chat once, and its row is not among the ended chats", async () => {
  await showScreen(QVOfflineChatList, { selectedTab: 1, chat_service_id: '5' });
  // A change after the chat has opened must not open it a second time.
  noteChange(['consultations']);
  await pass();
  // The array has to match in length too, so a second opened chat would fail here.
  expect(openScreens().slice(1)).toMatchObject([
    { name: 'QVNewChat', params: { groupId: 'CDM_5', location: { name: 'Hind' }, patient: { phr_id: 31 } } },
  ]);

  screen.unmount();
  await showScreen(QVOfflineChatList);
  expect(screen.getByText('Hind')).toBeTruthy();
  await press('Ended messages');
  expect(screen.queryByText('Hind')).toBeNull();
  expect(network.sent('GET consultations').at(-1)).toMatchObject({
    'filter[offline_chat_service_is_active]': '0',
  });
});
