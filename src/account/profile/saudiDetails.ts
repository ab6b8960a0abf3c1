import { type Country, countryList } from '#/core/countries/countries';
import { readMember } from '#/core/session/readMember';

/** What the service keeps of members in Saudi Arabia alone. */
export type SaudiDetails = { nationality?: Country; nationalId: string; address: string };

/** Null when they could not be read: a form must not offer to replace what it does not know. */
export async function readSaudiDetails(): Promise<SaudiDetails | null> {
  const { code, data } = await readMember('myPhr.phrAddress');
  if (code !== 200) return null;
  const { phrAddress, national_no, nationality_id } = data?.myPhr ?? {};
  return {
    nationality: countryList.find(({ country_id }) => country_id === Number(nationality_id ?? Number.NaN)),
    nationalId: String(national_no ?? ''),
    address: phrAddress?.address ?? '',
  };
}
