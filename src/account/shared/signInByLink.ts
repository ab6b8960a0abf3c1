import { memberLoginRedirect } from '#/account/signIn/memberLoginRedirect';
import type { LoginContext } from '#/account/types';
import type { LoginUser } from '#/core/records/signIn';

type Link = Pick<LoginContext, 'navigation' | 'accessToken' | 'autoLoginRedirect'>;

/** Completes a sign-in that a link has begun, for which no screen waits. The app starts again after it. */
export function signInByLink(user: LoginUser, link: Link): Promise<void> {
  const unseen = { startLoading() {}, stopLoading() {}, errorCallback() {} };
  return memberLoginRedirect({ ...unseen, ...link, method: 'Magic Link' }, user);
}
