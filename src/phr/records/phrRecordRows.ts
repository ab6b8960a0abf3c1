import type { PhrId, PhrPerson, PhrRecord } from '#/core/records/health';
import type { PhrRecordKind } from '#/phr/types';

/** A person's records of one kind as the list shows them: the newest first, and each lab result by itself. */
export function phrRecordRows(
  person: PhrPerson,
  { api_key, api_key2, api_key_v2 }: PhrRecordKind,
): PhrRecord[] {
  const records = [...(person[api_key_v2] ?? [])].reverse();
  const rows = api_key === 'labs' ? records.flatMap(splitByResult) : records;
  return rows.map((record) => ({
    ...record,
    name: record[`${api_key2}_name`],
    description: record.note ?? '',
  }));
}

function splitByResult(record: PhrRecord): PhrRecord[] {
  return (record.phrLabResults ?? []).map((result) => ({ ...record, phrLabResults: [result] }));
}

/** The id by which a row is deleted. */
export function phrRowId(row: PhrRecord, { itemIdKey }: PhrRecordKind): PhrId | undefined {
  const holder: PhrRecord = row.phrLabResults?.[0] ?? row;
  return holder[itemIdKey];
}

/** Whether nobody has said yet if the person has any records of this kind. A record says it too. */
export function isUnanswered(person: PhrPerson, kind: PhrRecordKind): boolean {
  const { key, api_key2 } = kind;
  if (phrRecordRows(person, kind).length > 0) return false;
  return (person[`having_${api_key2}`] ?? person[`having_${key}`] ?? null) === null;
}
