import type { CategoryQuestion, EntryAnswer, PhrEntry } from '#/core/records/programmes';

/** All that a form says to one question. Several values stay a list, as they must be sent again. */
export type GroupedAnswer = {
  tw_patient_category_question_id: number;
  answer: EntryAnswer['answers'];
  twPatientCategoryQuestion?: CategoryQuestion | null;
};

/** In the order in which the questions first appear. */
export function groupAnswers({ phrEntryAnswers }: PhrEntry): GroupedAnswer[] {
  const groups = new Map<number, GroupedAnswer>();
  for (const row of phrEntryAnswers ?? []) {
    const first = groups.get(row.tw_patient_category_question_id);
    const values = [first?.answer, row.answer].flat().flatMap((value) => value || []);
    const answer = values.length > 1 ? values : (values[0] ?? '');
    groups.set(row.tw_patient_category_question_id, { ...(first ?? row), answer });
  }
  return [...groups.values()];
}
