import { trackEvent } from '#/core/analytics';
import { qv_log } from '#/core/logger';
import type { PusherConnection } from '#/core/records/consultations';
import { maskText } from '#/core/service/masking';
import { freshAccessToken, mainApiOrigin } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { httpFetch } from '#/platform/network/http';
import { createRealtimeClient } from '#/platform/network/realtime';

const CONSULTATION_AUTH = 'active/v1/consultations/pusher-auth';

type Config = Omit<PusherConnection, 'channel_name'>;

/** The app's one realtime client. A consultation, a call and a bill each hold a channel of their own on it. */
export const QVPusher = {
  /** Comes before each `connect`: says whose channel it is, and where the member's right to it is checked. */
  init(config: Config, authPath = CONSULTATION_AUTH): void {
    const shared = Constants.pusher;
    if (shared?.config.auth_key === config.auth_key && shared.config.cluster === config.cluster) {
      trackEvent('Pusher Connect');
      shared.authPath = authPath;
      return;
    }
    trackEvent('Pusher Init');
    QVPusher.disconnect();
    const client = createRealtimeClient({
      key: config.auth_key,
      cluster: config.cluster,
      forceTLS: config.use_tls === true,
      authorise,
      log: (msg) => qv_log('pusher', { msg: maskText(msg) }),
    });
    Constants.pusher = { client, config, authPath, channels: new Map() };
  },

  /**
   * Joins a channel, in place of whoever held it. Returns the function that leaves it: none of these handlers runs
   * after that, and the connection closes with its last channel.
   */
  connect<Data>(
    channelName: string,
    callback: (data: Data) => void,
    eventName = 'call-status',
    connectionCallbacks: Record<string, () => void> = {},
  ): () => void {
    if (!Constants.pusher) throw new Error('Pusher is not initialized. Please call init method frist.');
    const { client, channels, authPath } = Constants.pusher;
    const isHeld = () => channels.get(channelName) === channel;
    const whileHeld =
      <Value>(handler: (value: Value) => void) =>
      (value: Value) =>
        isHeld() && handler(value);

    channels.get(channelName)?.leave();
    const leave = client.join(
      channelName,
      { [eventName]: whileHeld(callback) },
      Object.fromEntries(Object.entries(connectionCallbacks).map(([state, run]) => [state, whileHeld(run)])),
    );
    const channel = { authPath, leave };
    channels.set(channelName, channel);

    return () => {
      if (!isHeld()) return;
      channels.delete(channelName);
      leave();
      if (channels.size === 0) client.disconnect();
    };
  },

  /** Leaves everybody's channels and drops the client. To leave one, call what `connect` returned. */
  disconnect(): void {
    if (!Constants.pusher) return;
    const { client, channels } = Constants.pusher;
    Constants.pusher = null;
    for (const { leave } of channels.values()) leave();
    channels.clear();
    client.disconnect();
  },

  holds: (channelName: string): boolean => Boolean(Constants.pusher?.channels.has(channelName)),

  getState: () => ({ connected: Boolean(Constants.pusher?.channels.size), data: null }),
};

/** The server takes the member's token in the query. */
export function authAddress(token: string, path = CONSULTATION_AUTH): string {
  const query = `stable=1&access-token=${encodeURIComponent(token)}`;
  return `${mainApiOrigin()}/${path.replace(/^\//, '')}?${query}`;
}

async function authorise(channel: string, socketId: string): Promise<{ auth: string }> {
  const path = Constants.pusher?.channels.get(channel)?.authPath;
  const token = await freshAccessToken();
  if (!path || !token) throw new Error(`Nobody is left to join ${channel}.`);
  const reply = await httpFetch(authAddress(token, path), {
    method: 'POST',
    headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
    body: `socket_id=${encodeURIComponent(socketId)}&channel_name=${encodeURIComponent(channel)}`,
  });
  if (!reply.ok) throw new Error(`${channel} was refused with ${reply.status}.`);
  return reply.json();
}
