/*
 * Decides which handler takes an opened WebSocket. The patterns are tried from the top against the
 * raw request URL, query included, and the first match is used, so a pattern ending in `$` needs
 * its words at the very end of that URL.
 */
import type { IncomingMessage } from 'node:http';
import type { WebSocket } from 'ws';

import { connectHostedChat } from './chat/hostedServer';
import { connectLiveChat } from './chat/liveServer';
import { connectVendorWire } from './chat/vendorWire';
import type { Phone } from './phone';
import type { Sessions } from './sessions';
import type { World } from './world';

/**
 * Holds the world and the sessions in use when the socket connects.
 */
type Arrival = { request: IncomingMessage; world: World; sessions: Sessions; phone: Phone };

/** Who takes a WebSocket, by its path. */
export const socketPaths: [path: RegExp, connect: (socket: WebSocket, arrival: Arrival) => void][] = [
  [/^\/phone/, (socket, { phone }) => phone.connect(socket)],
  [/^\/realtime\/app\//, (socket, { request, world }) => world.realtime.connect(socket, request)],
  [/^\/calls/, (socket, { request, world }) => world.calls.connect(socket, request)],
  [/\/hosted-chat$/, (socket, { world }) => connectHostedChat(socket, world.chats)],
  [/\/websocket$/, (socket, { world }) => connectLiveChat(socket, world.chats)],
  [/^\/ws-[\w-]+\.sendbird\.com\b/, (socket, { world }) => connectVendorWire(socket, world.chats)],
];
