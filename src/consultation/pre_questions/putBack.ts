import { wholeFamily } from '#/core/session/family';
import { changePerson, readPerson } from '#/phr/shared/changePerson';
import { noteWeight, withheldWeight } from '#/phr/shared/measures';
import { isMaybe, saidMaybe } from '#/pregnancy/shared/isPregnant';

/**
 * Takes out of the record what stood there for a doctor alone: a "maybe", which the whole family would take for a "yes", and
 * the gap in place of an old weight. For the end of a consultation, which has a record of its own of how its patient was.
 */
export async function putBack(): Promise<void> {
  for (const { phr_id } of wholeFamily()) {
    const weight = withheldWeight(phr_id);
    if (!weight && !saidMaybe.has(phr_id)) continue;
    const { code, data = {} } = await readPerson(phr_id);
    const change = {
      ...(isMaybe(data) && { having_pregnancy: null }),
      ...(weight && !Number(data.weight) && { weight: `${weight.weight}` }),
    };
    const isChange = code === 200 && Object.keys(change).length > 0;
    const response = isChange ? await changePerson(phr_id, change) : { code };
    if (response.code !== 200) continue;
    saidMaybe.remove(phr_id);
    // It is as old as before.
    if (weight) noteWeight(phr_id, weight);
  }
}
