import { phoneRecord } from './phoneRecords.web';
import { type PushMessage, vendorLink } from './vendorLink.web';

export type { PushMessage } from './vendorLink.web';

const record = phoneRecord('push');

export const push = {
  askPermission: async (): Promise<void> => {},
  getToken: (): Promise<string | null> => vendorLink.get('push-token'),
  getAPNSToken: (): Promise<string | null> => vendorLink.get('push-token'),
  subscribe: (topic: string): Promise<void> => record('subscribe', topic),
  unsubscribe: (topic: string): Promise<void> => record('unsubscribe', topic),
  register(onToken: (token: string) => void): () => void {
    push.getToken().then((token) => token && onToken(token));
    return () => {};
  },

  initial: (): Promise<PushMessage | null> => vendorLink.get('opened-push'),
  onMessage: (listener: (message: PushMessage) => void): (() => void) => vendorLink.on('push', listener),
  onTap: (listener: (message: PushMessage) => void): (() => void) => vendorLink.on('push-tap', listener),

  /** A page does not run in the background. */
  handleInBackground(_handler: (message: PushMessage) => Promise<void>): void {},
  removeDelivered: (): Promise<void> => record('removeDelivered'),
  deleteToken: (): Promise<void> => record('deleteToken'),
  oldTokenGone: async (): Promise<void> => {},
};
