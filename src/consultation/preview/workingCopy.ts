import { type Chip, chipsOf } from '#/consultation/pre_questions/historyLists';
import { type HistoryKind, historyKinds } from '#/consultation/pre_questions/missingAnswers';
import type { PhrPerson } from '#/core/records/health';
import { runningPregnancy } from '#/core/records/pregnancy';
import { changedFields } from '#/phr/shared/changedFields';
import type { PersonChange } from '#/phr/shared/changePerson';

/** What the preview lets the member correct. */
export type WorkingCopy = Pick<PhrPerson, 'height' | 'weight' | 'smoker'> &
  Record<HistoryKind, Chip[]> & {
    having_pregnancy?: string | null;
    /** The first day of the last period. */
    lastPeriod?: string;
  };

export function workingCopyOf(person: PhrPerson): WorkingCopy {
  const { height, weight, smoker, having_pregnancy } = person;
  return {
    height,
    weight,
    smoker,
    having_pregnancy,
    lastPeriod: runningPregnancy(person)?.date_of_last_period_first_day,
    drug: chipsOf(person, 'drug'),
    disease: chipsOf(person, 'disease'),
    allergy: chipsOf(person, 'allergy'),
  };
}

/** What the member has corrected. The date of a pregnancy has been recorded by its editor. */
export function correctionsOf(person: PhrPerson, copy: WorkingCopy): PersonChange {
  const { height, weight, smoker, having_pregnancy } = copy;
  const start = workingCopyOf(person);
  const idsOf = (chips: Chip[]) => chips.map(({ id }) => id);
  const changed = historyKinds.filter((kind) => String(idsOf(copy[kind])) !== String(idsOf(start[kind])));
  const answers = changed.map((kind) => [kind, { shown: idsOf(start[kind]), chosen: idsOf(copy[kind]) }]);
  return {
    ...changedFields(start, { height, weight, smoker, having_pregnancy }),
    lists: Object.fromEntries(answers),
  };
}
