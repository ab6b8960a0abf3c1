/*
 * Signs a user in through Facebook, Google or Apple. Each login reports and shows that it has
 * begun, waits for the vendor through answerOf, and hands the account to memberLogin in the one
 * shape that withAccount builds. A null account ends it quietly, since answerOf has already told
 * the user of a failure. Apple's path also reads and writes the stored names.
 */
import type { LoginContext, SocialMethod } from '#/account/types';
import { deployment } from '#/core/settings/deployment';
import { pregnancyValue } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { storedValue } from '#/core/utils/storedValue';
import { appleSignIn } from '#/platform/signIn/appleSignIn';
import { facebookSignIn } from '#/platform/signIn/facebookSignIn';
import { googleSignIn } from '#/platform/signIn/googleSignIn';
import type { VendorAccount } from '#/platform/signIn/vendorAccount';
import { keyValue } from '#/platform/storage/keyValue';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { trackLogin } from './loginEvents';
import { memberLogin } from './memberLogin';

type CallerContext = Pick<LoginContext, 'startLoading' | 'stopLoading' | 'navigation'>;

/** A user whom Facebook keeps sending back without a token is not asked for ever. */
const FACEBOOK_TRIES = 3;

export async function facebookLogin(context: CallerContext): Promise<void> {
  // Each turn is a whole attempt, with its own event and its own start and stop of the loading
  // state.
  for (let tries = 0; tries < FACEBOOK_TRIES; tries++) {
    present('facebook', context);
    const account = await answerOf(facebookSignIn());
    // Loading is left on here, because the sign-in goes on in memberLogin.
    if (account?.token) return memberLogin(withAccount(context, 'facebook', account));
    context.stopLoading();
    // Null means a closed window or a failure that was already announced. Going round again would
    // reopen a window that the user has just closed.
    if (!account) return;
  }
  // Reached after three accounts in a row without a token, for which no alert has been shown yet.
  sayFailure();
}

export async function gmailLogin(context: CallerContext): Promise<void> {
  present('google', context);
  const { googleIosClientId, pregnancyGoogleIosClientId, googleWebClientId } = deployment;
  const account = await answerOf(
    googleSignIn({
      iosClientId: pregnancyValue(pregnancyGoogleIosClientId, googleIosClientId),
      webClientId: googleWebClientId,
    }),
  );
  // Stops before the account is looked at, so a closed window and a failure are covered too.
  context.stopLoading();
  if (account) await memberLogin(withAccount(context, 'google', account));
}

/** Apple names the user only at the first sign-in, so what it said then is kept. */
export async function appleLogin(context: CallerContext): Promise<void> {
  present('apple', context);
  const known = await namesOfLastTime();
  const fresh = await answerOf(appleSignIn());
  if (!fresh) return context.stopLoading();
  // The later spread wins: { token: 'second', email: '' } with a stored email gives that email and
  // still the token 'second', as the stored part holds no token or id. With nothing stored, the
  // fresh account stays as it is.
  const account = fresh.email ? fresh : { ...fresh, ...known };
  const { email, firstName, lastName } = account;
  if (email) {
    const fullName = { givenName: firstName, familyName: lastName };
    // Written only when there is an email, so an answer without names can't wipe those kept
    // earlier.
    await keyValue.set('appleLogin', JSON.stringify({ email, fullName }));
  }
  await memberLogin(withAccount(context, 'apple', account));
}

/** Who has closed the vendor's window knows why nothing happens. */
const answerOf = (signIn: Promise<VendorAccount | null>): Promise<VendorAccount | null> =>
  signIn.catch(() => {
    // A rejection becomes an alert and then null, so callers need no catch and treat it like a
    // closed window.
    sayFailure();
    return null;
  });

const sayFailure = () => QVAlert.show({ body: t('wrongAlert') });

function present(method: SocialMethod, context: CallerContext): void {
  trackLogin(method, 'Presented', true);
  context.startLoading();
}

/**
 * Renames the vendor's fields to those of the login: token becomes accessToken and id becomes
 * user_id.
 */
function withAccount(context: CallerContext, method: SocialMethod, account: VendorAccount): LoginContext {
  const { token, id, firstName, lastName, email } = account;
  return { ...context, method, accessToken: token, user_id: id, firstName, lastName, email };
}

type AppleAccount = { email: string; fullName?: { givenName?: string; familyName?: string } };

async function namesOfLastTime(): Promise<Partial<VendorAccount>> {
  const { email, fullName } = (await storedValue<AppleAccount>('appleLogin')) ?? {};
  // An empty object, unlike one with empty strings, overwrites nothing when it is spread over the
  // fresh account.
  if (!email) return {};
  return { email, firstName: fullName?.givenName ?? '', lastName: fullName?.familyName ?? '' };
}
