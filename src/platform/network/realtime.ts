import * as build from 'pusher-js/react-native';

import { openClient, type RealtimeClient, type RealtimeSettings } from './realtimeClient';

export type { RealtimeClient, RealtimeSettings } from './realtimeClient';

/** Its types promise a default export, but the phone's build has a named one. */
const { Pusher } = build as unknown as { Pusher: typeof build.default };

export function createRealtimeClient(settings: RealtimeSettings): RealtimeClient {
  return openClient(Promise.resolve(Pusher), settings, process.env.EXPO_PUBLIC_LOCAL_SERVICE);
}
