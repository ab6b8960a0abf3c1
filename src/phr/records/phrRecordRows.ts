import type { PhrId, PhrPerson, PhrRecord } from '#/core/records/health';
import { recordLists, rowIdOf } from '#/phr/shared/recordLists';
import type { PhrRecordKind } from '#/phr/types';
import { readingMeaning } from '#/programmes/shared/readingMeaning';
import { takenAt } from '#/programmes/shared/trackers';

/** A person's records of one kind as the list shows them: the newest first, and each lab result by itself. */
export function phrRecordRows(person: PhrPerson, { api_key2 }: PhrRecordKind): PhrRecord[] {
  const records = [...(person[recordLists[api_key2].rows] ?? [])].reverse();
  const rows = api_key2 === 'lab' ? records.flatMap(splitByResult).sort(byNewestResult) : records;
  return rows.map((record) => ({ ...record, name: record[`${api_key2}_name`] }));
}

/** The rows that stand together: daily readings would bury what a laboratory has found. */
export function rowsByTest(rows: PhrRecord[]): PhrRecord[][] {
  const tests = new Map<unknown, PhrRecord[]>();
  for (const row of rows) {
    const test = row.phrLabResults ? row.name_ar || row.lab?.name || row.name : row;
    tests.set(test, [...(tests.get(test) ?? []), row]);
  }
  return [...tests.values()];
}

/** What a result means, where the server has classed it. Nobody else knows what is normal for a test. */
export const meaningOf = (phrId: PhrId | undefined, { phrLabResults: [result] = [] }: PhrRecord) =>
  result?.readingMessage
    ? readingMeaning({ ...result, result: String(result.result), phr_id: Number(phrId) })
    : undefined;

const dayOfResult = ({ phrLabResults: [result = {}] = [] }: PhrRecord) => takenAt(result).date;

/** By the day of the test: a result on paper can be entered long after it. */
const byNewestResult = (one: PhrRecord, other: PhrRecord) =>
  dayOfResult(other).localeCompare(dayOfResult(one)) ||
  Number(rowIdOf(other, 'lab') ?? 0) - Number(rowIdOf(one, 'lab') ?? 0);

function splitByResult(record: PhrRecord): PhrRecord[] {
  return (record.phrLabResults ?? []).map((result) => ({ ...record, phrLabResults: [result] }));
}
