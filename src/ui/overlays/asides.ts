import { tinyStore, useTinyStore } from '#/ui/hooks/tinyStore';

let lastOpened = 0;

/** Numbers what opens over the screens, by its order. */
export const nextOpened = (): number => ++lastOpened;
export const lastOpenedNow = (): number => lastOpened;

/** For each screen that has come by itself, the last that had been opened before it. */
export const asides = tinyStore<readonly { upTo: number }[]>([]);

/** Whether it waits, unseen, for the end of a screen that has come over it. */
export const isAside = (opened: number, over = asides.get()): boolean =>
  over.some(({ upTo }) => opened <= upTo);
export const useIsAside = (opened: number): boolean => isAside(opened, useTinyStore(asides));
