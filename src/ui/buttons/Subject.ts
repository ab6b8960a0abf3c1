import { createContext, use } from 'react';

/** What a card of a list is about. The next card has the same buttons, so a screen reader says it after their labels. */
export const Subject = createContext('');

export function useHeardLabel(label: string): string {
  const subject = use(Subject);
  return label && subject ? `${label}: ${subject}` : label;
}
