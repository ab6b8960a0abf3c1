import { AppleAuthenticationScope, signInAsync } from 'expo-apple-authentication';

import type { VendorAccount } from './vendorAccount';

/** Nothing when the user cancelled or the sign-in failed. Apple gives the e-mail and the names only once. */
export async function appleSignIn(): Promise<VendorAccount | null> {
  try {
    const { user, identityToken, email, fullName } = await signInAsync({
      requestedScopes: [AppleAuthenticationScope.EMAIL, AppleAuthenticationScope.FULL_NAME],
    });
    if (!identityToken) return null;
    return {
      id: user,
      token: identityToken,
      email: email ?? '',
      firstName: fullName?.givenName ?? '',
      lastName: fullName?.familyName ?? '',
    };
  } catch {
    return null;
  }
}
