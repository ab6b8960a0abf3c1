import type { PhrPerson, PhrRecord } from '#/core/records/health';
import { t } from '#/core/text/translate';

/** The lists of a health record, by the stem of the answer whether there is anything in them. */
export const recordLists = {
  disease: { rows: 'phrDiseases', id: 'term_id', sent: 'disease_ids' },
  drug: { rows: 'phrDrugs', id: 'drug_id', sent: 'drug_commercial_ids' },
  allergy: { rows: 'phrAllergies', id: 'term_id', sent: 'allergy_ids' },
  surgery: { rows: 'phrSurgeries' },
  lab: { rows: 'phrLabs' },
  family_history_disease: { rows: 'phrFamilyHistories' },
} as const;

export type RecordList = keyof typeof recordLists;
/** The lists that a person's update can carry. */
export type SentList = 'disease' | 'drug' | 'allergy';

/** What a list held as the member was shown it, and what it holds now that they have answered. */
type Choice = { shown: number[]; chosen: number[] };

/** Whether there is anything in a list, or what is. */
export type ListAnswers = { [List in SentList]?: 'none' | 'some' | Choice } & {
  [List in Exclude<RecordList, SentList>]?: 'none' | 'some';
};

const UNREADABLE = 604;
/** The record holds what the member was not shown. */
export const OUTDATED = 409;

/** Ids come as texts, too. A record that was typed has none. */
export const recordId = (row: PhrRecord, list: SentList): number =>
  Number.parseInt(String(row[recordLists[list].id]), 10);

export function rowsOf(person: PhrPerson, list: RecordList): PhrRecord[] | undefined {
  const rows = person[recordLists[list].rows];
  // A lab test stays when its last result is deleted.
  return list === 'lab' ? rows?.filter(({ phrLabResults }) => phrLabResults?.length) : rows;
}

/** The answers as they are sent, or why they can't be: a "no" never covers a row that the member was not shown. */
export function answerFields(
  person: PhrPerson,
  answers: ListAnswers,
): { fields: object } | { refusal: { code: number; message?: string } } {
  const fields: Record<string, unknown> = {};
  for (const [list, answer] of Object.entries(answers) as [SentList, ListAnswers[SentList]][]) {
    const rows = rowsOf(person, list);
    if (!answer || !rows) return { refusal: { code: UNREADABLE } };
    const { shown, chosen } = typeof answer === 'string' ? { shown: [], chosen: [] } : answer;
    const isNo = answer === 'none' || (answer !== 'some' && chosen.length === 0);
    const unseen = rows.filter((row) => !shown.includes(recordId(row, list)));
    if (isNo && unseen.length > 0) {
      const names = unseen.map((row) => row[`${list}_name`]).join(', ');
      return { refusal: { code: OUTDATED, message: t('phrListHolds', names) } };
    }
    fields[`having_${list}`] = isNo ? 'no' : 'yes';
    const recorded = typeof answer === 'string' ? [] : rows.map((row) => recordId(row, list));
    const added = chosen.filter((id) => !shown.includes(id) && !recorded.includes(id));
    const kept = recorded.filter((id) => chosen.includes(id) || !shown.includes(id));
    if (added.length > 0 || kept.length < recorded.length) {
      fields[recordLists[list].sent] = [...new Set([...kept, ...added].filter(Boolean))];
    }
  }
  return { fields };
}
