import {
  addPhrAllergies,
  addPhrDisease,
  addPhrDrugs,
  addPhrFamilyHistory,
  addPhrLabResults,
  addPhrSurgery,
  deletePhrAllergies,
  deletePhrDisease,
  deletePhrDrugs,
  deletePhrFamilyHistory,
  deletePhrLabResults,
  deletePhrSurgery,
} from '#/core/endpoints';
import type { PhrId, PhrPerson, PhrRecord } from '#/core/records/health';
import { isSameName } from '#/core/text/matchesTyped';
import { type TextKey, t } from '#/core/text/translate';
import { isSameId } from '#/core/utils/ids';

/** The lists of a health record, by the stem of the answer whether there is anything in them. */
export const recordLists = {
  disease: {
    rows: 'phrDiseases',
    rowId: 'phr_disease_id',
    ids: ['term_id'],
    search: { type: 'term', term_type_id: 1 },
    add: addPhrDisease,
    remove: deletePhrDisease,
  },
  drug: {
    rows: 'phrDrugs',
    rowId: 'phr_drug_id',
    ids: ['drug_id'],
    search: { type: 'DrugsCommerical' },
    add: addPhrDrugs,
    remove: deletePhrDrugs,
  },
  allergy: {
    rows: 'phrAllergies',
    rowId: 'phr_allergy_id',
    ids: ['term_id'],
    search: { type: 'term', term_type_id: 14 },
    add: addPhrAllergies,
    remove: deletePhrAllergies,
  },
  surgery: {
    rows: 'phrSurgeries',
    rowId: 'phr_surgery_id',
    ids: ['term_id'],
    search: { type: 'term', term_type_id: 13 },
    add: addPhrSurgery,
    remove: deletePhrSurgery,
  },
  lab: {
    rows: 'phrLabs',
    // Of one result: a lab test itself is never deleted.
    rowId: 'qvo_phr_lab_result_id',
    ids: ['term_id', 'qvo_lab_id'],
    search: { type: 'lab' },
    add: addPhrLabResults,
    remove: deletePhrLabResults,
  },
  family_history_disease: {
    rows: 'phrFamilyHistories',
    rowId: 'qvo_phr_family_history_id',
    ids: ['term_id'],
    search: { type: 'term', term_type_id: 1 },
    add: addPhrFamilyHistory,
    remove: deletePhrFamilyHistory,
  },
} as const;

export type RecordList = keyof typeof recordLists;

/** Something to add to a list, or to put in the place of a row. Without an id it is what the member wrote. */
export type NewRecord = {
  id?: number | string;
  title: string;
  note?: string;
  replaces?: PhrRecord;
  /** Whether another entry says the same, and more, as a brand does. */
  isSaidBy?: (row: PhrRecord) => boolean;
};

/** What stands on record already is told by what is new of it. */
export const labelOf = ({ title, note, replaces }: NewRecord): string =>
  replaces ? `${title}\n${note}` : title;

/** Whether there is anything in a list, or what is to be added to it. `unanswered` takes back what was said. */
export type ListAnswers = { [List in RecordList]?: 'none' | 'some' | 'unanswered' | NewRecord[] };

const UNREADABLE = 604;
/** The record holds what the member was not shown. */
export const OUTDATED = 409;

export function rowsOf(person: PhrPerson, list: RecordList): PhrRecord[] | undefined {
  const rows = person[recordLists[list].rows];
  // A lab test stays when its last result is deleted.
  return list === 'lab' ? rows?.filter(({ phrLabResults }) => phrLabResults?.length) : rows;
}

/** The id by which a row is deleted. */
export function rowIdOf(row: PhrRecord, list: RecordList): PhrId | undefined {
  const holder: PhrRecord = row.phrLabResults?.[0] ?? row;
  return holder[recordLists[list].rowId];
}

export const titleOf = (row: PhrRecord, list: RecordList): string =>
  row[`${list}_name`] ?? row.term?.name ?? row.drug?.name ?? '';

/** What a row names, as it would be added again. */
export const namedIn = (row: PhrRecord, list: RecordList): NewRecord => ({
  id: row[list === 'drug' ? 'drug_id' : 'term_id'] ?? undefined,
  title: titleOf(row, list),
});

/** What was written has no id, and is known by its words, with or without a capital or a hamza. */
export const isListed = (
  rows: PhrRecord[] = [],
  list: RecordList,
  { id, title, note, replaces, isSaidBy }: NewRecord,
): boolean =>
  rows.some((row) => {
    const named = namedIn(row, list);
    const isSame = (id && isSameId(id, named.id)) || isSameName(named.title, title) || isSaidBy?.(row);
    return Boolean(isSame) && (!replaces || row.note === note);
  });

/** Somebody has said that there is something in the list, and not what. */
const isUnnamed = (person: PhrPerson, list: RecordList): boolean =>
  person[`having_${list}`] === 'yes' && rowsOf(person, list)?.length === 0;

/** What stands in the place of an empty list. `none` says that there is nothing. */
export function emptyListText(person: PhrPerson, list: RecordList, none: TextKey): TextKey {
  if (person[`having_${list}`] === 'no') return none;
  return isUnnamed(person, list) ? 'listUnnamed' : 'notAnswered';
}

/** Older answers about drugs and lab tests stand under the plural. */
const answerOf = (person: PhrPerson, list: RecordList) =>
  person[`having_${list}`] ?? person[`having_${list}s`];

/** Nobody has said yet what is in the list, nor that there is nothing. A row says it too. */
export function isUnanswered(person: PhrPerson, list: RecordList): boolean {
  if (rowsOf(person, list)?.length) return false;
  return !answerOf(person, list) || isUnnamed(person, list);
}

/** The same for whoever must know the whole list: a row may have been told on another occasion. */
export const isIncomplete = (person: PhrPerson, list: RecordList): boolean =>
  !answerOf(person, list) || isUnanswered(person, list);

/** The answers as they are sent, or why they can't be: a "no" never covers a row. */
export function answerFields(
  person: PhrPerson,
  answers: ListAnswers,
): { fields: object } | { refusal: { code: number; message?: string } } {
  const fields: Record<string, 'yes' | 'no' | null> = {};
  for (const [list, answer] of Object.entries(answers) as [RecordList, ListAnswers[RecordList]][]) {
    const rows = rowsOf(person, list);
    if (!answer || !rows) return { refusal: { code: UNREADABLE } };
    if (answer === 'none' && rows.length > 0) {
      const names = rows.map((row) => titleOf(row, list)).join(', ');
      return { refusal: { code: OUTDATED, message: t('phrListHolds', names) } };
    }
    fields[`having_${list}`] = answer === 'unanswered' ? null : answer === 'none' ? 'no' : 'yes';
  }
  return { fields };
}

/** The record as it is sent: whose it is, what it names, and what else was entered. */
export function recordBody(
  list: RecordList,
  phr_id: unknown,
  { id, title, note }: NewRecord,
  entered: object,
) {
  return {
    phr_id,
    ...(id !== undefined && Object.fromEntries(recordLists[list].ids.map((field) => [field, id]))),
    [`${list}_name`]: title,
    ...(note && { note }),
    ...entered,
  };
}
