import {
  AccessToken,
  GraphRequest,
  type GraphRequestCallback,
  GraphRequestManager,
  LoginManager,
} from 'react-native-fbsdk-next';

import type { VendorAccount } from './vendorAccount';

type Profile = { id?: string; email?: string; first_name?: string; last_name?: string };

const PROFILE_FIELDS = 'id,name,email,first_name,last_name,gender,birthday';

/** Nothing when the user cancelled or the sign-in failed; an account without a token when there was none yet. */
export async function facebookSignIn(): Promise<VendorAccount | null> {
  try {
    LoginManager.logOut();
    const { isCancelled } = await LoginManager.logInWithPermissions(['email']);
    if (isCancelled) return null;
    const token = (await AccessToken.getCurrentAccessToken())?.accessToken ?? '';
    const { id = '', email = '', first_name = '', last_name = '' } = token ? await readProfile(token) : {};
    return { id, token, email, firstName: first_name, lastName: last_name };
  } catch {
    return null;
  }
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
