import { openClient, type RealtimeClient, type RealtimeSettings } from './realtimeClient';

export type { RealtimeClient, RealtimeSettings } from './realtimeClient';

export function createRealtimeClient(settings: RealtimeSettings): RealtimeClient {
  const library = import('pusher-js').then((build) => build.default);
  return openClient(library, settings, process.env.EXPO_PUBLIC_LOCAL_SERVICE || window.location.origin);
}
