import * as Cellular from 'expo-cellular';

/** The ISO code of the country that the SIM card belongs to; empty without one. */
export async function carrierCountry(): Promise<string> {
  return (await Cellular.getIsoCountryCodeAsync()) ?? '';
}
