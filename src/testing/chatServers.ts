// The local service's two chat servers, reached without a network. A test file puts this file in the place of the
// platform's `textSocket`, `hostedChat` and `networkState`.
import { EventEmitter } from 'node:events';
import { AppState, type AppStateStatus } from 'react-native';
import type { WebSocket } from 'ws';

import { momentOf } from '#/core/time/moments';
import { socketChatClient } from '#/platform/network/hostedChatSocket';
import type { SocketListeners, TextSocket } from '#/platform/network/textSocket';
import { connectHostedChat, HOSTED_APP_ID } from '../../local/chat/hostedServer';
import { connectLiveChat, historySince } from '../../local/chat/liveServer';
import { type Chats, createChats, type Room } from '../../local/chat/rooms';
import { network } from './network';

const MEMBER = 7;
const networkListeners = new Set<(isConnected: boolean) => void>();
const appStateListeners = new Set<(state: AppStateStatus) => void>();

export let chats: Chats;
/** Of consultation 12, which runs. */
export let room: Room;

export const servers = {
  /** How long a frame is on its way. */
  delay: 0,
  /** Nothing gets through, and nothing closes. */
  isSilent: false,
  setNetwork(isConnected: boolean): void {
    for (const listener of networkListeners) listener(isConnected);
  },
  setAppState(state: AppStateStatus): void {
    for (const listener of appStateListeners) listener(state);
  },
  accounts: () => ({
    member_id: MEMBER,
    sendBirdToken: { userId: String(MEMBER), authToken: chats.tokenOf(MEMBER), appId: HOSTED_APP_ID },
    rocketChatToken: { authToken: chats.tokenOf(MEMBER) },
  }),
};

export function startChatServers(): void {
  chats = createChats();
  room = chats.open('12', MEMBER, { consultation_id: 12, status: 'in_progress' });
  Object.assign(servers, { delay: 0, isSilent: false });
  network.answer('GET members/current-info', servers.accounts);
  network.answer('GET consultations/12', () => room.consultation);
  network.answer('GET api/v1/chat.syncMessages', ({ data }) => ({
    result: { updated: historySince(room, String(data?.lastUpdate)) },
  }));
  network.answer('GET consultations/12/chat-history', () =>
    room.lines.map(({ text, at, from }) => ({
      message: text,
      sent_time: momentOf(at),
      member_id: { member: MEMBER, doctor: 9, system: null }[from],
    })),
  );
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    appStateListeners.add(listener);
    return { remove: () => appStateListeners.delete(listener) };
  });
}

export function openTextSocket(url: string, { onOpen, onText, onClose }: SocketListeners): TextSocket {
  let isOpen = true;
  const carry = (step: () => void) => {
    const arrive = () => isOpen && !servers.isSilent && step();
    if (servers.delay) setTimeout(arrive, servers.delay);
    else Promise.resolve().then(arrive);
  };
  const server = new EventEmitter();
  const cut = () => {
    server.emit('close');
    carry(() => onClose(1006));
  };
  const send = (text: string) => server.listenerCount('message') > 0 && carry(() => onText(text));
  server.once('close', () => server.removeAllListeners('message'));
  const connect = url.endsWith('/websocket') ? connectLiveChat : connectHostedChat;
  connect(Object.assign(server, { send, close: cut, terminate: cut }) as unknown as WebSocket, chats);
  carry(onOpen);
  return {
    send: (text) => carry(() => server.emit('message', text)),
    close() {
      isOpen = false;
      server.emit('close');
    },
  };
}

export const createHostedChatClient = async (appId: string) => socketChatClient(appId);

export function onNetworkState(listener: (isConnected: boolean) => void): () => void {
  networkListeners.add(listener);
  return () => networkListeners.delete(listener);
}
