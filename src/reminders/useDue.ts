import { useEffect, useEffectEvent, useState } from 'react';

import { useMinute } from '#/ui/hooks/useToday';

type Options<Row, Due> = {
  /** As they were read last. */
  rows?: readonly Row[];
  isEditing: boolean;
  find: (rows: readonly Row[]) => Promise<Due | undefined>;
  /** Remembers an answer. */
  settle: (due: Due) => Promise<void>;
  /** The next question comes this long after an answer. */
  delay: number;
};

/** What the card asks about, as of this minute. */
export function useDue<Row, Due>({ rows, isEditing, find, settle, delay }: Options<Row, Due>) {
  const [due, setDue] = useState<Due>();
  const [isSettling, setIsSettling] = useState(false);
  const isPaused = isEditing || isSettling;
  const minute = useMinute();

  const choose = useEffectEvent(find);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the choice goes by the clock
  useEffect(() => {
    if (!rows || isPaused) return;
    let isWanted = true;
    choose(rows).then((found) => isWanted && setDue(found));
    return () => {
      isWanted = false;
    };
  }, [rows, isPaused, minute]);

  const answer = () => {
    if (due === undefined) return;
    setDue(undefined);
    setIsSettling(true);
    // Whoever puts the phone away now must not be asked again, and take a drug twice.
    const settled = settle(due);
    setTimeout(() => settled.then(() => setIsSettling(false)), delay);
  };

  return [isPaused ? undefined : due, answer] as const;
}
