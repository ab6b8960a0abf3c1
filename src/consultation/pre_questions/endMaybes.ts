import { wholeFamily } from '#/core/session/family';
import { changePerson, readPerson } from '#/phr/shared/changePerson';
import { isMaybe, saidMaybe } from '#/pregnancy/shared/isPregnant';

/**
 * Takes a "maybe" back out of the record, where the whole family would take it for a "yes". For the end of a consultation,
 * which has a record of its own of how its patient was.
 */
export async function endMaybes(): Promise<void> {
  for (const { phr_id } of wholeFamily().filter((one) => saidMaybe.has(one.phr_id))) {
    const { code, data = {} } = await readPerson(phr_id);
    const response = isMaybe(data) ? await changePerson(phr_id, { having_pregnancy: null }) : { code };
    if (response.code === 200) saidMaybe.remove(phr_id);
  }
}
