import type { PhrPerson, PhrRecord } from '#/core/records/health';
import type { HistoryKind } from './missingAnswers';

/** A disease, a drug or an allergy by its id in the encyclopaedia. */
export type Chip = { id: number; title: string };

/** Where a person's record has each list, and under which name a save takes it. */
const fields = {
  disease: { list: 'phrDiseases', id: 'term_id', title: 'disease_name', saved: 'disease_ids' },
  drug: { list: 'phrDrugs', id: 'drug_id', title: 'drug_name', saved: 'drug_commercial_ids' },
  allergy: { list: 'phrAllergies', id: 'term_id', title: 'allergy_name', saved: 'allergy_ids' },
} as const;

/** Ids come as texts, too. */
export const chipOf = (id: unknown, title: unknown): Chip => ({
  id: Number.parseInt(String(id), 10),
  title: String(title ?? ''),
});

export function chipsOf(person: PhrPerson, kind: HistoryKind): Chip[] {
  const { list, id, title } = fields[kind];
  const records: PhrRecord[] = person[list] ?? [];
  return records.map((record) => chipOf(record[id], record[title]));
}

/** Replaces the person's whole list of that kind. */
export function listAnswer(kind: HistoryKind, ids: number[]) {
  return { [fields[kind].saved]: ids, [`having_${kind}`]: ids.length > 0 ? 'yes' : 'no' };
}
