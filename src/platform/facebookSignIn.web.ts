import type { VendorAccount } from './vendorAccount';
import { vendorLink } from './vendorLink.web';

export const facebookSignIn = (): Promise<VendorAccount | null> => vendorLink.get('sign-in/facebook');
