import type { VendorAccount } from './vendorAccount';
import { vendorLink } from './vendorLink.web';

export const appleSignIn = (): Promise<VendorAccount | null> => vendorLink.get('sign-in/apple');
