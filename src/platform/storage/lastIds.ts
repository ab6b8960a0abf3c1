import { storage } from './fastStore';

const REMEMBERED = 30;

/** The last ids of one kind. */
export function lastIds(
  entry: 'consultationsAsked' | 'consultationsBegun' | 'recommendationsRead' | 'messagesRead',
) {
  const all = () => storage.getString(entry)?.split(' ') ?? [];
  return {
    has: (id: unknown): boolean => all().includes(String(id)),
    add(id: number | string): void {
      const others = all().filter((one) => one !== String(id));
      storage.set(entry, [...others, id].slice(-REMEMBERED).join(' '));
    },
  };
}
