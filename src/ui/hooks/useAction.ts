import { NavigationRouteContext } from '@react-navigation/native';
import { use, useRef, useState, useSyncExternalStore } from 'react';
import { tinyStore } from './tinyStore';

/** The forms that are on their way, by their screens. What lies over the screens has no key, and counts as one. */
const sending = tinyStore<readonly { screen?: string }[]>([]);

const isSending = (screen?: string) => sending.get().some((form) => form.screen === screen);
const useScreenKey = () => use(NavigationRouteContext)?.key;

/**
 * Something that a press starts and that takes a while: saving, sending, deleting. It runs one at a time, so a
 * second press does nothing. The flag is for the `loading` of its button or form.
 *
 * Until it is over, the fields of its screen can't be changed: what is added to a text that is on its way would be
 * lost. Something small beside a form, such as a "like", is an `isAside`, and leaves them open.
 */
export function useAction<Args extends unknown[]>(
  action: (...args: Args) => Promise<unknown>,
  { isAside = false } = {},
) {
  const screen = useScreenKey();
  // Two presses can come before the next drawing, when the state is still the old one.
  const isTaken = useRef(false);
  const [isRunning, setIsRunning] = useState(false);

  const run = async (...args: Args): Promise<void> => {
    if (isTaken.current) return;
    isTaken.current = true;
    setIsRunning(true);
    const release = isAside ? undefined : holdFields(screen);
    await new Promise((resolve) => resolve(action(...args))).finally(() => {
      release?.();
      isTaken.current = false;
      setIsRunning(false);
    });
  };

  return [run, isRunning] as const;
}

/** Not at once: an action that only finds a field empty would take the keyboard away. */
function holdFields(screen: string | undefined): () => void {
  const form = { screen };
  const start = setTimeout(() => sending.set([...sending.get(), form]));
  return () => {
    clearTimeout(start);
    sending.set(sending.get().filter((other) => other !== form));
  };
}

/** For a field: whether what it holds is on its way. */
export function useIsSending(): boolean {
  const screen = useScreenKey();
  return useSyncExternalStore(sending.subscribe, () => isSending(screen));
}

/** The same for a control that need not show it, and asks when it is pressed. */
export function useSendingCheck(): () => boolean {
  const screen = useScreenKey();
  return () => isSending(screen);
}
