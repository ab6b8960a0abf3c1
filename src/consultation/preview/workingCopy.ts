import type { PhrPerson, PhrRecord } from '#/core/records/health';
import { changedFields } from '#/phr/shared/changedFields';
import type { PersonChange } from '#/phr/shared/changePerson';
import type { NewRecord, RecordList } from '#/phr/shared/recordLists';
import { isMaybe, isPregnant, pregnancyOf } from '#/pregnancy/shared/isPregnant';

/** What the preview lets the member correct. */
export type WorkingCopy = Pick<PhrPerson, 'height' | 'weight' | 'smoker'> & {
  isPregnant?: boolean;
  /** The first day of the last period. */
  lastPeriod?: string;
  /** What is to be added to the lists, and what is to be deleted from them, with the medicine that was told in its place. */
  added: { [List in RecordList]?: NewRecord[] };
  removed: { list: RecordList; row: PhrRecord; told?: NewRecord }[];
};

export function workingCopyOf(person: PhrPerson): WorkingCopy {
  const { height, weight, smoker } = person;
  const lastPeriod = pregnancyOf(person)?.date_of_last_period_first_day;
  const isSaid = isMaybe(person) || isPregnant(person);
  return { height, weight, smoker, isPregnant: isSaid, lastPeriod, added: {}, removed: [] };
}

/** What the member has corrected since the `start`. The date of a pregnancy has been recorded by its editor. */
export function correctionsOf(start: WorkingCopy, copy: WorkingCopy): PersonChange {
  const { height, weight, smoker, added } = copy;
  // An entry that was added and taken back says nothing of its list.
  const lists = Object.fromEntries(Object.entries(added).filter(([, records]) => records.length > 0));
  return {
    ...changedFields(start, { height, weight, smoker }),
    ...(copy.isPregnant !== start.isPregnant && { having_pregnancy: copy.isPregnant ? 'yes' : 'no' }),
    lists,
  };
}
