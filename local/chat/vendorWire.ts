// The hosted chat service as the vendor's own package speaks to it, for phone builds. It holds what the app uses,
// and is written from what that package sends and reads.
import { type Context, Hono } from 'hono';
import type { WebSocket } from 'ws';

import { now } from '../clock';
import type { Row } from '../query';
import { hostedMessage, summaryOf } from './hostedServer';
import { type Chats, isOpen, type Line, type Room } from './rooms';

/**
 * Sent as `cat` in a `SYEV` frame, which has one shape for typing and for the end of a chat.
 */
const EVENT = { typingStart: 10900, typingEnd: 10901, hidden: 13000 };
/**
 * `frozen` goes out on the socket, `notFound` over HTTP, and `badToken` on both.
 */
const ERROR = { notFound: 400201, badToken: 400302, frozen: 900050 };

const urlOf = (room: Room) => summaryOf(room).url;
const placeOf = (room: Room) => ({ channel_url: urlOf(room), channel_type: 'group' });
const userOf = (user_id: unknown) => ({
  user_id: String(user_id),
  nickname: String(user_id),
  state: 'joined',
});
/**
 * Turns the doctor's last read line into its time, since this protocol marks reading by time and
 * not by id. Ids begin at 1, so a `readBy` of 0 finds no line and gives 0.
 */
const readTime = (room: Room) => room.lines.find(({ id }) => id === room.readBy.doctor)?.at ?? 0;

const roomsOf = (chats: Chats, memberId: number | undefined) =>
  [...chats.rooms.values()].filter((room) => room.memberId === memberId);

function messageOf(room: Room, line: Line): Row {
  const { messageId, senderId, message, createdAt, data } = hostedMessage(room, line);
  return {
    ...placeOf(room),
    type: 'MESG',
    message_id: messageId,
    message,
    data,
    created_at: createdAt,
    user: userOf(senderId),
  };
}

/**
 * In an empty room `last_message` is undefined and drops out of the JSON.
 */
function channelOf(room: Room): Row {
  const last = room.lines.at(-1);
  return {
    ...placeOf(room),
    name: room.name,
    member_state: 'joined',
    members: [userOf(room.memberId), userOf('doctor')],
    member_count: 2,
    joined_member_count: 2,
    read_receipt: { doctor: readTime(room) },
    unread_message_count: summaryOf(room).unreadMessageCount,
    last_message: last && messageOf(room, last),
  };
}

/** Each frame is a command of four letters and a JSON record. */
export function connectVendorWire(socket: WebSocket, chats: Chats): void {
  // The access token comes in the place of the socket's protocol, and the session's key at a reconnection.
  const token = /[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}/.exec(decodeURIComponent(socket.protocol))?.[0];
  // Stays undefined for an unknown token. Such a connection finds no rooms, so its commands have
  // no effect on a chat.
  const memberId = chats.memberOf(token);
  const send = (command: string, fields: Row) => socket.send(`${command}${JSON.stringify(fields)}\n`);

  function hear(text: string): void {
    const command = text.slice(0, 4);
    // A frame such as `READ{"req_id":"7","channel_url":"channel_3001"}` is split after its fourth
    // letter. If the rest isn't JSON, the error makes `accept` close the socket.
    const { req_id, channel_url, message, data } = JSON.parse(text.slice(4));
    // Answered before the search for a room, as a ping needs no channel.
    if (command === 'PING') send('PONG', { ts: now() });
    const room = roomsOf(chats, memberId).find((one) => urlOf(one) === channel_url);
    if (!room) return;
    if (command === 'TPST' || command === 'TPEN') chats.type(room, 'member', command === 'TPST');
    if (command === 'READ') {
      chats.read(room, 'member');
      // The `req_id` ties this to the request. The listener below passes over the member's
      // reading, so this is the one frame about it.
      send('READ', { req_id, ...placeOf(room), user: userOf(memberId), ts: now() });
    }
    if (command !== 'MESG') return;
    // The sent line comes back with its `req_id` and its new id and time.
    if (isOpen(room))
      send('MESG', { req_id, ...messageOf(room, chats.say(room, 'member', message, { data })) });
    else send('EROR', { req_id, error: true, code: ERROR.frozen, message: 'The channel is frozen.' });
  }

  chats.accept(socket, hear, (room, event) => {
    if (room.memberId !== memberId) return;
    const fromDoctor = { ...placeOf(room), ts: now() };
    if (event.kind === 'message') {
      // The member's own line has its answer in `hear`, and sending it here as well would show it
      // twice.
      if (event.line.from !== 'member') send('MESG', messageOf(room, event.line));
    } else if (event.kind === 'ended') {
      send('SYEV', { ...fromDoctor, cat: EVENT.hidden, data: {} });
    } else if (event.who === 'doctor' && event.kind === 'read') {
      // `ts` stands after the spread to replace the present time: it tells up to which line he has
      // read, not when he did.
      send('READ', { ...fromDoctor, user: userOf('doctor'), ts: readTime(room) });
    } else if (event.who === 'doctor') {
      // The event says who, not whether he began or stopped, so that is read from the room, where
      // `type` has already set it.
      const cat = room.typing.doctor ? EVENT.typingStart : EVENT.typingEnd;
      send('SYEV', { ...fromDoctor, cat, data: userOf('doctor') });
    }
  });

  // The listener is in place before this first frame goes out. The `key` in it is the access token
  // itself, which the HTTP routes then accept as `session-key`.
  if (memberId === undefined)
    send('LOGI', { error: true, code: ERROR.badToken, message: 'Invalid access token.' });
  else
    send('LOGI', {
      ...userOf(memberId),
      key: token,
      login_ts: now(),
      reconnect: { interval: 2, retry_cnt: -1 },
    });
}

export function vendorWireRoutes(chats: Chats) {
  const routes = new Hono();
  const memberOf = (c: Context) => chats.memberOf(c.req.header('session-key'));

  // Wraps a reply so that it runs with a room of the session's member. Another member's channel
  // gets the same answer as one that doesn't exist.
  const inRoom = (reply: (room: Room, c: Context) => Row) => (c: Context) => {
    const room = roomsOf(chats, memberOf(c)).find((one) => urlOf(one) === c.req.param('url'));
    return room
      ? c.json(reply(room, c))
      : c.json({ error: true, code: ERROR.notFound, message: 'Channel not found.' }, 400);
  };

  // The package asks for this to have its connection ready.
  routes.get('/', (c) => c.json({}));
  // Handlers run in the order they were added, so the route above answers without a session and
  // those below need one.
  routes.use((c, next) =>
    memberOf(c)
      ? next()
      : Promise.resolve(c.json({ error: true, code: ERROR.badToken, message: 'Invalid session.' }, 400)),
  );

  routes.get('/group_channels/:url', inRoom(channelOf));
  routes.get('/sdk/group_channels/:url', inRoom(channelOf));
  routes.get(
    '/group_channels/:url/messages',
    inRoom((room, c) => {
      // The given time itself is left out, and the page is the newest part of what remains. With
      // lines at 100, 200, 300 and 400, `message_ts` 400 and `prev_limit` 2 give 200 and 300, or
      // 300 and 200 when reversed.
      const earlier = room.lines.filter(({ at }) => at < Number(c.req.query('message_ts')));
      const page = earlier.slice(-Number(c.req.query('prev_limit'))).map((line) => messageOf(room, line));
      return { messages: c.req.query('reverse') === 'true' ? page.reverse() : page };
    }),
  );

  routes.get('/users/:id/my_group_channels', (c) => {
    const isUnreadOnly = c.req.query('unread_filter') === 'unread_message';
    // The session key decides whose channels these are; the id in the path isn't read. They come
    // in one page.
    const rooms = roomsOf(chats, memberOf(c)).filter(
      (room) => !isUnreadOnly || summaryOf(room).unreadMessageCount > 0,
    );
    return c.json({ channels: rooms.map(channelOf), next: '' });
  });

  // Gives the preference back as it came and keeps nothing.
  routes.put('/users/:id/push_preference', async (c) => c.json(await c.req.json()));
  routes.post('/users/:id/push/:kind', async (c) => {
    const { gcm_reg_token, apns_device_token } = await c.req.json();
    // Goes into the map that the browser's connection uses too. The phone's token is the key, so a
    // later registration moves the phone to the new member.
    chats.pushTokens.set(gcm_reg_token ?? apns_device_token, Number(memberOf(c)));
    return c.json({});
  });
  routes.delete('/users/:id/push/:kind/:token', (c) => {
    chats.pushTokens.delete(c.req.param('token'));
    return c.json({});
  });

  return routes;
}
