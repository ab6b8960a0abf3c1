// Imports nothing of the app: it stands in for the platform's realtime file in every unit test.
import type { RealtimeClient, RealtimeSettings } from '#/platform/network/realtime';
import type { Handlers } from '#/platform/network/realtimeClient';

type Joined = { channel: string; settings: RealtimeSettings; events: Handlers; connectionEvents: Handlers };

const joined = new Set<Joined>();

/** The realtime server, as a test plays it. */
export const realtime = {
  /** The channels that the app holds. */
  channels: (): string[] => [...joined].map(({ channel }) => channel),

  publish(channel: string, event: string, data?: unknown): void {
    for (const one of [...joined]) if (one.channel === channel) one.events[event]?.(data as never);
  },

  /** The connection reports "error", "unavailable", "failed" … */
  report(state: string): void {
    for (const one of [...joined]) one.connectionEvents[state]?.(undefined as never);
  },

  /** Has the app prove its right to a channel, as after each new connection. */
  authorise: (channel: string) =>
    [...joined].find((one) => one.channel === channel)?.settings.authorise(channel, '1.1'),

  reset: (): void => joined.clear(),
};

export const createRealtimeClient = (settings: RealtimeSettings): RealtimeClient => ({
  join(channel, events, connectionEvents) {
    const one = { channel, settings, events, connectionEvents };
    joined.add(one);
    return () => joined.delete(one);
  },
  disconnect() {},
});
