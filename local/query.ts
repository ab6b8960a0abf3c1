/** A query as the app nests it: `filter[status][in][0]=open` is `{ filter: { status: { in: { 0: 'open' } } } }`. */
export type Query = { [name: string]: string | Query | undefined };

export type Row = Record<string, unknown>;

// Names come from outside, so a group has no prototype that "__proto__" could reach.
const group = (): Query => Object.create(null) as Query;

export function parseQuery(parameters: URLSearchParams): Query {
  const query = group();
  for (const [name, value] of parameters) {
    const steps = name.replaceAll(']', '').split('[');
    const last = steps.pop() ?? '';
    let place = query;
    for (const step of steps) {
      const next = place[step];
      const inner = typeof next === 'object' ? next : group();
      place[step] = inner;
      place = inner;
    }
    place[last] = value;
  }
  return query;
}

export const asText = (value: Query[string]): string => (typeof value === 'string' ? value : '');

/** A single value, or every value of a list. */
const valuesOf = (wanted: Query[string]): string[] =>
  typeof wanted === 'object' ? Object.values(wanted).flatMap(valuesOf) : [wanted ?? ''];

/** `phr.phr_id` reads the field of the nested record, else the row's own field of that name. */
function fieldOf(row: Row, name: string): unknown {
  if (name in row) return row[name];
  const steps = name.split('.');
  const nested = steps.reduce<unknown>((value, step) => (value as Row | undefined)?.[step], row);
  return nested ?? row[steps.at(-1) ?? ''];
}

const holds = (value: unknown, wanted: string): boolean =>
  Array.isArray(value) ? value.some((item) => holds(item, wanted)) : String(value ?? '') === wanted;

const compared = (value: unknown, wanted: string): number =>
  Number.isNaN(Number(wanted)) ? String(value ?? '').localeCompare(wanted) : Number(value) - Number(wanted);

const operators: Record<string, (value: unknown, wanted: Query[string]) => boolean> = {
  eq: (value, wanted) => holds(value, asText(wanted)),
  neq: (value, wanted) => !holds(value, asText(wanted)),
  in: (value, wanted) => valuesOf(wanted).some((one) => holds(value, one)),
  like: (value, wanted) => normalised(value).includes(normalised(wanted)),
  // An empty lower bound is none.
  gte: (value, wanted) => !wanted || compared(value, asText(wanted)) >= 0,
  lte: (value, wanted) => compared(value, asText(wanted)) <= 0,
  gt: (value, wanted) => compared(value, asText(wanted)) > 0,
  lt: (value, wanted) => compared(value, asText(wanted)) < 0,
};

/** Whether a row meets every condition of a `filter`, with its "or" and "and" groups. */
export function meets(row: Row, filter: Query[string]): boolean {
  if (typeof filter !== 'object') return true;
  return Object.entries(filter).every(([name, wanted]) => {
    if (name === 'or') return Object.values(wanted ?? {}).some((part) => meets(row, part));
    if (name === 'and') return Object.values(wanted ?? {}).every((part) => meets(row, part));
    const value = fieldOf(row, name);
    if (typeof wanted !== 'object') return holds(value, wanted ?? '');
    const tests = Object.entries(wanted);
    return tests.every(([operator]) => Object.hasOwn(operators, operator))
      ? tests.every(([operator, operand]) => operators[operator]?.(value, operand))
      : operators.in?.(value, wanted);
  });
}

/** `-date_added` puts the newest first. */
export function sorted<Item extends Row>(rows: Item[], sort: string): Item[] {
  const field = sort.replace(/^-/, '');
  if (!field) return rows;
  const direction = sort.startsWith('-') ? -1 : 1;
  return [...rows].sort((a, b) => direction * compared(fieldOf(a, field), String(fieldOf(b, field) ?? '')));
}

/** Arabic is searched without the vowel marks and letter forms that people leave out when they type. */
export function normalised(value: unknown): string {
  return String(value ?? '')
    .toLowerCase()
    .replace(/[\u064b-\u0652\u0640]/g, '')
    .replace(/[أإآ]/g, 'ا')
    .replace(/ى/g, 'ي')
    .replace(/ة/g, 'ه')
    .trim();
}
