/*
 * Speaks the live chat's protocol over a socket, and gives its message history over HTTP. A client
 * logs in with a token, subscribes to streams and calls methods, and `hear` answers by the
 * request's `id`. Room events come back through `stream`, which passes on what was subscribed to.
 * Both ways find a room through `roomOf`, so a chat is out of reach here once its consultation is
 * no longer in progress.
 */
import { Hono } from 'hono';
import type { WebSocket } from 'ws';

import { now } from '../clock';
import type { Row } from '../query';
import type { Chats, Line, Room } from './rooms';

const roomIdOf = ({ name }: Room): string => `consultation-${name}`;
const userOf = (name: string) => ({ _id: name, username: name });

/** A member stays in a room only while its consultation runs. */
const roomOf = (chats: Chats, memberId: number | undefined, roomId: unknown): Room | undefined =>
  [...chats.rooms.values()].find(
    (room) =>
      roomIdOf(room) === roomId && room.memberId === memberId && room.consultation?.status === 'in_progress',
  );

/**
 * A line sent by the app keeps the app's own id, so the app can match it with what it has on
 * screen. Others get one from their number, such as `line-12`.
 */
function messageOf(room: Room, { id, clientId, from, text, at }: Line) {
  const sender = { member: String(room.memberId), doctor: 'doctor', system: 'qelvora' }[from];
  return {
    _id: clientId ?? `line-${id}`,
    rid: roomIdOf(room),
    msg: text,
    ts: { $date: at },
    u: userOf(sender),
  };
}

function refuse(error: string): never {
  throw new Error(error);
}

/** The live-chat server's socket: method calls, and subscriptions to its streams. */
export function connectLiveChat(socket: WebSocket, chats: Chats): void {
  const subscriptions = new Set<string>();
  let memberId: number | undefined;

  const send = (frame: Row) => socket.send(JSON.stringify(frame));
  // Before the login `memberId` is undefined and matches no room, so this refuses.
  const room = (roomId: unknown) => roomOf(chats, memberId, roomId) ?? refuse('not-allowed');
  // Cuts `consultation-3001/user-activity` down to `consultation-3001`, and leaves a plain room id
  // as it is.
  const firstPart = (event: unknown) => String(event).split('/')[0];

  const methods: Record<string, (first: Row, ...rest: unknown[]) => unknown> = {
    login({ resume }) {
      // A token that nobody has throws before the assignment, so an earlier login stays.
      memberId = chats.memberOf(resume) ?? refuse('403');
      return { id: String(memberId), token: resume };
    },
    sendMessage({ _id, rid, msg }) {
      const into = room(rid);
      // After a cut line the app may send a message again that was already stored. The same `_id`
      // then gets the stored line back, and the doctor doesn't see it twice.
      const stored = into.lines.find(({ clientId }) => clientId === _id);
      return messageOf(into, stored ?? chats.say(into, 'member', String(msg), { clientId: String(_id) }));
    },
    'stream-notify-room': (event, _username, activities) =>
      chats.type(room(firstPart(event)), 'member', (activities as unknown[]).length > 0),
  };

  function subscribe(stream: unknown, event: unknown): void {
    // Called for its refusal alone. This is where ownership of a room is checked, and `stream`
    // relies on it later.
    if (stream !== 'stream-notify-user') room(firstPart(event));
    else if (firstPart(event) !== String(memberId)) refuse('not-allowed');
    subscriptions.add(`${stream} ${event}`);
  }

  function hear(text: string): void {
    const { msg, id, method, name, params = [] } = JSON.parse(text);
    const [first, ...rest] = params as [Row, ...unknown[]];
    try {
      if (msg === 'connect') send({ msg: 'connected', session: String(now()) });
      if (msg === 'ping') send({ msg: 'pong', id });
      if (msg === 'method')
        send({ msg: 'result', id, result: (methods[String(method)] ?? refuse('404'))(first, ...rest) });
      // The messages above have had their answer by now, and what follows is for subscriptions.
      if (msg !== 'sub') return;
      subscribe(name, first);
      send({ msg: 'ready', subs: [id] });
    } catch (error) {
      // A failed subscription is answered with `nosub`, other failures with a `result` that
      // carries the error.
      send({ msg: msg === 'sub' ? 'nosub' : 'result', id, error: { error: (error as Error).message } });
    }
  }

  function stream(collection: string, eventName: string, ...args: unknown[]): void {
    if (!subscriptions.has(`${collection} ${eventName}`)) return;
    send({ msg: 'changed', collection, id: 'id', fields: { eventName, args } });
  }

  // Hears the events of every room, and the subscriptions pick out this member's. Unlike in the
  // hosted chat, the member's own message comes back as an event too, ahead of the method's result
  // and with the same `_id`.
  chats.accept(socket, hear, (from, event) => {
    const rid = roomIdOf(from);
    const username = String(from.memberId);
    if (event.kind === 'message') stream('stream-room-messages', rid, messageOf(from, event.line));
    if (event.kind === 'typing') {
      // The end of typing is told by an empty list.
      const activities = from.typing[event.who] ? ['user-typing'] : [];
      stream(
        'stream-notify-room',
        `${rid}/user-activity`,
        event.who === 'member' ? username : 'doctor',
        activities,
      );
    }
    if (event.kind !== 'ended') return;
    stream('stream-room-messages', rid, {
      _id: `left-${rid}`,
      rid,
      t: 'ul',
      ts: { $date: now() },
      u: userOf('doctor'),
    });
    // Goes to the member's own stream, so it arrives only if that was subscribed to beside the
    // room's.
    stream('stream-notify-user', `${username}/subscriptions-changed`, 'removed', {
      rid,
      u: userOf(username),
    });
  });
}

/** Newest first. */
export function historySince(room: Room, since = '') {
  return room.lines
    .filter(({ at }) => at >= Date.parse(since))
    .map((line) => ({ ...messageOf(room, line), ts: new Date(line.at).toISOString() }))
    .reverse();
}

/** The live-chat server's web interface. */
export function liveChatRoutes(chats: Chats) {
  return new Hono().get('/syncMessages', (c) => {
    const memberId = chats.memberOf(c.req.header('x-auth-token'));
    // With neither header the text `undefined` is compared with a missing value, which differs, so
    // the answer is 401.
    if (String(memberId) !== c.req.header('x-user-id')) return c.json({ status: 'error' }, 401);
    const room = roomOf(chats, memberId, c.req.query('roomId'));
    if (!room) return c.json({ success: false, error: 'error-not-allowed' }, 400);
    return c.json({
      success: true,
      result: { updated: historySince(room, c.req.query('lastUpdate')), deleted: [] },
    });
  });
}
