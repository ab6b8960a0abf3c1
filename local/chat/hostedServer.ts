/*
 * Answers the browser app's hosted chat over one socket, with the rooms of `Chats` behind it. A
 * request names an operation, which `hear` runs and answers under the same `id`. What happens in
 * the member's rooms otherwise goes out as event frames without an `id`. `connect` settles whose
 * connection it is, and the other operations rely on that member.
 */
import type { WebSocket } from 'ws';

import type { ChannelSummary, HostedMessage } from '../../src/platform/network/hostedChatClient';
import type { ChannelState, HostedEvent } from '../../src/platform/network/hostedChatSocket';
import type { Row } from '../query';
import { type Chats, isOpen, type Line, type Room } from './rooms';

export const HOSTED_APP_ID = 'local-chat';

const senderOf = ({ memberId }: Room, { from }: Line): string =>
  ({ member: String(memberId), doctor: 'doctor', system: 'qelvora' })[from];

export const hostedMessage = (room: Room, line: Line): HostedMessage => ({
  messageId: line.id,
  senderId: senderOf(room, line),
  message: line.text,
  createdAt: line.at,
  data: line.data,
});

/**
 * Tells the member about the doctor: how far he has read and whether he is typing. The member's
 * own typing is left out.
 */
const stateOf = (room: Room): ChannelState => ({
  url: `channel_${room.name}`,
  name: room.name,
  readUpTo: room.readBy.doctor,
  typing: room.typing.doctor ? ['doctor'] : [],
});

export const summaryOf = (room: Room): ChannelSummary => ({
  url: `channel_${room.name}`,
  name: room.name,
  unreadMessageCount: room.lines.filter(({ id, from }) => from === 'doctor' && id > room.readBy.member)
    .length,
  lastMessage: room.lines.at(-1)?.text,
});

/**
 * The type `never` lets it stand after `??`, where the value is then known to be present.
 */
function refuse(message: string): never {
  throw new Error(message);
}

/** The hosted chat service, for the browser app. */
export function connectHostedChat(socket: WebSocket, chats: Chats): void {
  let memberId: number | undefined;

  const member = () => memberId ?? refuse('Connect first.');
  const mine = () => [...chats.rooms.values()].filter((room) => room.memberId === member());
  const roomAt = (url: unknown) =>
    mine().find((room) => stateOf(room).url === url) ?? refuse('Channel not found.');

  const operations: Record<string, (values: Row) => unknown> = {
    connect({ appId, userId, authToken }) {
      // The token must belong to the very member that is named, and `memberId` stays as it was
      // when the check fails.
      const found = chats.memberOf(authToken);
      if (appId !== HOSTED_APP_ID || String(found) !== userId) refuse('Invalid access token.');
      memberId = found;
      return mine().map(stateOf);
    },
    channel: ({ url }) => stateOf(roomAt(url)),
    channels({ unreadOnly, from = 0, limit }) {
      const all = mine()
        .map(summaryOf)
        .filter((one) => !unreadOnly || one.unreadMessageCount > 0);
      // With 45 channels and a limit of 20, `next` is 20, then 40, then null.
      const end = Number(from) + Number(limit);
      return { items: all.slice(Number(from), end), next: end < all.length ? end : null };
    },
    history({ url, from, limit }) {
      const room = roomAt(url);
      // Pages run backwards from the end, by place in the list. With 50 lines and a limit of 20
      // the first page holds places 49 to 30 and `next` is 30. The last begins at 0, which becomes
      // null. New lines are added at the end, so they don't shift older pages.
      const end = Number(from ?? room.lines.length);
      const start = Math.max(0, end - Number(limit));
      const items = room.lines.slice(start, end).map((line) => hostedMessage(room, line));
      return { items: items.reverse(), next: start || null };
    },
    send({ url, message, data }) {
      const room = roomAt(url);
      if (!isOpen(room)) refuse('The channel is frozen.');
      if (!message) refuse('The message is empty.');
      return hostedMessage(room, chats.say(room, 'member', String(message), { data: String(data) }));
    },
    read: ({ url }) => chats.read(roomAt(url), 'member'),
    typing: ({ url, isTyping }) => chats.type(roomAt(url), 'member', Boolean(isTyping)),
    // Does nothing but require a connected member.
    pushTrigger: () => void member(),
    registerPush: ({ token }) => void chats.pushTokens.set(String(token), member()),
    // Whoever has registered it since.
    unregisterPush: ({ token }) => void (member() && chats.pushTokens.delete(String(token))),
  };

  /** What comes of this connection's own request is told by its answer. */
  let isOwn = false;

  function hear(text: string): void {
    // Stands outside the `try`: without a readable `id` there is nothing to answer, and the error
    // makes `accept` close the socket.
    const { id, operation, ...values } = JSON.parse(text);
    try {
      const run = operations[String(operation)] ?? refuse('No such operation.');
      // Listeners are called before `run` returns, so the flag covers just the events of this
      // request. Another connection of the same member has its own flag and still hears them.
      isOwn = true;
      socket.send(JSON.stringify({ id, result: run(values) }));
    } catch (error) {
      socket.send(JSON.stringify({ id, error: (error as Error).message }));
    } finally {
      // Also after a refusal, or this connection would miss the events that follow.
      isOwn = false;
    }
  }

  chats.accept(socket, hear, (room, event) => {
    if (room.memberId !== memberId || isOwn) return;
    const frame: HostedEvent = {
      event: event.kind === 'ended' ? 'hidden' : event.kind,
      channel: stateOf(room),
      message: event.kind === 'message' ? hostedMessage(room, event.line) : undefined,
    };
    socket.send(JSON.stringify(frame));
  });
}
