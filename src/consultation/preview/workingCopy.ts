import { type Chip, chipsOf, listAnswer } from '#/consultation/pre_questions/historyLists';
import type { HistoryKind } from '#/consultation/pre_questions/missingAnswers';
import type { PhrPerson } from '#/core/records/health';

/** What the preview lets the member correct. */
export type WorkingCopy = Pick<PhrPerson, 'height' | 'weight' | 'smoker'> &
  Record<HistoryKind, Chip[]> & {
    having_pregnancy?: string | null;
    /** The first day of the last period. */
    lastPeriod?: string;
  };

export function workingCopyOf(person: PhrPerson): WorkingCopy {
  const { height, weight, smoker, having_pregnancy, phrPregnancy } = person;
  return {
    height,
    weight,
    smoker,
    having_pregnancy,
    lastPeriod: phrPregnancy?.date_of_last_period_first_day,
    drug: chipsOf(person, 'drug'),
    disease: chipsOf(person, 'disease'),
    allergy: chipsOf(person, 'allergy'),
  };
}

/** The copy as it is saved. The date of a pregnancy has been recorded by its editor. */
export function savedFields(copy: WorkingCopy) {
  const { height, weight, smoker, having_pregnancy } = copy;
  const list = (kind: HistoryKind) =>
    listAnswer(
      kind,
      copy[kind].map(({ id }) => id),
    );
  return {
    height,
    weight,
    smoker,
    having_pregnancy,
    ...list('drug'),
    ...list('disease'),
    ...list('allergy'),
  };
}
