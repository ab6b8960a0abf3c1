import type { PhrId, PhrPerson } from '#/core/records/health';
import { changedFields } from '#/phr/shared/changedFields';
import type { PersonChange } from '#/phr/shared/changePerson';
import type { ListAnswers, RecordList } from '#/phr/shared/recordLists';
import { pregnancyOf } from '#/pregnancy/shared/isPregnant';

/** What the preview lets the member correct. */
export type WorkingCopy = Pick<PhrPerson, 'height' | 'weight' | 'smoker'> & {
  isPregnant?: boolean;
  /** The first day of the last period. */
  lastPeriod?: string;
  /** What is to be added to the lists, and which of them have been emptied. */
  lists: ListAnswers;
  /** What is to be deleted from them. */
  removed: { list: RecordList; id: PhrId }[];
};

export function workingCopyOf(person: PhrPerson): WorkingCopy {
  const { height, weight, smoker, having_pregnancy } = person;
  const lastPeriod = pregnancyOf(person)?.date_of_last_period_first_day;
  // As it was answered just before, though the record may still count on a pregnancy.
  const isPregnant = having_pregnancy ? having_pregnancy === 'yes' : undefined;
  return { height, weight, smoker, isPregnant, lastPeriod, lists: {}, removed: [] };
}

/** What the member has corrected since the `start`. The date of a pregnancy has been recorded by its editor. */
export function correctionsOf(start: WorkingCopy, copy: WorkingCopy): PersonChange {
  const { height, weight, smoker, lists } = copy;
  return {
    ...changedFields(start, { height, weight, smoker }),
    ...(copy.isPregnant !== start.isPregnant && { having_pregnancy: copy.isPregnant ? 'yes' : 'no' }),
    lists,
  };
}
