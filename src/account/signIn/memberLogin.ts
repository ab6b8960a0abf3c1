import type { LoginContext, LoginPayload } from '#/account/types';
import { loginMember } from '#/core/endpoints';
import type { LoginAnswer, LoginUser } from '#/core/records/signIn';
import { getErrorMsg, isRefusal } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { saveJWT } from '#/core/session/tokens';
import { t } from '#/core/text/translate';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { trackLogin } from './loginEvents';
import { memberLoginRedirect, phoneOf } from './memberLoginRedirect';
import { type SignInAttempt, signInAttempt } from './signInAttempt';

const DOCTOR = 2;

/** Signs in by password or by a vendor's token, and opens the screen that follows. */
export async function memberLogin(context: LoginContext): Promise<void> {
  const payload: LoginPayload = {
    login_method: context.method,
    ...(context.credentials ?? { access_token: context.accessToken }),
  };
  const attempt = signInAttempt();
  context.startLoading();
  try {
    const answer = await loginMember(payload);
    if (!attempt.isLeft()) await act(context, payload, answer, attempt);
  } catch {
    context.stopLoading();
  }
}

async function act(
  context: LoginContext,
  payload: LoginPayload,
  answer: ApiResponse<LoginAnswer>,
  attempt: SignInAttempt,
) {
  const { code, data } = answer;
  if (code !== 200) {
    if (!context.credentials && isRefusal(code)) return register(context);
    return refuse(context, getErrorMsg(answer));
  }
  if (data?.member?.type_id === DOCTOR) return refuse(context, t('notForDoctorLogin'));
  if (!data?.user?.jwt) return refuse(context, t('errorOccurred'));
  if (phoneOf(data.user)) return memberLoginRedirect(context, data.user, payload, attempt);
  return addPhone(context, data.user);
}

function refuse(context: LoginContext, text: string): void {
  context.stopLoading();
  trackLogin(context.method, 'Login Finished', false);
  if (context.errorCallback) context.errorCallback(text);
  else QVAlert.show({ body: text });
}

/** The vendor's user has no account yet. */
function register({ navigation, stopLoading, ...context }: LoginContext): void {
  stopLoading();
  const { accessToken, method, firstName, lastName, email, user_id: userId } = context;
  navigation.navigate('QVAccountSureVC', {
    ...{ accessToken, method, firstName, lastName, email, userId },
    isMerging: false,
  });
}

/** An account signs in with its phone from now on. */
async function addPhone({ navigation, stopLoading }: LoginContext, { id, jwt }: LoginUser): Promise<void> {
  await saveJWT(jwt);
  navigation.navigate('QVAccountSureVC', {
    registeredUserToken: true,
    registeredUserId: id,
    accessToken: jwt?.accessToken,
    isMerging: true,
  });
  stopLoading();
}
