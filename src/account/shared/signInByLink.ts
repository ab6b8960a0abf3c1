import { memberLoginRedirect, phoneOf } from '#/account/signIn/memberLoginRedirect';
import type { LoginContext } from '#/account/types';
import type { LoginUser } from '#/core/records/signIn';
import { currentMember } from '#/core/session/currentMember';
import { t } from '#/core/text/translate';
import { askFirst } from '#/ui/overlays/askFirst';
import { leftToRight } from '#/ui/text/leftToRight';

const LONGEST_NAME = 40;
const SHOWN_DIGITS = 4;

type Link = Pick<LoginContext, 'navigation' | 'accessToken' | 'autoLoginRedirect'>;
type LinkedUser = LoginUser & { name?: string };

/**
 * Signs a guest in by a link, for which no screen waits. Anybody can make people open a link to an account of their
 * own, and would then read what they ask. So the guest first hears whose account it is, and until they agree nothing
 * of it is kept. `prepare` stores what is to open after the start that follows the sign-in.
 */
export function signInByLink(user: LinkedUser, link: Link, prepare: () => Promise<unknown>): void {
  const name = nameOf(user);
  if (!user.jwt || !name) return;
  askFirst({ title: t('continueAs', name), body: t('continueAsBody') }, async () => {
    if (currentMember()) return;
    await prepare();
    const unseen = { startLoading() {}, stopLoading() {}, errorCallback() {} };
    await memberLoginRedirect({ ...unseen, ...link, method: 'Magic Link' }, user);
  });
}

/**
 * Whoever made the account has chosen its name: "Guest", or one that pushes the answers off the screen. So it takes one
 * short line, beside the end of a phone number that its owner knows. Who has not completed their profile has only that.
 */
function nameOf(user: LinkedUser): string | undefined {
  const chosen = (user.name || user.username || '').replace(/[\s\p{C}]+/gu, ' ').trim();
  const line = chosen.length > LONGEST_NAME ? `${chosen.slice(0, LONGEST_NAME)}…` : chosen;
  const number = phoneOf(user);
  const end = number && leftToRight(`…${number.slice(-SHOWN_DIGITS)}`);
  return [line, end].filter(Boolean).join(' ') || undefined;
}
