import { vendorLink } from '#/platform/vendors/vendorLink.web';
import type { VendorAccount } from './vendorAccount';

export const appleSignIn = (): Promise<VendorAccount | null> => vendorLink.get('sign-in/apple');
