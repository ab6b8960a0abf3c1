import type { LoginContext, LoginPayload } from '#/account/types';
import { QVBridge } from '#/bridge/QVBridge';
import { cleverTapLogin } from '#/core/analytics';
import { getMemberInfo } from '#/core/endpoints';
import type { Member } from '#/core/records/member';
import type { LoginUser } from '#/core/records/signIn';
import { incompleteAnswer } from '#/core/service/incompleteAnswer';
import { loginAction } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { stateSaved } from '#/core/store/persistence';
import { restartApp } from '#/platform/language';
import { quietly } from '#/platform/quietly';
import { keyValue } from '#/platform/storage/keyValue';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { finishSignIn } from './finishSignIn';
import { trackLogin } from './loginEvents';
import { loginProfile } from './loginProfile';
import { signInAttempt } from './signInAttempt';

/** The home screen first takes the new member in. */
const CLOSE_DELAY = 1000;
const RESTART_DELAY = 500;
const RESTART_DELAY_UNREAD = 1000;

const MEMBER_FIELDS = 'canAccessService,country,city,subscription.subscriptionPlan.paymentType,myPhr';

/** Completes a sign-in that the service has accepted: stores the tokens, reads the member and signs them in. */
export async function memberLoginRedirect(
  context: LoginContext,
  user: LoginUser,
  payload: LoginPayload = {},
  attempt = signInAttempt({ needsScreen: false }),
): Promise<void> {
  trackLogin(context.method, 'Login Finished', true);
  if (!user.jwt) return context.stopLoading();

  await attempt.keep(user.jwt);
  Constants.oneTimeToken = user.jwt.accessToken;
  const { data: member } = await getMemberInfo({ expand: MEMBER_FIELDS });
  if (attempt.isLeft()) return attempt.drop();

  if (member?.member_id ?? member?.id) return enterAs(context, user, member);
  if (context.autoLoginRedirect) return finishSignIn(context.navigation, memberOfAnswer(user));

  context.stopLoading();
  const isComplete = (user.date_of_birth && user.gender) || context.method === 'apple';
  if (!isComplete) {
    const { id: userId, phr_id: phrId } = user;
    if (userId) context.navigation.navigate('QVCompleteProfile', { userId, msisdn: phoneOf(user), phrId });
    else showAllResponseMessage(incompleteAnswer());
  } else if (phoneOf(user)) {
    recordSession(context, context.email || payload.email);
    finishSignIn(context.navigation, memberOfAnswer(user));
    if (context.method === 'Magic Link') restart(RESTART_DELAY_UNREAD);
  }
}

async function enterAs(
  context: LoginContext,
  user: LoginUser,
  read: Member & { id?: number },
): Promise<void> {
  const member: Member = {
    ...read,
    userId: read.member_id ?? read.id,
    username: read.name || read.username,
    msisdn: read.phone,
  };
  quietly(() => cleverTapLogin(loginProfile(member)));
  await keyValue.set(
    'memberMobile',
    JSON.stringify({ phone_verified: user.phone_verified, phone: user.phone }),
  );
  recordSession(context, member.email);
  const isMagicLink = context.method === 'Magic Link';
  if (!isMagicLink) finishSignIn(context.navigation, member, CLOSE_DELAY);
  // The restart closes the sign-in too, and what waited for the member has to begin before it.
  else if (Constants.store) loginAction(Constants.store.dispatch, member);
  await keyValue.set('autoLoginFromRedirect', 'Done');
  if (isMagicLink) restart(RESTART_DELAY);
}

/** The sign-in's own answer in place of a member that could not be read. */
const memberOfAnswer = (user: LoginUser): Member => ({
  userId: user.id,
  username: user.username,
  msisdn: phoneOf(user),
});

export function phoneOf({ phone }: LoginUser): string {
  return (typeof phone === 'string' ? phone : phone?.msisdn) ?? '';
}

function recordSession({ method }: LoginContext, email: string | undefined): void {
  if (email) quietly(() => QVBridge.startSmartLook?.({ method, email }));
}

/** A restart before the state is stored would forget the member again. */
function restart(delay: number): void {
  setTimeout(() => stateSaved().then(restartApp), delay);
}
