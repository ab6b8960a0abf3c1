import { markAsRead, noteRead, readChats, unreadIn } from '#/consultation/chat/history/unreadMessages';
import { channelUrl } from '#/consultation/chat/providers/hostedAccount';
import type { Consultation } from '#/core/records/consultations';
import { changesOf } from '#/core/service/ledger';
import { begunHere } from '#/core/session/begunHere';
import { momentOf } from '#/core/utils/moments';
import { handOn, pass, signIn } from '#/testing/app';
import { chats, room, startChatServers } from '#/testing/chatServers';
import { after, network } from '#/testing/network';
import { findNews, isRecommendationUnread, readHere } from './news';

jest.mock('#/platform/network/textSocket', () => ({
  openTextSocket: (...values: unknown[]) => require('#/testing/chatServers').openTextSocket(...values),
}));
jest.mock('#/platform/network/hostedChat', () => require('#/testing/chatServers'));
jest.mock('#/platform/network/networkState', () => require('#/testing/chatServers'));

test('a recommendation that another phone has read is still new where it was asked for', () => {
  begunHere.add(5);
  const areNew = () =>
    [5, 6].map((consultation_id) =>
      isRecommendationUnread({ consultation_id, recommended: 1, seen_recommendation: 1 }),
    );
  expect(areNew()).toEqual([true, false]);
  readHere.add(5);
  expect(areNew()).toEqual([false, false]);
});

test("what a programme's doctor writes is told on each phone that follows the chat, until it was read there", () => {
  const url = channelUrl('CDM_5');
  const unread = (lastMessageAt: number) => {
    // The son has opened it on his phone.
    const read = { url, lastMessageAt, unreadMessageCount: 0, endsWithDoctor: true, endsWithMember: false };
    const programmes = [{ tw_user_patient_category_id: 5, chatService: { group_id: 'CDM_5' } }];
    return unreadIn({ consultations: [], programmes, channels: { [url]: read } } as never, 'CDM_5');
  };
  // Whoever has just signed in finds no old ones.
  expect(unread(1)).toBe(0);
  noteRead(url, 1);
  expect([unread(1), unread(2)]).toEqual([0, 1]);
  noteRead(url, 2);
  expect(unread(2)).toBe(0);
});

test('the home has news of each consultation, the newest first, also while the chats can not be read', async () => {
  startChatServers();
  await signIn({ phrs: [{ phr_id: 70 }, { phr_id: 71 }] });
  const hoursAgo = (hours: number) => Date.now() - hours * 3_600_000;
  const held = (consultation_id: number, hours: number, fields = {}): Consultation => ({
    consultation_id,
    status: 'closed',
    call_completed: 1,
    date_added: momentOf(hoursAgo(hours)),
    offlineChatService: { id: consultation_id, is_active: 1 },
    ...fields,
  });
  const written = { recommended: 1, seen_recommendation: 1 };
  const hasEnded = { offlineChatService: { id: 11, is_active: 0 } };
  const rows = [
    // Somebody who has left the family.
    held(17, 2, { ...written, seen_recommendation: 0, phr_id: 99 }),
    held(16, 13),
    held(15, 20, { ...written, seen_recommendation: 0 }),
    held(14, 80),
    held(13, 100, written),
    held(12, 200, written),
    held(11, 300, { ...written, ...hasEnded }),
    held(10, 900, { ...written, ...hasEnded }),
  ];
  chats.say(chats.open('13', 7), 'doctor', 'How are you?', { at: hoursAgo(30) });
  // Whoever has ended it since, nobody has read that.
  for (const name of ['10', '11'])
    chats.say(chats.open(name, 7), 'doctor', 'Have it seen today', { at: hoursAgo(40) });
  chats.say(room, 'doctor', 'Stop the tablets', { at: hoursAgo(1) });
  // Nobody has answered what was asked after the advice. Before it, it was thanks.
  for (const [id, asked] of [
    [18, 45],
    [19, 55],
  ] as const) {
    rows.push(held(id, 60, { ...written, ...hasEnded, recommended_at: momentOf(hoursAgo(50)) }));
    chats.say(chats.open(`${id}`, 7), 'member', 'One more?', { at: hoursAgo(asked) });
  }
  // The mother's programme has a chat without news, and there is one of somebody who has left the family.
  const enrolled = (id: number, phr_id: number) => ({
    tw_user_patient_category_id: id,
    phr_id,
    chatService: { group_id: `CDM_${id}` },
    caseManager: { name_en: 'Hind' },
  });
  network.answer('GET cdm-user', [enrolled(4, 70), enrolled(5, 71), enrolled(6, 99)]);
  chats.open('CDM_4', 7);
  chats.say(chats.open('CDM_6', 7), 'doctor', 'How is he?', { at: hoursAgo(15) });
  chats.say(chats.open('CDM_5', 7), 'doctor', 'Stop the insulin', { at: hoursAgo(15) });
  const shown = async () =>
    (await findNews(rows)).map(
      ({ consultation, programme }) => programme?.phr_id ?? consultation.consultation_id,
    );
  expect(await shown()).toEqual([12, 16, 71, 15, 13, 11, 18]);
  // It may have been a thank-you, which they see there.
  expect((await findNews(rows)).at(-1)?.unanswered).toBe('One more?');
  chats.isDown = true;
  expect(await shown()).toEqual([12, 16, 71, 15, 13, 11, 18]);
});

test('what the chats tell too late for the home is told once it has come, and once', async () => {
  await handOn();
  startChatServers();
  await signIn();
  chats.say(room, 'doctor', 'Stop the tablets');
  network.answer('GET cdm-user', after(5000, []));
  const talk = (consultation_id: number): Consultation => ({
    consultation_id,
    status: 'closed',
    recommended: 1,
    seen_recommendation: 1,
    offlineChatService: { id: 1, is_active: 1 },
  });
  const seen = [];
  for (let time = 0; time < 3; time++) {
    const reading = findNews([talk(12)]);
    await pass(6000);
    seen.push([(await reading).length, changesOf(['chats'])]);
    // The menu asks about others.
    readChats([talk(12), talk(11)]);
    await pass(6000);
  }
  expect(seen).toEqual([
    [0, 1],
    [1, 1],
    [1, 1],
  ]);
});

test('a message that another phone has read is still new where the doctor was asked, until it is read there', async () => {
  startChatServers();
  await signIn();
  begunHere.add(12);
  for (const name of ['12', '13']) {
    const open = name === '12' ? room : chats.open(name, 7);
    chats.say(open, 'doctor', 'Stop the tablets');
    chats.read(open, 'member');
  }
  const unread = async () => {
    const all = await readChats([
      { consultation_id: 12, status: 'closed', offlineChatService: { id: 1, is_active: 1 } },
    ]);
    return [12, 13].map((id) => unreadIn(all, id));
  };
  expect(await unread()).toEqual([1, 0]);
  await markAsRead(12);
  expect(await unread()).toEqual([0, 0]);
});
