import { AppleAuthenticationScope, signInAsync } from 'expo-apple-authentication';

import type { VendorAccount } from './vendorAccount';

/** Nothing when the user cancelled. Apple gives the e-mail and the names only once. */
export async function appleSignIn(): Promise<VendorAccount | null> {
  try {
    const { user, identityToken, email, fullName } = await signInAsync({
      requestedScopes: [AppleAuthenticationScope.EMAIL, AppleAuthenticationScope.FULL_NAME],
    });
    if (!identityToken) throw new Error('Apple has given no token');
    return {
      id: user,
      token: identityToken,
      email: email ?? '',
      firstName: fullName?.givenName ?? '',
      lastName: fullName?.familyName ?? '',
    };
  } catch (error) {
    if (error instanceof Error && 'code' in error && error.code === 'ERR_REQUEST_CANCELED') return null;
    throw error;
  }
}
