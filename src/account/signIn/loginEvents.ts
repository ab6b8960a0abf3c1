import type { LoginMethod } from '#/account/types';
import { trackEvent } from '#/core/analytics';

/** The names that the analytics give the ways to sign in. The others are not reported. */
const eventNames: Partial<Record<LoginMethod, string>> = {
  email: 'Email',
  google: 'Gmail',
  facebook: 'Facebook',
  apple: 'Apple',
};

export function trackLogin(
  method: LoginMethod,
  step: 'Presented' | 'Login Finished',
  succeeded: boolean,
): void {
  const name = eventNames[method];
  if (name) trackEvent(`${name} ${step}`, { Status: succeeded ? 'Successed' : 'Failed' });
}
