import { GoogleSignin, isErrorWithCode, statusCodes } from '@react-native-google-signin/google-signin';

import type { VendorAccount } from './vendorAccount';

export type GoogleClients = { iosClientId: string; webClientId: string };

/** Nothing when the user cancelled. */
export async function googleSignIn(clients: GoogleClients): Promise<VendorAccount | null> {
  await GoogleSignin.hasPlayServices({ showPlayServicesUpdateDialog: true });
  GoogleSignin.configure({ ...clients, offlineAccess: true });
  // Or the account of the last time would be taken without asking.
  await GoogleSignin.signOut();
  const { data } = await GoogleSignin.signIn();
  if (!data) return null;
  if (!data.idToken) throw new Error('Google has given no token');
  const { id, email, givenName, familyName } = data.user;
  return { id, token: data.idToken, email, firstName: givenName ?? '', lastName: familyName ?? '' };
}

/** False only when the phone says so: the question also fails in an app that a message woke without a screen. */
export async function hasGoogleServices(): Promise<boolean> {
  try {
    return await GoogleSignin.hasPlayServices({ showPlayServicesUpdateDialog: false });
  } catch (error) {
    return !(isErrorWithCode(error) && error.code === statusCodes.PLAY_SERVICES_NOT_AVAILABLE);
  }
}
