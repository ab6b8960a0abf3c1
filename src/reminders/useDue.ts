import { useEffect, useEffectEvent, useState } from 'react';

type Options<Row, Due> = {
  /** As they were read last. */
  rows?: readonly Row[];
  isEditing: boolean;
  find: (rows: readonly Row[]) => Promise<Due | undefined>;
  /** Remembers an answer, `delay` after it was given. */
  settle: (due: Due) => Promise<void>;
  delay: number;
};

/** What the card asks about. It is chosen after a read, an answer or the edit mode, and never by the clock. */
export function useDue<Row, Due>({ rows, isEditing, find, settle, delay }: Options<Row, Due>) {
  const [due, setDue] = useState<Due>();
  const [isSettling, setIsSettling] = useState(false);
  const isPaused = isEditing || isSettling;

  const choose = useEffectEvent(find);
  useEffect(() => {
    if (!rows || isPaused) return;
    let isWanted = true;
    choose(rows).then((found) => isWanted && setDue(found));
    return () => {
      isWanted = false;
    };
  }, [rows, isPaused]);

  const answer = () => {
    if (due === undefined) return;
    setDue(undefined);
    setIsSettling(true);
    // The answer is remembered also when the screen has closed by then.
    setTimeout(() => settle(due).then(() => setIsSettling(false)), delay);
  };

  return [isPaused ? undefined : due, answer] as const;
}
