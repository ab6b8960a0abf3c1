import type { GoogleClients } from './googleSignIn';
import type { VendorAccount } from './vendorAccount';
import { vendorLink } from './vendorLink.web';

export type { GoogleClients } from './googleSignIn';

export const googleSignIn = (_clients: GoogleClients): Promise<VendorAccount | null> =>
  vendorLink.get('sign-in/google');

export const hasGoogleServices = async (): Promise<boolean> => true;
