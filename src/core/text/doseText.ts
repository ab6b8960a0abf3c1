import { inOwnDirection } from './asWritten';

/**
 * How much is taken, how often, and what else there is to know, each apart from the next: "2 each time · Weekly". Run
 * together, a quantity and a frequency are read as "twice weekly".
 */
export function doseText(...parts: (string | false | null | undefined)[]): string {
  const said = parts.filter(Boolean);
  const text = said.join(' · ');
  return said.length > 1 ? inOwnDirection(text) : text;
}
