import { act, screen } from '@testing-library/react-native';
import { createRef } from 'react';

import {
  type ChatInfo,
  type ChatMessage,
  type ChatProvider,
  MSG_STATUS,
} from '#/consultation/chat/chatProvider';
import { keepUnsent } from '#/consultation/chat/outbox';
import { atLogout } from '#/core/session/atLogout';
import { getFromChain } from '#/core/session/secureStore';
import { logoutAction } from '#/core/session/session';
import { push } from '#/platform/vendors/push';
import { pass, signIn, store, tracked } from '#/testing/app';
import { chats, room, servers, startChatServers } from '#/testing/chatServers';
import { after, network, offline, status } from '#/testing/network';
import { alertText, show } from '#/testing/screen';
import { endChatPushes, registerForChats } from './hostedAccount';
import { QVRocketChat } from './QVRocketChat';
import { QVSendBird } from './QVSendBird';
import { sendLeftTexts } from './sendLeftTexts';

jest.mock('#/platform/network/textSocket', () => ({
  openTextSocket: (...values: unknown[]) => require('#/testing/chatServers').openTextSocket(...values),
}));
jest.mock('#/platform/network/hostedChat', () => require('#/testing/chatServers'));
jest.mock('#/platform/network/networkState', () => require('#/testing/chatServers'));

const live: ChatInfo = { consultationId: '12', chat: { groupId: 'consultation-12', chatUserId: '7' } };
const both = Object.entries({ QVSendBird, QVRocketChat });
const statusNames = Object.keys(MSG_STATUS);

async function mount(Provider: typeof QVSendBird, chatInfo = live, offlineChat = false) {
  const ref = createRef<ChatProvider>();
  let messages: ChatMessage[] = [];
  const chat = {
    ref,
    states: {} as Record<string, boolean>,
    onDoneLoading: jest.fn(),
    send: (text: string) => act(async () => ref.current?.sendMessage?.(text)),
    /** The oldest first, the member's own with their status. */
    lines: () =>
      messages
        .map(({ msg, dir, sentStatus = 0 }) => (dir === 'left' ? `${msg} ${statusNames[sentStatus]}` : msg))
        .reverse(),
  };
  await show(
    <Provider
      ref={ref}
      chatInfo={chatInfo}
      offlineChat={offlineChat}
      onChangeState={({ action, state }) => Object.assign(chat.states, { [action]: state })}
      onMessagesChange={(list) => {
        messages = list;
      }}
      onDoneLoading={chat.onDoneLoading}
    />,
  );
  await pass(200);
  return chat;
}

const stored = () => room.lines.map(({ text }) => text);

beforeEach(async () => {
  startChatServers();
  jest.spyOn(push, 'getAPNSToken').mockResolvedValue('this-phone');
  await signIn();
});

describe.each(both)('%s', (_, Provider) => {
  test('an empty chat ends its loading, and leaves the server with its screen', async () => {
    const chat = await mount(Provider);
    expect(chat.onDoneLoading).toHaveBeenCalled();
    expect(chat.states).toEqual({ isAlive: true });
    screen.unmount();
    await pass(60_000);
    expect(chats.connections()).toBe(0);
  });

  test('texts written before the connection stands show at once, and go out in order', async () => {
    network.answer('GET members/current-info', after(1000, servers.accounts));
    const chat = await mount(Provider);
    await chat.send('https://a.example/cdn/1.png');
    await pass(10);
    await chat.send('second');
    expect(chat.lines()).toEqual(['https://a.example/cdn/1.png SENDING', 'second SENDING']);
    await pass(2000);
    expect(stored()).toEqual(['https://a.example/cdn/1.png', 'second']);
    expect(chat.lines()).toEqual(['https://a.example/cdn/1.png DELIVERED', 'second DELIVERED']);
  });

  test('a failed sign-in is told once, and the chat starts when it can', async () => {
    network.answer('GET members/current-info', status(500, { message: 'Down' }), offline, servers.accounts);
    chats.say(room, 'doctor', 'Hello');
    const chat = await mount(Provider);
    expect(chat.states.isAlive).toBe(false);
    expect(chat.onDoneLoading).toHaveBeenCalled();
    const firstAlert = alertText();
    expect(firstAlert).toBeTruthy();

    servers.setNetwork(true);
    await pass();
    expect(alertText()).toBe(firstAlert);
    await pass(10_000);
    expect(chat.states.isAlive).toBe(true);
    expect(chat.lines()).toEqual(['Hello']);
  });

  test('a line that dies without closing fails the send, and what was missed follows', async () => {
    chats.say(room, 'doctor', 'Hello');
    const chat = await mount(Provider);
    servers.isSilent = true;
    await chat.send('lost');
    await pass(200);
    expect(chat.lines()).toEqual(['Hello', 'lost SENDING']);
    chats.say(room, 'doctor', 'missed');
    await pass(15_000);
    expect(chat.states.isAlive).toBe(false);

    servers.isSilent = false;
    await pass(30_000);
    expect(chat.states.isAlive).toBe(true);
    expect(chat.lines()).toEqual(['Hello', 'lost FAILED', 'missed']);
    await chat.send('lost');
    await pass();
    expect(chat.lines()).toEqual(['Hello', 'missed', 'lost DELIVERED']);
  });

  test('a text that has no answer yet outlasts its chat, and reaches the doctor once', async () => {
    const left = await mount(Provider);
    servers.delay = 50;
    await left.send('arrived');
    await pass(60);
    servers.setNetwork(false);
    await left.send('waits');
    screen.unmount();
    expect(stored()).toEqual(['arrived']);

    servers.delay = 0;
    chats.isDown = true;
    const chat = await mount(Provider);
    expect(chat.lines()).toEqual(['arrived SENDING', 'waits SENDING']);
    chats.isDown = false;
    await pass(20_000);
    expect(stored()).toEqual(['arrived', 'waits']);
    expect(chat.lines()).toEqual(['arrived DELIVERED', 'waits DELIVERED']);
  });

  test('a text that waits for a line goes out once though its chat was left, or the member is told', async () => {
    chats.say(room, 'doctor', 'Hello');
    const left = await mount(Provider);
    await pass(500);
    servers.setNetwork(false);
    await left.send('waits');
    screen.unmount();
    chats.say(room, 'doctor', 'Unread');
    servers.setNetwork(true);
    await pass(20_000);
    expect([stored(), chats.connections()]).toEqual([['Hello', 'Unread', 'waits'], 0]);
    expect(room.readBy.member).toBeLessThan(Number(room.lines[1]?.id));

    const chat = await mount(Provider);
    servers.setNetwork(false);
    await chat.send('comes too late');
    screen.unmount();
    Object.assign(room.consultation ?? {}, { status: 'closed' });
    await show();
    servers.setNetwork(true);
    await pass(20_000);
    expect(alertText()).toMatch(/did not reach the doctor\ncomes too late$/);
    expect([stored().length, chats.connections()]).toEqual([3, 0]);
  });

  test.each([
    ['in a tunnel', () => servers.setNetwork(false), () => servers.setNetwork(true)],
    ['behind another app', () => servers.setAppState('background'), () => servers.setAppState('active')],
  ])('a chat that has ended %s is found closed', async (_, leave, comeBack) => {
    const chat = await mount(Provider);
    leave();
    Object.assign(room.consultation ?? {}, { status: 'closed' });
    comeBack();
    await pass(200);
    expect(chat.states.isClosed).toBe(true);
  });

  test('what comes after the end of the chat is shown as not sent', async () => {
    const chat = await mount(Provider);
    Object.assign(room.consultation ?? {}, { status: 'closed' });
    chats.end(room);
    await pass(200);
    await act(async () => chat.ref.current?.disconnect?.());
    await chat.send('too late');
    await pass(1000);
    expect([chat.states.isClosed, chat.lines().at(-1)]).toEqual([true, 'too late FAILED']);
  });

  test("only the doctor's typing in this chat shows", async () => {
    const chat = await mount(Provider);
    const other = chats.open('13', 7, { status: 'in_progress' });
    chats.type(other, 'doctor', true);
    chats.say(other, 'doctor', 'elsewhere');
    chats.type(room, 'member', true);
    await pass();
    expect([chat.states.isTyping, chat.lines()]).toEqual([undefined, []]);
    chats.type(room, 'doctor', true);
    await pass();
    expect(chat.states.isTyping).toBe(true);
  });
});

test.each(both)(
  '%s: a photo on its way reaches the doctor though its chat was left, or is kept',
  async (_, Provider) => {
    const url = 'https://a.example/cdn/7.jpg';
    network.answer('POST attachments', after(5000, { fileUrl: url }), after(5000, status(413)));
    const photo = { uri: 'file:///1.jpg', type: 'image/jpeg', name: '1.jpg' };
    const chat = await mount(Provider);
    await act(async () => chat.ref.current?.sendMessage?.('/attachment/1.jpg', [], photo));
    await pass(200);
    expect(chat.lines()).toEqual(['/attachment/1.jpg SENDING']);
    screen.unmount();
    await show();
    await pass(6000);
    expect([stored(), alertText()]).toEqual([[url], undefined]);

    const again = await mount(Provider);
    await act(async () => again.ref.current?.sendMessage?.('/attachment/1.jpg', [], photo));
    screen.unmount();
    await show();
    await pass(6000);
    expect(alertText()).toBeTruthy();
    screen.unmount();

    network.answer('POST attachments', { fileUrl: 'https://a.example/cdn/8.jpg' });
    const last = await mount(Provider);
    expect(last.lines()).toEqual([`${url} DELIVERED`, '/attachment/1.jpg FAILED']);
    await last.send('/attachment/1.jpg');
    await pass(500);
    expect(stored()).toEqual([url, 'https://a.example/cdn/8.jpg']);
  },
);

describe('the hosted chat', () => {
  test('the history comes page by page, and is marked as read', async () => {
    for (let count = 0; count < 250; count++) chats.say(room, 'doctor', `${count}`);
    const chat = await mount(QVSendBird);
    expect(chat.lines()).toEqual(stored());
    await pass(500);
    expect(room.readBy.member).toBe(room.lines.at(-1)?.id);
  });

  test('a chat whose messages are not there at once goes on loading', async () => {
    chats.say(room, 'doctor', 'Take 6 units');
    jest.spyOn(room.lines, 'slice').mockImplementationOnce(() => {
      throw new Error('Busy');
    });
    const chat = await mount(QVSendBird);
    expect(chat.onDoneLoading).not.toHaveBeenCalled();
    await pass(2000);
    expect(chat.lines()).toEqual(['Take 6 units']);
  });

  test('what waited for a line is not sent into a chat that has ended meanwhile', async () => {
    const chat = await mount(QVSendBird);
    servers.setNetwork(false);
    await chat.send('waits');
    // The room stays open for a follow-up.
    Object.assign(room.consultation ?? {}, { status: 'closed', offlineChatService: { id: 1, is_active: 1 } });
    servers.setNetwork(true);
    await pass(1000);
    expect([stored(), chat.lines()]).toEqual([[], ['waits FAILED']]);
  });

  test('what is written without a line waits, also when the chat is found to go on', async () => {
    const chat = await mount(QVSendBird);
    // It reads the consultation's state.
    servers.setAppState('active');
    servers.setNetwork(false);
    await chat.send('waits');
    await pass(2000);
    expect(chat.lines()).toEqual(['waits SENDING']);
    servers.setNetwork(true);
    await pass(2000);
    expect(chat.lines()).toEqual(['waits DELIVERED']);
  });

  test('a message is seen only by its own receipt', async () => {
    const chat = await mount(QVSendBird);
    await chat.send('first');
    chats.read(chats.open('13', 7), 'doctor');
    await pass();
    expect(chat.lines()).toEqual(['first DELIVERED']);
    servers.delay = 50;
    await chat.send('second');
    chats.read(room, 'doctor');
    await pass(200);
    expect(chat.lines()).toEqual(['first SEEN', 'second DELIVERED']);
  });

  test('a text waits for a start that fails, and a refused one is reported without its words', async () => {
    network.answer('GET members/current-info', after(1000, offline), servers.accounts);
    const chat = await mount(QVSendBird);
    await chat.send('early');
    await pass(1000);
    expect(chat.lines()).toEqual(['early SENDING']);
    await pass(10_000);

    Object.assign(room.consultation ?? {}, { status: 'closed' });
    await chat.send('my secret');
    await pass(200);
    expect(chat.lines()).toEqual(['early DELIVERED', 'my secret FAILED']);
    const reports = tracked('Sendbird Send Message onFailed ');
    expect(reports).toMatchObject([{ id: '12', errorMessage: 'The channel is frozen.' }]);
    expect(JSON.stringify(reports)).not.toContain('secret');
  });

  test.each([
    [1, undefined],
    [0, true],
  ])('an offline chat whose service has is_active %d is closed: %s', async (is_active, isClosed) => {
    Object.assign(room.consultation ?? {}, { status: 'closed', offlineChatService: { id: 1, is_active } });
    const chat = await mount(QVSendBird, live, true);
    chats.end(room);
    await pass();
    expect(chat.states.isClosed).toBe(isClosed);
  });

  test("a programme's chat goes by its group, and asks for no consultation", async () => {
    chats.say(chats.open('CDM_5', 7), 'doctor', 'Welcome');
    const chat = await mount(QVSendBird, { cdmChatService: {}, groupId: 'CDM_5' });
    servers.setAppState('active');
    await pass();
    expect([chat.lines(), chat.states.isClosed]).toEqual([['Welcome'], undefined]);
    expect(network.sent('GET consultations/{id}')).toEqual([]);
  });

  test('who waits for a first chat is registered for its messages, and stays unconnected', async () => {
    await registerForChats();
    expect([[...chats.pushTokens.keys()], chats.connections()]).toEqual([['this-phone'], 0]);
  });

  test('a forced logout ends the open chat, its pushes and its stored token', async () => {
    atLogout(endChatPushes);
    await mount(QVSendBird);
    expect([...chats.pushTokens.keys()]).toEqual(['this-phone']);
    act(() => logoutAction(store.dispatch));
    await pass();
    expect([chats.pushTokens.size, chats.connections()]).toEqual([0, 0]);
    expect(await getFromChain('sendBirdFCM')).toBeUndefined();
  });

  test('a logout that the chat service hears late leaves the pushes of who has signed in since', async () => {
    atLogout(endChatPushes);
    await mount(QVSendBird);
    servers.isSilent = true;
    act(() => logoutAction(store.dispatch));
    await pass();
    screen.unmount();
    await signIn();
    servers.isSilent = false;
    await mount(QVSendBird);
    const deleted = jest.spyOn(chats.pushTokens, 'delete');
    await pass(5 * 60_000);
    expect(deleted).toHaveBeenCalled();
    expect([...chats.pushTokens]).toEqual([['this-phone', 7]]);
  });
});

test('after a restart a text goes out to its own chat, though none is opened', async () => {
  const other = chats.open('13', 7, { status: 'closed', offlineChatService: { id: 1, is_active: 1 } });
  network.answer('GET consultations/13', () => other.consultation);
  const unsent = { msgId: '_1', msg: 'waits', date: Date.now(), isHosted: true };
  keepUnsent('12', { messages: [{ ...unsent, state: 'failed' }] });
  keepUnsent('13', { messages: [{ ...unsent, state: 'tried' }] });
  sendLeftTexts();
  await pass(1000);
  expect([stored(), other.lines.map(({ text }) => text), chats.connections()]).toEqual([[], ['waits'], 0]);
});

test.each([
  ['a closed consultation', { consultation_id: 14, status: 'closed' }],
  ['a deleted one', status(404, {})],
])(
  'after a restart a text for a chat that is gone, of %s, is told instead of tried for ever',
  async (_, answer) => {
    network.answer('GET consultations/14', answer);
    const waits = { msgId: '_1', msg: 'waits', date: Date.now(), isHosted: true, state: 'tried' as const };
    keepUnsent('14', { messages: [waits] });
    await show();
    sendLeftTexts();
    await pass(1000);
    expect([alertText(), chats.connections()]).toEqual([expect.stringContaining('waits'), 0]);
    const tries = network.sent('GET members/current-info').length;
    await pass(60_000);
    expect(network.sent('GET members/current-info')).toHaveLength(tries);
  },
);

describe('the live chat', () => {
  test('behind another app it has no connection, and on the return older messages stay', async () => {
    chats.say(room, 'doctor', 'old');
    const chat = await mount(QVRocketChat);
    servers.setAppState('background');
    await pass(20_000);
    expect(chats.connections()).toBe(0);

    room.lines.length = 0;
    chats.say(room, 'doctor', 'new');
    servers.setAppState('active');
    await pass();
    expect(chat.lines()).toEqual(['old', 'new']);
    expect(tracked('RocketChat init').map(({ id }) => id)).toEqual([2, 10]);
    expect(tracked('RocketChat info')).toEqual([]);
  });

  test('what the doctor wrote last, before he ended the chat behind another app, is there on the return', async () => {
    chats.say(room, 'doctor', 'Rest today');
    const chat = await mount(QVRocketChat);
    await chat.send('And his fever?');
    servers.setAppState('background');
    chats.say(room, 'doctor', 'Take him to a hospital today');
    Object.assign(room.consultation ?? {}, { status: 'closed' });
    servers.setAppState('active');
    await pass(1000);
    expect(chat.states.isClosed).toBe(true);
    expect(chat.lines()).toEqual(['Rest today', 'And his fever? DELIVERED', 'Take him to a hospital today']);
  });

  test('a room that refuses a running consultation is not asked without a pause', async () => {
    const chat = await mount(QVRocketChat, { ...live, chat: { groupId: 'another' } });
    await pass(9000);
    expect(chat.states).toEqual({ isAlive: false });
    expect(tracked('RocketChat init')).toHaveLength(2);
  });
});
