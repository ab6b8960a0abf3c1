/*
 * Reads the specialties of the app's country and sorts them for display. The same request also
 * serves to find the one specialty that suits a child's pages.
 */
import { countryInfo } from '#/core/countries/countries';
import { getSpecialities } from '#/core/endpoints';
import type { Specialty } from '#/core/records/directory';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { keyValue } from '#/platform/storage/keyValue';
import type { ChosenSpecialty } from './doctorFilter';

const PAEDIATRICS = 20;
const FIRST_FOR_MOTHERS = ['24', '87', '20', '19', '43'];

export const readSpecialties = () =>
  getSpecialities({ country_id: countryInfo(Constants.COUNTRY_CODE)?.country_id ?? '' });

/** By name. The pregnancy edition puts those first that a mother looks for. */
export function inOrder(specialties: Specialty[]): Specialty[] {
  const leads = ({ specialty_id }: Specialty) =>
    Number(isPregnancyApp() && FIRST_FOR_MOTHERS.includes(String(specialty_id)));
  // A leader counts 1 and the others 0, so with `a` 0 and `b` 1 the difference is 1 and `b` comes
  // first. Equal ranks go by name, whatever their order in `FIRST_FOR_MOTHERS`.
  return [...specialties].sort(
    (a, b) => leads(b) - leads(a) || Number(a.name > b.name) - Number(a.name < b.name),
  );
}

/** Paediatrics, while the pregnancy edition shows a child's pages. */
export async function specialtyForChild(): Promise<ChosenSpecialty | undefined> {
  // The storage is read only in the pregnancy edition. A stored text 'null' counts as no child.
  const child = isPregnancyApp() && (await keyValue.get('childSelected'));
  if (!child || child === 'null') return undefined;
  const { code, data } = await readSpecialties();
  const found = code === 200 && data?.find(({ specialty_id }) => Number(specialty_id) === PAEDIATRICS);
  return found ? { specialtyId: PAEDIATRICS, specialtyName: found.name } : undefined;
}
