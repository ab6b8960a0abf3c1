import type { PhrPerson } from '#/core/records/health';
import type { PersonChange } from '#/phr/shared/changePerson';
import { recordId, rowsOf } from '#/phr/shared/recordLists';
import type { HistoryKind } from './missingAnswers';

/** A disease, a drug or an allergy by its id in the encyclopaedia. */
export type Chip = { id: number; title: string };

/** Ids come as texts, too. */
export const chipOf = (id: unknown, title: unknown): Chip => ({
  id: Number.parseInt(String(id), 10),
  title: String(title ?? ''),
});

export const chipsOf = (person: PhrPerson, kind: HistoryKind): Chip[] =>
  (rowsOf(person, kind) ?? []).map((row) => ({ id: recordId(row, kind), title: row[`${kind}_name`] ?? '' }));

/** The list as the member has left it, beside what they were shown. */
export const listAnswer = (kind: HistoryKind, recorded: Chip[], chosen: number[]): PersonChange => ({
  lists: { [kind]: { shown: recorded.map(({ id }) => id), chosen } },
});
