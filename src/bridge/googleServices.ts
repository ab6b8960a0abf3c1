/*
 * Tells whether the phone has Google's services, as the string '1' or '0', not a boolean.
 */
import { hasGoogleServices } from '#/platform/signIn/googleSignIn';
import type { Operations } from './operations';

export const googleServices = {
  getIsGooglePlayServiceEnabled: async () => ({ enabled: (await hasGoogleServices()) ? '1' : '0' }),
} satisfies Partial<Operations>;
