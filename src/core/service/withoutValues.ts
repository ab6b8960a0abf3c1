import { MASK } from './masking';

/** A shorter value says nothing of a person, and is part of every other word. */
const SHORTEST_VALUE = 3;

type Leaf = [name: string, value: unknown];

/** The rows of a list stand under the list's own name. */
function leavesOf(value: unknown, name = ''): Leaf[] {
  if (typeof value !== 'object' || value === null) return [[name, value]];
  if (Array.isArray(value)) return value.flatMap((row) => leavesOf(row, name));
  return Object.entries(value).flatMap(([key, member]) => leavesOf(member, name ? `${name}.${key}` : key));
}

/** The names of a record's fields at every depth, as in "filter.status". */
export function fieldNames(record: unknown): string[] {
  return [...new Set(leavesOf(record).map(([name]) => name))].filter(Boolean);
}

/** A server's message may quote what it was sent, as it stood or in a form of its own. */
export function withoutValuesOf(payload: unknown, message: string): string {
  const values = leavesOf(payload)
    .map(([, value]) => String(value ?? '').trim())
    .filter((value) => value.length >= SHORTEST_VALUE)
    .sort((one, other) => other.length - one.length);
  return values
    .reduce((text, value) => text.replaceAll(value, MASK), message)
    .replace(/"[^"]*"|«[^»]*»|\d{5,}/g, MASK);
}
