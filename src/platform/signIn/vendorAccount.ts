/** Who signed in through a vendor. Texts that the vendor did not give are empty. */
export type VendorAccount = {
  id: string;
  /** Proves the sign-in to the service. */
  token: string;
  email: string;
  firstName: string;
  lastName: string;
};
