/**
 * How much is taken, how often, and what else there is to know, each apart from the next: "2 each time · Weekly". Run
 * together, a quantity and a frequency are read as "twice weekly".
 */
export const doseText = (...parts: (string | false | null | undefined)[]): string =>
  parts.filter(Boolean).join(' · ');
