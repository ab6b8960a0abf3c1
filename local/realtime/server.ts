import { createHmac, randomBytes } from 'node:crypto';
import type { IncomingMessage } from 'node:http';
import type { WebSocket } from 'ws';

import { asJson, type Language } from '../reply';

/** What the app needs to reach this server. */
export const realtimeConfig = { auth_key: 'local', cluster: 'local', use_tls: false };

type Connection = { socket: WebSocket; id: string; origin: string; channels: Set<string> };
type Message = { event?: string; data?: { channel?: string; auth?: string } };

/** The app asks whether the line is alive after this many quiet seconds. */
const QUIET_SECONDS = 120;
/** Closing codes from 4000 to 4099 tell the client not to try again. */
const UNKNOWN_APPLICATION = 4001;

export type Realtime = ReturnType<typeof createRealtime>;

/** The realtime vendor: channels that the servers publish on. A private one takes a signature to join. */
export function createRealtime() {
  const secret = randomBytes(32);
  const connections = new Set<Connection>();
  let lastId = 0;

  const sign = (socketId: string, channel: string): string =>
    `${realtimeConfig.auth_key}:${createHmac('sha256', secret).update(`${socketId}:${channel}`).digest('hex')}`;

  const send = ({ socket }: Connection, event: string, data: string, channel?: string) =>
    socket.send(JSON.stringify({ event, data, channel }));

  function hear(connection: Connection, { event, data = {} }: Message): void {
    const { channel = '', auth } = data;
    if (event === 'pusher:ping') send(connection, 'pusher:pong', '{}');
    if (event === 'pusher:unsubscribe') connection.channels.delete(channel);
    if (event !== 'pusher:subscribe') return;
    if (channel.startsWith('private-') && auth !== sign(connection.id, channel)) {
      send(connection, 'pusher:error', JSON.stringify({ code: null, message: 'Invalid signature' }));
      return;
    }
    connection.channels.add(channel);
    send(connection, 'pusher_internal:subscription_succeeded', '{}', channel);
  }

  const listenersOf = (channel: string) => [...connections].filter(({ channels }) => channels.has(channel));

  const realtime = {
    sign,
    /** While it is down, it takes no connection. */
    isDown: false,

    publish(channel: string, event: string, data: unknown, language: Language = 'ar'): void {
      for (const one of listenersOf(channel)) send(one, event, asJson(data, language, one.origin), channel);
    },

    /** How many connections have joined a channel. */
    listeners: (channel: string): number => listenersOf(channel).length,

    /** Cuts every connection, and stays down until `isDown` is set back. */
    drop(): void {
      realtime.isDown = true;
      for (const { socket } of connections) socket.close();
      connections.clear();
    },

    connect(socket: WebSocket, request: IncomingMessage): void {
      const key = /\/app\/([^?]*)/.exec(request.url ?? '')?.[1];
      if (realtime.isDown || key !== realtimeConfig.auth_key) {
        socket.close(realtime.isDown ? undefined : UNKNOWN_APPLICATION);
        return;
      }
      lastId += 1;
      const origin = `http://${request.headers.host}`;
      const connection: Connection = { socket, id: `1.${lastId}`, origin, channels: new Set() };
      connections.add(connection);
      socket.on('close', () => connections.delete(connection));
      socket.on('message', (text) => hear(connection, messageOf(String(text))));
      const welcome = { socket_id: connection.id, activity_timeout: QUIET_SECONDS };
      send(connection, 'pusher:connection_established', JSON.stringify(welcome));
    },
  };
  return realtime;
}

function messageOf(text: string): Message {
  try {
    return JSON.parse(text) ?? {};
  } catch {
    return {};
  }
}
