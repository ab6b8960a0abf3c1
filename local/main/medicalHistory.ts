import { commercialDrug } from '../data/drugs';
import { allergyRecord, diseaseRecord, drugRecord } from '../data/records';
import { term } from '../data/terms';
import { daysSince } from '../dates';
import type { Row } from '../query';
import { refuseFields, text } from '../reply';
import type { Person } from '../types';
import { newId, type World } from '../world';

/** The lists that a form can replace as a whole, by the field that carries their ids. */
const lists = {
  disease_ids: { list: 'phrDiseases', idField: 'term_id', find: term, make: diseaseRecord },
  allergy_ids: { list: 'phrAllergies', idField: 'term_id', find: term, make: allergyRecord },
  drug_commercial_ids: { list: 'phrDrugs', idField: 'drug_id', find: commercialDrug, make: drugRecord },
} as const;

/** The person's lists as a form names them. A record that stays keeps its note. */
export function listsOf(world: World, person: Person, form: Row): Partial<Person> {
  const changed: Partial<Person> = {};
  for (const [field, { list, idField, find, make }] of Object.entries(lists)) {
    const ids = form[field];
    if (!Array.isArray(ids)) continue;
    changed[list] = [...new Set(ids.map(Number))].map((id) => {
      const kept = person[list].find((record) => record[idField] === id);
      if (!kept && !find(id))
        refuseFields({ [field]: text('يرجى الاختيار من القائمة.', 'Choose from the list.') });
      return kept ?? make(newId(world), id);
    });
  }
  return changed;
}

/** Refuses what cannot be true of anybody. */
export function checkPerson({ height, weight, date_of_birth }: Row): void {
  const isBeyond = (value: unknown, most: number) => value && !(Number(value) > 0 && Number(value) <= most);
  if (isBeyond(height, 300)) refuseFields({ height: text('الطول غير صحيح.', 'This height is not valid.') });
  if (isBeyond(weight, 500)) refuseFields({ weight: text('الوزن غير صحيح.', 'This weight is not valid.') });
  // It is tomorrow already for somebody who lives east of the server.
  if (date_of_birth && !(daysSince(String(date_of_birth)) >= -1)) {
    refuseFields({ date_of_birth: text('تاريخ الميلاد غير صحيح.', 'This date of birth is not valid.') });
  }
}
