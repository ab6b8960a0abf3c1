import type { PhrPerson } from '#/core/records/health';
import { isPregnancyApp } from '#/core/settings/edition';
import { isoDay } from '#/core/time/dates';
import { today } from '#/core/time/days';

const OWN = 5;
const CHILD = 6;
const LAST_AGE = 16;

/** Whom of a member's persons the edition shows: the pregnancy edition the member and the younger children. */
export function shownPersons(persons: PhrPerson[]): PhrPerson[] {
  if (!isPregnancyApp()) return persons;
  const earliestBirth = isoDay(today().subtract(LAST_AGE, 'year'));
  return persons.filter(({ phr_relation_type_id, date_of_birth }) => {
    const relation = Number(phr_relation_type_id);
    return relation === OWN || (relation === CHILD && (date_of_birth ?? '') >= earliestBirth);
  });
}
