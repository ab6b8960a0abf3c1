import type { PhrPerson, PhrRecord } from '#/core/records/health';
import { recordLists, rowIdOf } from '#/phr/shared/recordLists';
import type { PhrRecordKind } from '#/phr/types';

/** A person's records of one kind as the list shows them: the newest first, and each lab result by itself. */
export function phrRecordRows(person: PhrPerson, { api_key2 }: PhrRecordKind): PhrRecord[] {
  const records = [...(person[recordLists[api_key2].rows] ?? [])].reverse();
  const rows = api_key2 === 'lab' ? records.flatMap(splitByResult).sort(byNewestResult) : records;
  return rows.map((record) => ({
    ...record,
    name: record[`${api_key2}_name`],
    description: record.note ?? '',
  }));
}

/** A test that was done before stands where it began, with the latest result at its end. */
const byNewestResult = (one: PhrRecord, other: PhrRecord) =>
  Number(rowIdOf(other, 'lab') ?? 0) - Number(rowIdOf(one, 'lab') ?? 0);

function splitByResult(record: PhrRecord): PhrRecord[] {
  return (record.phrLabResults ?? []).map((result) => ({ ...record, phrLabResults: [result] }));
}
