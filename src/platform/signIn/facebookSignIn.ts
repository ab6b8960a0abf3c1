import { jwtDecode } from 'jwt-decode';
import { Platform } from 'react-native';
import {
  AccessToken,
  AuthenticationToken,
  GraphRequest,
  type GraphRequestCallback,
  GraphRequestManager,
  LoginManager,
} from 'react-native-fbsdk-next';

import { trackingPermission } from '#/platform/vendors/trackingPermission';
import type { VendorAccount } from './vendorAccount';

type Profile = { id?: string; email?: string; first_name?: string; last_name?: string };
type Claims = { sub?: string; email?: string; given_name?: string; family_name?: string };

const PROFILE_FIELDS = 'id,name,email,first_name,last_name,gender,birthday';

/** Nothing when the user cancelled; an account without a token when there was none yet. */
export async function facebookSignIn(): Promise<VendorAccount | null> {
  LoginManager.logOut();
  return (await refusesTracking()) ? limitedLogin() : fullLogin();
}

export function facebookSignOut(): void {
  LoginManager.logOut();
}

async function refusesTracking(): Promise<boolean> {
  return Platform.OS === 'ios' && ['denied', 'not-determined'].includes(await trackingPermission.status());
}

async function fullLogin(): Promise<VendorAccount | null> {
  const { isCancelled } = await LoginManager.logInWithPermissions(['email']);
  if (isCancelled) return null;
  const token = (await AccessToken.getCurrentAccessToken())?.accessToken ?? '';
  const { id = '', email = '', first_name = '', last_name = '' } = token ? await readProfile(token) : {};
  return { id, token, email, firstName: first_name, lastName: last_name };
}

/** Without tracking Facebook gives no access token that works, only a signed one that names the user itself. */
async function limitedLogin(): Promise<VendorAccount | null> {
  const { isCancelled } = await LoginManager.logInWithPermissions(['public_profile', 'email'], 'limited');
  if (isCancelled) return null;
  const token = (await AuthenticationToken.getAuthenticationTokenIOS())?.authenticationToken ?? '';
  const { sub = '', email = '', given_name = '', family_name = '' } = token ? jwtDecode<Claims>(token) : {};
  return { id: sub, token, email, firstName: given_name, lastName: family_name };
}

function readProfile(accessToken: string): Promise<Profile> {
  return new Promise((resolve, reject) => {
    const answer: GraphRequestCallback = (error, result) =>
      error ? reject(error) : resolve(result as Profile);
    const parameters = { fields: { string: PROFILE_FIELDS } };
    new GraphRequestManager()
      .addRequest(new GraphRequest('/me', { accessToken, parameters }, answer))
      .start();
  });
}
