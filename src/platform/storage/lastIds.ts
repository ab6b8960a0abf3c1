import { storage } from './fastStore';

const REMEMBERED = 30;

/** The last ids of one kind. */
export function lastIds(
  entry:
    | 'consultationsAsked'
    | 'consultationsBegun'
    | 'consultationsJoined'
    | 'maybePregnant'
    | 'recommendationsRead'
    | 'messagesRead'
    | 'messagesOpened',
) {
  const all = () => storage.getString(entry)?.split(' ') ?? [];
  return {
    has: (id: unknown): boolean => all().includes(String(id)),
    some: (isIt: (one: string) => boolean): boolean => all().some(isIt),
    /** In place of the same id, or of those that it outdates. */
    add(id: number | string, isOutdated = (one: string) => one === String(id)): void {
      const others = all().filter((one) => !isOutdated(one));
      storage.set(entry, [...others, id].slice(-REMEMBERED).join(' '));
    },
    remove: (id: unknown): void =>
      storage.set(
        entry,
        all()
          .filter((one) => one !== String(id))
          .join(' '),
      ),
  };
}
