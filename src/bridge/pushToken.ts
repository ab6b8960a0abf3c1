/*
 * Turns the push token's promise into a callback, with null for failure.
 */
import { push } from '#/platform/vendors/push';
import type { Operations } from './operations';

export const pushToken = {
  getFCMToken(callback) {
    push.getToken().then(callback, () => callback(null));
  },
} satisfies Partial<Operations>;
