import { useRef, useState } from 'react';

/**
 * Something that a press starts and that takes a while: saving, sending, deleting. It runs one at a time, so a
 * second press does nothing. The flag is for the `loading` of its button or form.
 */
export function useAction<Args extends unknown[]>(action: (...args: Args) => Promise<unknown>) {
  // Two presses can come before the next drawing, when the state is still the old one.
  const isTaken = useRef(false);
  const [isRunning, setIsRunning] = useState(false);

  const run = async (...args: Args): Promise<void> => {
    if (isTaken.current) return;
    isTaken.current = true;
    setIsRunning(true);
    await new Promise((resolve) => resolve(action(...args))).finally(() => {
      isTaken.current = false;
      setIsRunning(false);
    });
  };

  return [run, isRunning] as const;
}
