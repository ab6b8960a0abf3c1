import { NavigationRouteContext } from '@react-navigation/native';
import { use, useEffect, useRef, useState, useSyncExternalStore } from 'react';
import { forgetTyping } from '#/core/navigation';
import { changesTaken } from '#/core/service/ledger';
import { tinyStore } from './tinyStore';
import { useLatest } from './useLatest';

/** The forms that are on their way, by their screens. What lies over the screens has no key, and counts as one. */
const sending = tinyStore<readonly { screen?: string; name?: string }[]>([]);

/**
 * The files that are being uploaded for a form. The answer is whether all have arrived. They go by its screen's name:
 * the form may have been left and opened again meanwhile, with its draft.
 */
const uploads = new Map<string | undefined, Promise<boolean>>();

const isSending = (screen?: string) => sending.get().some((form) => form.screen === screen);
const useScreen = () => use(NavigationRouteContext);
const useScreenKey = () => useScreen()?.key;

/**
 * Something that a press starts and that takes a while: saving, sending, deleting. It runs one at a time, so a
 * second press does nothing. The flag is for the `loading` of its button or form.
 *
 * A file that is still being uploaded for the form belongs to it. The action waits for that, and does not begin if it
 * fails or the form is left. From then on the fields can't be changed until it is over: what is added to a text that is
 * on its way would be lost. Something small beside a form, such as a "like", `isAside` and leaves them open.
 */
export function useAction<Args extends unknown[]>(
  action: (...args: Args) => Promise<unknown>,
  { isAside = false } = {},
) {
  const { key: screen, name } = useScreen() ?? {};
  // Two presses can come before the next drawing, when the state is still the old one.
  const isTaken = useRef(false);
  const [isRunning, setIsRunning] = useState(false);
  const latest = useLatest(action);
  const [onDrawn, setOnDrawn] = useState<() => void>();
  useEffect(() => onDrawn?.(), [onDrawn]);

  const act = async (args: Args): Promise<void> => {
    if (isAside) return void (await action(...args));
    const files = uploads.get(name);
    if (!files) return holdingFields({ screen, name }, () => action(...args));
    if (!(await files)) return;
    // The form that has drawn the file sends it. One that was left never does.
    await new Promise<void>((resolve) => setOnDrawn(() => resolve));
    await holdingFields({ screen, name }, () => latest.current(...args));
  };

  const run = async (...args: Args): Promise<void> => {
    if (isTaken.current) return;
    isTaken.current = true;
    setIsRunning(true);
    await act(args).finally(() => {
      isTaken.current = false;
      setIsRunning(false);
    });
  };

  return [run, isRunning] as const;
}

async function holdingFields(
  form: { screen?: string; name?: string },
  act: () => Promise<unknown>,
): Promise<void> {
  // Not at once: an action that only finds a field empty would take the keyboard away.
  const start = setTimeout(() => sending.set([...sending.get(), form]));
  const before = changesTaken();
  try {
    await act();
    if (form.screen && changesTaken() > before) forgetTyping(form.screen);
  } finally {
    clearTimeout(start);
    sending.set(sending.get().filter((other) => other !== form));
  }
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

/** The same for a draft, which is also that of a form that was left and opened again meanwhile. */
export function useDraftCheck(): () => boolean {
  const name = useScreen()?.name;
  return () => sending.get().some((form) => form.name === name);
}

/** For what uploads a file for a form, and then answers whether the form has got it. */
export function useUpload() {
  const name = useScreen()?.name;
  return (upload: Promise<boolean>): void => {
    const all = Promise.all([uploads.get(name), upload]).then((arrived) => {
      if (uploads.get(name) === all) uploads.delete(name);
      return !arrived.includes(false);
    });
    uploads.set(name, all);
  };
}
