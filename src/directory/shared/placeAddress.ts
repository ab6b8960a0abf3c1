import type { DirectoryLocation } from '#/core/records/directory';
import { listed } from '#/core/text/listed';
import { localName } from '#/core/text/localName';
import { matchesTyped } from '#/core/text/matchesTyped';

/** Streets are called alike in many cities, and only some addresses name theirs. */
export function placeAddress({ address, address_1, city }: DirectoryLocation): string {
  const street = (address || address_1 || '').replaceAll('_', '');
  const name = localName(city) || city?.name || '';
  return matchesTyped(street, name) ? street : listed([street, name]);
}
