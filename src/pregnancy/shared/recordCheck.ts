import { tinyStore, useTinyStore } from '#/ui/hooks/tinyStore';

/** On a bad line the home shows what it knows after this long. */
const LONGEST = 5000;

const isChecking = tinyStore(false);

/**
 * The pregnancy may have been lost since the app last asked, and its loss been recorded elsewhere. Until the member
 * has been read again, the home counts down to no birth.
 */
export function holdHome(reading: Promise<void>): void {
  const release = () => {
    clearTimeout(limit);
    isChecking.set(false);
  };
  const limit = setTimeout(release, LONGEST);
  isChecking.set(true);
  reading.finally(release);
}

export const useIsHeld = (): boolean => useTinyStore(isChecking);
