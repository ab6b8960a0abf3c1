/*
 * Speaks the live-chat server's JSON protocol over one socket and fetches the history over HTTP. A
 * question goes out with a number, its promise waits in `asked`, and the frame that answers it is
 * matched by that number; stream frames go to the listeners instead. The end of a connection
 * passes through `close`, which rejects the open questions and reports the end. `connect` comes
 * first and `login` second, since the history and the member's own streams need the id and token
 * it returns.
 */
import { readJson } from '#/core/utils/storedValue';
import { httpFetch } from '#/platform/network/http';
import { openTextSocket, type TextSocket } from '#/platform/network/textSocket';

/** The code of a connection that the app itself has closed. */
export const OWN_CLOSE = 4000;
/**
 * The standard code for a connection that ended without a closing frame. It makes the room try
 * again, where 4000 would not.
 */
const LOST = 1006;
const LONGEST_ANSWER_MS = 15_000;
/** In a tunnel a connection dies without closing. Only a question that gets no answer shows it. */
const PING_MS = 20_000;

const OWN_STREAMS = ['message', 'notification', 'rooms-changed', 'subscriptions-changed'];

export type RoomMessage = {
  _id: string;
  rid?: string;
  /** In milliseconds. */
  ts: number;
  msg?: string;
  /** Absent in an ordinary message. */
  t?: string;
  u?: { _id?: string; username?: string };
};

export type LiveChatListeners = {
  logger: Record<'info' | 'error', (line: string) => void>;
  /** The connection has ended, for whatever reason. */
  onClose(code: number): void;
  /** What any stream brings. */
  onChanged(args: unknown[]): void;
  onMessage(message: RoomMessage): void;
  onActivity(username: string, activities: unknown[]): void;
};

/** The socket writes a time as `{ $date }`, the web interface as a text. */
type WireMessage = Omit<RoomMessage, 'ts'> & { ts?: string | { $date: number } };

type Frame = {
  msg?: string;
  id?: string;
  subs?: string[];
  result?: unknown;
  error?: { error?: string | number; reason?: string };
  collection?: string;
  fields?: { args?: unknown[] };
};

export type LiveChatClient = ReturnType<typeof createLiveChatClient>;

/** One connection to the live-chat server: method calls and streams over its socket, the history over HTTP. */
export function createLiveChatClient(server: string, listeners: LiveChatListeners) {
  const { logger } = listeners;
  const origin = `https://${server.replace(/^\w+:\/\/|\/$/g, '')}`;
  const asked = new Map<string, (answer: Frame | undefined) => void>();
  let socket: TextSocket | undefined;
  let pinging: ReturnType<typeof setInterval> | undefined;
  let user = { id: '', token: '' };
  let lastId = 0;

  const send = (frame: object) => socket?.send(JSON.stringify(frame));

  function answerTo(id: string): Promise<Frame> {
    return new Promise((resolve, reject) => {
      // One unanswered question condemns the whole connection: `close` then rejects this promise
      // and the others that wait.
      const timer = setTimeout(() => close(LOST), LONGEST_ANSWER_MS);
      asked.set(id, (answer) => {
        clearTimeout(timer);
        asked.delete(id);
        if (answer) resolve(answer);
        else reject(new Error('The connection has closed'));
      });
    });
  }

  function ask(frame: object): Promise<Frame> {
    if (!socket) return Promise.reject(new Error('There is no connection'));
    const id = String(++lastId);
    const answer = answerTo(id);
    send({ ...frame, id });
    return answer;
  }

  // A frame with `subs` answers several questions at once: `['4', '5']` settles both. A frame
  // whose id nobody waits for is dropped.
  function hear(frame: Frame): void {
    const { msg, id, subs, collection, fields } = frame;
    if (msg === 'ping') send({ msg: 'pong', id });
    else if (msg === 'connected') asked.get('connect')?.(frame);
    else if (msg === 'changed') hearStream(collection, fields?.args ?? []);
    else for (const one of subs ?? [id]) asked.get(one ?? '')?.(frame);
  }

  function hearStream(stream: string | undefined, args: unknown[]): void {
    const [first, second] = args;
    listeners.onChanged(args);
    if (stream === 'stream-room-messages' && first) listeners.onMessage(withTime(first as WireMessage));
    if (stream === 'stream-notify-room' && Array.isArray(second)) listeners.onActivity(String(first), second);
  }

  function close(code: number): void {
    if (!socket) return;
    // The socket is closed with 4000 whatever the cause, while the listeners get the real code.
    // After a question without an answer they hear 1006 and so try again.
    socket.close(OWN_CLOSE);
    socket = undefined;
    clearInterval(pinging);
    // Copied, since each answer takes itself out of the map.
    for (const answer of [...asked.values()]) answer(undefined);
    listeners.onClose(code);
    // The room's listener looks for the code in this text, so the number must stay in it.
    logger.info(`Connection closed with code ${code}`);
  }

  async function methodCall(method: string, ...params: unknown[]): Promise<unknown> {
    const { result, error } = await ask({ msg: 'method', method, params });
    if (error) throw new Error(error.reason ?? String(error.error));
    return result;
  }

  /** False when the server refuses, which goes to the logger. */
  async function subscribe(name: string, parameter: string): Promise<boolean> {
    const { msg, error } = await ask({ msg: 'sub', name, params: [parameter, false] });
    // The room's listener searches for this exact wording with `not-allowed`, so the two must
    // change together.
    if (msg !== 'ready') logger.error(`Subscribe error: [${error?.error}]`);
    return msg === 'ready';
  }

  return {
    async connect(): Promise<void> {
      // Waiting begins before the socket opens, so the 15 seconds cover the opening too.
      const connected = answerTo('connect');
      socket = openTextSocket(`${origin}/websocket`, {
        onOpen: () => send({ msg: 'connect', version: '1', support: ['1'] }),
        onText: (text) => hear(readJson<Frame>(text) ?? {}),
        onClose(code) {
          // Still waiting means the server never confirmed the connection. This is checked before
          // `close`, which empties `asked`.
          if (asked.has('connect')) logger.error('The connection could not be opened');
          close(code ?? LOST);
        },
      });
      await connected;
      // A line that dies just after an answer is asked again within 20 seconds and given up 15
      // later, so it is noticed after about 35. The rejection is ignored, as `close` tells the
      // listeners.
      pinging = setInterval(() => ask({ msg: 'ping' }).catch(() => {}), PING_MS);
    },

    async login(credentials: { resume: string }): Promise<void> {
      user = (await methodCall('login', credentials)) as typeof user;
    },

    subscribe,
    subscribeToOwnStreams: () =>
      Promise.all(OWN_STREAMS.map((name) => subscribe('stream-notify-user', `${user.id}/${name}`))),

    /** The messages that have changed since then, newest first. */
    async loadHistory(roomId: string, since: number): Promise<RoomMessage[]> {
      const query = new URLSearchParams({ roomId, lastUpdate: new Date(since).toISOString() });
      const giveUp = new AbortController();
      const timer = setTimeout(() => giveUp.abort(), LONGEST_ANSWER_MS);
      const { result } = await httpFetch(`${origin}/api/v1/chat.syncMessages?${query}`, {
        headers: { 'X-Auth-Token': user.token, 'X-User-Id': user.id },
        signal: giveUp.signal,
      })
        .then((response) => response.json())
        .finally(() => clearTimeout(timer));
      // An answer without `result` throws here, which the room treats as a failed read and
      // repeats.
      return (result.updated as WireMessage[]).map(withTime);
    },

    /** The sender names the id, so a message that is sent twice is stored once. */
    sendMessage: async (message: { _id: string; msg: string }, rid: string): Promise<RoomMessage> =>
      withTime((await methodCall('sendMessage', { ...message, rid })) as WireMessage),

    methodCall,
    disconnect: (): void => close(OWN_CLOSE),
  };
}

function withTime({ ts, ...message }: WireMessage): RoomMessage {
  // A missing or unreadable time becomes now: `{ $date: 1000 }` gives 1000, while a text that
  // cannot be parsed gives NaN and so the current time.
  return { ...message, ts: (typeof ts === 'string' ? Date.parse(ts) : ts?.$date) || Date.now() };
}
