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
import { t } from '#/core/text/translate';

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

/** Something to add to a list. Without an id it is what the member wrote. */
export type NewRecord = { id?: number | string; title: string };

/** Whether there is anything in a list, or what is to be added to it. */
export type ListAnswers = { [List in RecordList]?: 'none' | 'some' | NewRecord[] };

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

/** What was written has no id, and is known by its words, with or without a capital or a hamza. */
export function isListed(rows: PhrRecord[] = [], list: RecordList, { id, title }: NewRecord): boolean {
  const idField = list === 'drug' ? 'drug_id' : 'term_id';
  return rows.some(
    (row) => (id && String(row[idField]) === String(id)) || isSameName(titleOf(row, list), title),
  );
}

/** Somebody has said that there is something in the list, and not what. */
export const isUnnamed = (person: PhrPerson, list: RecordList): boolean =>
  person[`having_${list}`] === 'yes' && rowsOf(person, list)?.length === 0;

/** Nobody has said yet what is in the list, nor that there is nothing. A row says it too. */
export function isUnanswered(person: PhrPerson, list: RecordList): boolean {
  if (rowsOf(person, list)?.length) return false;
  // Older answers about drugs and lab tests stand under the plural.
  return !(person[`having_${list}`] ?? person[`having_${list}s`]) || isUnnamed(person, list);
}

/** The answers as they are sent, or why they can't be: a "no" never covers a row. */
export function answerFields(
  person: PhrPerson,
  answers: ListAnswers,
): { fields: object } | { refusal: { code: number; message?: string } } {
  const fields: Record<string, 'yes' | 'no'> = {};
  for (const [list, answer] of Object.entries(answers) as [RecordList, ListAnswers[RecordList]][]) {
    const rows = rowsOf(person, list);
    if (!answer || !rows) return { refusal: { code: UNREADABLE } };
    if (answer === 'none' && rows.length > 0) {
      const names = rows.map((row) => titleOf(row, list)).join(', ');
      return { refusal: { code: OUTDATED, message: t('phrListHolds', names) } };
    }
    fields[`having_${list}`] = answer === 'none' ? 'no' : 'yes';
  }
  return { fields };
}

/** The record as it is sent: whose it is, what it names, and what else was entered. */
export function recordBody(list: RecordList, phr_id: unknown, { id, title }: NewRecord, entered: object) {
  return {
    phr_id,
    ...(id !== undefined && Object.fromEntries(recordLists[list].ids.map((field) => [field, id]))),
    [`${list}_name`]: title,
    ...entered,
  };
}
