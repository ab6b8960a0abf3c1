import { storage } from './fastStore';

const REMEMBERED = 30;

/** The last ids of one kind. */
export function lastIds(entry: 'consultationsAsked' | 'consultationsBegun') {
  const all = () => storage.getString(entry)?.split(' ') ?? [];
  return {
    has: (id: unknown): boolean => all().includes(String(id)),
    add: (id: number): void => storage.set(entry, [...all(), id].slice(-REMEMBERED).join(' ')),
  };
}
