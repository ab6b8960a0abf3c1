import type {
  ChannelHandler,
  ChannelSummary,
  ConnectionHandler,
  HostedChannel,
  HostedChatClient,
  HostedMessage,
  Pages,
} from './hostedChatClient';
import { openTextSocket, type TextSocket } from './textSocket';

const REOPEN_MS = 2000;
const LONGEST_CALL_MS = 10_000;
const HISTORY_PAGE = 100;

/** `readUpTo` is the last message that the other party has read. */
export type ChannelState = { url: string; name: string; readUpTo: number; typing: string[] };

/** What the local service tells by itself. Each event brings the state that the channel is in after it. */
export type HostedEvent = {
  event: 'message' | 'typing' | 'read' | 'hidden';
  channel: ChannelState;
  message?: HostedMessage;
};

type Answer = { id: number; result?: unknown; error?: string };
type Page<Item> = { items: Item[]; next: number | null };

/** The hosted chat service as the local service plays it, for the browser. */
export function socketChatClient(appId: string): HostedChatClient {
  const channelHandlers = new Map<string, ChannelHandler>();
  const connectionHandlers = new Map<string, ConnectionHandler>();
  const states = new Map<string, ChannelState>();
  const calls = new Map<number, (answer: Omit<Answer, 'id'>) => void>();
  let socket: TextSocket | undefined;
  /** Present once the member is connected, until the app itself disconnects. */
  let account: object | undefined;
  let reopening: ReturnType<typeof setTimeout> | undefined;
  let lastId = 0;

  function expect<Result>(id: number): Promise<Result> {
    return new Promise((resolve, reject) => {
      const timer = setTimeout(lose, LONGEST_CALL_MS);
      calls.set(id, ({ result, error }) => {
        clearTimeout(timer);
        calls.delete(id);
        if (error === undefined) resolve(result as Result);
        else reject(new Error(error));
      });
    });
  }

  function call<Result>(operation: string, values: object): Promise<Result> {
    if (!socket) return Promise.reject(new Error());
    const id = ++lastId;
    socket.send(JSON.stringify({ id, operation, ...values }));
    return expect(id);
  }

  const tell = (operation: string, values: object) => void call(operation, values).catch(() => {});

  function hear(frame: Answer | HostedEvent): void {
    if ('id' in frame) calls.get(frame.id)?.(frame);
    else announce(frame);
  }

  function announce({ event, channel, message }: HostedEvent): void {
    states.set(channel.url, channel);
    for (const handler of channelHandlers.values()) {
      if (message) handler.onMessage(channel.url, message);
      else if (event === 'typing') handler.onTyping(channel.url);
      else if (event === 'read') handler.onRead(channel.url);
      else handler.onGone(channel.url);
    }
  }

  async function open(credentials: object): Promise<void> {
    const id = ++lastId;
    socket = openTextSocket('https://hosted-chat.example.com/hosted-chat', {
      onOpen: () => socket?.send(JSON.stringify({ id, operation: 'connect', appId, ...credentials })),
      onText: (text) => hear(JSON.parse(text)),
      onClose: lose,
    });
    for (const state of await expect<ChannelState[]>(id)) states.set(state.url, state);
  }

  function close(): void {
    clearTimeout(reopening);
    socket?.close();
    socket = undefined;
    for (const answer of [...calls.values()]) answer({ error: '' });
  }

  const report: ConnectionHandler = (event) => {
    for (const handler of connectionHandlers.values()) handler(event);
  };

  function lose(): void {
    close();
    if (!account) return;
    report('reconnecting');
    reopening = setTimeout(reconnect, REOPEN_MS);
  }

  function reconnect(): void {
    if (!account) return;
    close();
    open(account).then(
      () => report('reconnected'),
      () => report('failed'),
    );
  }

  function pages<Item>(operation: string, values: object): Pages<Item> {
    let from: number | null | undefined;
    return {
      hasMore: () => from !== null,
      async next() {
        const page = await call<Page<Item>>(operation, { ...values, from });
        from = page.next;
        return page.items;
      },
    };
  }

  async function channel(url: string): Promise<HostedChannel> {
    const found = await call<ChannelState>('channel', { url });
    states.set(url, found);
    const state = () => states.get(url) ?? found;
    return {
      url,
      name: found.name,
      history: (limit = HISTORY_PAGE) => pages('history', { url, limit }),
      send: (message, data) => call('send', { url, message, data }),
      markAsRead: () => tell('read', { url }),
      unreadCount: ({ messageId }) => (Number(messageId) > state().readUpTo ? 1 : 0),
      typingUserIds: () => state().typing,
      setTyping: (isTyping) => tell('typing', { url, isTyping }),
    };
  }

  function adder<Handler>(handlers: Map<string, Handler>) {
    return (key: string, handler: Handler) => {
      handlers.set(key, handler);
      return () => void handlers.delete(key);
    };
  }

  return {
    async connect(userId, authToken) {
      await open({ userId, authToken });
      account = { userId, authToken };
    },
    reconnect,
    async disconnect() {
      account = undefined;
      close();
    },
    // A page keeps its connection behind others.
    setForeground() {},
    channel,
    channels: (filter) => pages<ChannelSummary>('channels', filter),
    addChannelHandler: adder(channelHandlers),
    addConnectionHandler: adder(connectionHandlers),
    pushEveryMessage: () => call('pushTrigger', { option: 'all' }),
    registerPushToken: (token) => call('registerPush', { token }),
    unregisterPushToken: (token) => call('unregisterPush', { token }),
  };
}
