import type Pusher from 'pusher-js';
import type { Options } from 'pusher-js';

export type RealtimeSettings = {
  key: string;
  cluster: string;
  forceTLS: boolean;
  /** Settles with the server's signature for a private channel, and fails when there is none. */
  authorise(channel: string, socketId: string): Promise<{ auth: string }>;
  log(message: string): void;
};

export type Handlers = Record<string, (data: never) => void>;

export type RealtimeClient = {
  /**
   * Connects, if need be, and joins a channel. It is `connected` once the channel is heard: what is sent before that is
   * lost. Returns the function that leaves it and drops these handlers.
   */
  join(channel: string, events: Handlers, connectionEvents: Handlers): () => void;
  disconnect(): void;
};

/** What both builds of the library are used for. Calls made before it has loaded are carried out in their order. */
export function openClient(
  library: Promise<typeof Pusher>,
  { key, cluster, forceTLS, authorise, log }: RealtimeSettings,
  localService?: string,
): RealtimeClient {
  const client = library.then((Client) => {
    Client.log = log;
    return new Client(key, {
      cluster,
      forceTLS,
      enableStats: false,
      channelAuthorization: {
        customHandler: ({ channelName, socketId }, answer) =>
          authorise(channelName, socketId).then(
            (signature) => answer(null, signature),
            (error) => answer(error, null),
          ),
      },
      ...(localService && optionsFor(new URL(localService))),
    });
  });
  const use = (step: (pusher: Pusher) => void) => void client.then(step).catch((error) => log(String(error)));

  return {
    join(name, events, connectionEvents) {
      use((pusher) => {
        pusher.connect();
        const channel = pusher.subscribe(name);
        for (const [event, handler] of Object.entries(events)) channel.bind(event, handler);
        for (const [event, handler] of Object.entries(connectionEvents)) {
          if (event === 'connected') channel.bind('pusher:subscription_succeeded', handler);
          else pusher.connection.bind(event, handler);
        }
      });
      return () =>
        use((pusher) => {
          for (const [event, handler] of Object.entries(connectionEvents)) {
            pusher.connection.unbind(event, handler);
          }
          pusher.channel(name)?.unbind_all();
          pusher.unsubscribe(name);
        });
    },
    disconnect: () => use((pusher) => pusher.disconnect()),
  };
}

function optionsFor({ hostname, port, protocol }: URL): Partial<Options> {
  const forceTLS = protocol === 'https:';
  const wsPort = Number(port) || (forceTLS ? 443 : 80);
  return {
    wsHost: hostname,
    wsPort,
    wssPort: wsPort,
    wsPath: '/realtime',
    forceTLS,
    enabledTransports: ['ws'],
  };
}
