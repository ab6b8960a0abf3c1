import { vendorLink } from '#/platform/vendors/vendorLink.web';
import type { GoogleClients } from './googleSignIn';
import type { VendorAccount } from './vendorAccount';

export type { GoogleClients } from './googleSignIn';

export const googleSignIn = (_clients: GoogleClients): Promise<VendorAccount | null> =>
  vendorLink.get('sign-in/google');

export const hasGoogleServices = async (): Promise<boolean> => true;
