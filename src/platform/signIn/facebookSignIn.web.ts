import { vendorLink } from '#/platform/vendors/vendorLink.web';
import type { VendorAccount } from './vendorAccount';

export const facebookSignIn = (): Promise<VendorAccount | null> => vendorLink.get('sign-in/facebook');

/** A browser keeps no session of it. */
export function facebookSignOut(): void {}
