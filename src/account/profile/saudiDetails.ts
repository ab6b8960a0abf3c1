import { readMember } from '#/core/session/readMember';
import { type Nationality, nationalityOf } from '#/phr/shared/views/NationalityFields';

/** What the service keeps of members in Saudi Arabia alone. */
export type SaudiDetails = Nationality & { address: string };

/** Null when they could not be read: a form must not offer to replace what it does not know. */
export async function readSaudiDetails(): Promise<SaudiDetails | null> {
  const { code, data } = await readMember('myPhr.phrAddress');
  if (code !== 200) return null;
  const person = data?.myPhr ?? {};
  return { ...nationalityOf(person), address: person.phrAddress?.address ?? '' };
}
