/** Finds the start of an empty row in JSON text, so that the usual reply is not searched at all. */
export const MAY_HAVE_EMPTY_ROWS = /[[,]\s*(null|\{\s*\})/;

const isEmpty = (row: unknown) =>
  row === null || (typeof row === 'object' && !Array.isArray(row) && Object.keys(row).length === 0);

/**
 * Takes the empty rows out of every list of records in a parsed reply, however deep, and counts them. In a
 * list of numbers or texts a gap may mean something, so it stays.
 */
export function dropEmptyRows(value: unknown): number {
  if (typeof value !== 'object' || value === null) return 0;
  let dropped = 0;
  if (Array.isArray(value) && value.every((row) => typeof row === 'object')) {
    for (let place = value.length - 1; place >= 0; place--) {
      if (isEmpty(value[place])) dropped += value.splice(place, 1).length;
    }
  }
  for (const inner of Object.values(value)) dropped += dropEmptyRows(inner);
  return dropped;
}

/** Takes out of a list that is known to be one of records whatever else stands in it, and counts that. */
export function dropNonRecords(rows: unknown[]): number {
  const records = rows.filter((row) => typeof row === 'object' && !Array.isArray(row) && !isEmpty(row));
  return rows.splice(0, rows.length, ...records).length - records.length;
}
