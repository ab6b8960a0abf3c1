import { logoutMember } from '#/core/endpoints';
import { pending } from '#/core/pending';
import { getToken } from '#/core/session/secureStore';
import { logoutAction } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { deviceUniqueId } from '#/core/settings/edition';
import type { AppDispatch } from '#/core/store/store';
import { upward } from '#/core/upward';
import { keyValue } from '#/platform/storage/keyValue';

/** Signs the member out, here and at the server, which then sends this phone no more of their messages. */
export async function signOut(dispatch: AppDispatch): Promise<void> {
  pending('signOut');
  const [registration_id, token] = await Promise.all([upward.getFCMToken(), getToken()]);
  // The request is still under way when the stored token goes.
  Constants.oneTimeToken = token;
  logoutMember({ registration_id, device_udid: deviceUniqueId() });
  keyValue.remove('bioAuthSettings');
  Constants.BIO_AUTH_ACTIVE = false;
  Constants.postLoginAction = null;
  logoutAction(dispatch);
}
