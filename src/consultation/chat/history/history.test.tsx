import { renderHook, screen } from '@testing-library/react-native';
import { QVConsultationDetails } from '#/consultation/records/details/QVConsultationDetails';
import { QVConsultationInbox } from '#/consultation/records/inbox/QVConsultationInbox';
import { useUnreadCount } from '#/consultation/shared/useUnreadCount';
import { useFollowing } from '#/consultation/tracking/useFollowing';
import { noteChange } from '#/core/service/ledger';
import { t } from '#/core/text/translate';
import { momentOf } from '#/core/utils/moments';
import { push } from '#/platform/vendors/push';
import { handOn, openScreens, pass, signIn, startWith } from '#/testing/app';
import { chats, room, startChatServers } from '#/testing/chatServers';
import { network, offline, status } from '#/testing/network';
import { Hosts, press, showScreen } from '#/testing/screen';
import { QVNewChat } from '../screen/QVNewChat';
import { missedWords } from './chatLog';
import { QVChatLog } from './QVChatLog';
import { QVOfflineChatList } from './QVOfflineChatList';

jest.mock('#/platform/network/textSocket', () => ({
  openTextSocket: (...values: unknown[]) => require('#/testing/chatServers').openTextSocket(...values),
}));
jest.mock('#/platform/network/hostedChat', () => require('#/testing/chatServers'));
jest.mock('#/platform/network/networkState', () => require('#/testing/chatServers'));

const active = {
  consultation_id: 12,
  status: 'closed',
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
  await handOn();
  startChatServers();
  network.answer('GET consultations', [active]);
  network.answer('GET cdm-user', [
    { tw_user_patient_category_id: 4, chatService: { group_id: 'CDM_4' } },
    enrolment,
  ]);
  await signIn({ canAccessService: true });
});

test("the log tells the member's messages from the doctor's and the service's, and their days", async () => {
  const sent_time = '2024-05-13 10:05:00';
  network.answer('GET consultations/12/chat-history', [
    { message: 'joined', sent_time, member_id: null },
    { message: 'mine', sent_time, member_id: '7' },
    { message: 'checkLab_weight-304', sent_time: '2024-05-14 10:05:00', member_id: 8 },
  ]);
  await showScreen(QVChatLog, { consultationId: 12 });
  expect(screen.getAllByText(/day 2024-/).map((day) => day.props.children)).toEqual([
    'Monday 2024-05-13',
    'Tuesday 2024-05-14',
  ]);
  expect(network.sent('GET consultations/12/chat-history')).toMatchObject([{ page: '1', 'per-page': '50' }]);
  expect(screen.getAllByText(/ [AP]M$/, { includeHiddenElements: true })).toHaveLength(2);
  expect(screen.getAllByLabelText('Read')).toHaveLength(1);
  expect(screen.queryByText('Add')).toBeNull();
});

test('words that came since the log was last read stay new while it is shown from then', async () => {
  network.answer('GET consultations', [active]);
  for (const answer of [[{ message: 'Rest', member_id: 8 }], offline]) {
    chats.say(room, 'doctor', 'Stop the tablets');
    network.answer('GET consultations/12/chat-history', answer);
    await showScreen(QVChatLog, { consultationId: 12 });
    await pass(1000);
    expect(screen.getByText('Rest')).toBeOnTheScreen();
    screen.unmount();
  }
  const { result } = renderHook(useUnreadCount, { wrapper: Hosts });
  await pass(1000);
  expect(result.current.ofConsultations).toBe(1);
});

test('without a line the words of a chat that has ended are found from where it was', async () => {
  network.answer('GET consultations/12/chat-history', [{ message: 'Half a tablet', member_id: 8 }]);
  await missedWords(12, []);
  for (const path of ['consultations/12', 'consultations/12/chat-history'])
    network.answer(`GET ${path}`, offline);
  await showScreen(QVNewChat, { offlineChat: { consultation_id: 12 } });
  await press('Show chat log');
  const { name, params } = openScreens().at(-1) ?? {};
  expect(name).toBe('QVChatLog');
  screen.unmount();
  await showScreen(QVChatLog, params);
  expect(screen.getByText('Half a tablet')).toBeOnTheScreen();
});

test.each([
  [status(404), 'Sorry, chat log is not found'],
  [offline, 'Retry'],
])('a log that can not be read says why', async (answer, text) => {
  network.answer('GET consultations/12/chat-history', answer);
  await showScreen(QVChatLog, { consultationId: 12 });
  expect(screen.getByText(text)).toBeTruthy();
});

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
});

test('the chats about two sons of one name are told by their ages', async () => {
  const sons = ['2014-03-01', '2022-03-01'].map((date_of_birth, place) => ({
    phr_id: place + 2,
    phr_relation_type_id: 6,
    name: 'Zaid Haddad',
    date_of_birth,
  }));
  await signIn({ canAccessService: true, phrs: sons });
  network.answer(
    'GET consultations',
    sons.map((phr) => ({ ...active, consultation_id: phr.phr_id, phr })),
  );
  await showScreen(QVOfflineChatList);
  const [older, younger] = screen.getAllByText(/^Zaid/).map((tag) => tag.props.children);
  expect(older).not.toEqual(younger);
});

test('the programmes of a father and a mother each have their chat, and say whose it is', async () => {
  const parents = ['Mahmoud', 'Salma'].map((name, place) => ({ phr_id: 31 + place, name }));
  await signIn({ canAccessService: true, phrs: parents });
  const hers = { tw_user_patient_category_id: 6, phr_id: 32, chatService: { group_id: 'CDM_6' } };
  network.answer('GET cdm-user', [enrolment, { ...enrolment, ...hers }]);
  network.answer('GET consultations', []);
  chats.say(chats.open('CDM_6', 7), 'doctor', 'Stop the tablets');
  await showScreen(QVOfflineChatList);
  expect(screen.getByText('Mahmoud')).toBeOnTheScreen();
  expect(screen.getAllByLabelText('1 unread')).toEqual([screen.getByTestId('unreadProgramme1')]);
  screen.unmount();
  // Nor do they go from the list where the programmes can't be read.
  network.answer('GET cdm-user', status(500));
  await showScreen(QVOfflineChatList);
  await press('Salma');
  expect(openScreens().at(-1)).toMatchObject({ name: 'QVNewChat', params: { groupId: 'CDM_6' } });
});

test("after each sign-in the phone gets what a programme's doctor writes, and the menu counts it", async () => {
  jest.spyOn(push, 'getAPNSToken').mockResolvedValue('this-phone');
  network.answer('GET consultations', []);
  for (const text of ['Stop the tablets', 'Call me']) {
    await handOn();
    chats.pushTokens.clear();
    chats.say(chats.open('CDM_5', 7), 'doctor', text);
    await signIn({ canAccessService: true });
    const { result } = renderHook(() => [useUnreadCount(), useFollowing()], { wrapper: Hosts });
    await pass(1000);
    expect([...chats.pushTokens]).toEqual([['this-phone', 7]]);
    expect(result.current[0]).toEqual({ ofConsultations: 0, ofProgrammes: 1 });
    screen.unmount();
  }
});

test.each([
  ['among the consultations', () => showScreen(QVConsultationInbox)],
  ['beside what the doctor has advised', () => showScreen(QVConsultationDetails, { consultationId: 12 })],
])('the last words of a chat that has ended, which the menu counts, are found %s', async (_, open) => {
  const date_added = momentOf(Date.now());
  const ended = { ...active, date_added, offlineChatService: { id: 1, is_active: 0 } };
  network.answer('GET consultations', [ended]);
  network.answer('GET consultations/12', ended);
  network.answer('GET consultations/12/chat-history-info', []);
  network.answer('GET consultations/current', status(404));
  chats.say(room, 'doctor', 'Have it seen today');
  const { result } = renderHook(useUnreadCount, { wrapper: Hosts });
  await pass(1000);
  expect(result.current.ofConsultations).toBe(1);
  await open();
  await pass(1000);
  await press(t('newMessageFromDoctor'));
  expect(openScreens().at(-1)).toMatchObject({
    name: 'QVNewChat',
    params: { offlineChat: { consultation_id: 12 } },
  });
});

test("a push opens the programme's chat once, and its row is not among the ended chats", async () => {
  await showScreen(QVOfflineChatList, { selectedTab: 1, chat_service_id: '5' });
  noteChange(['consultations']);
  await pass();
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
