import { useEffect, useRef, useState } from 'react';

/**
 * Searches once the user has paused. `find` answers nothing when it failed, which leaves the rows as they were;
 * an answer to a text that has since changed is dropped. Without a text the rows are those of the start.
 */
export function useAutoCompleteSearch<Row>(
  start: readonly Row[],
  find: (text: string) => Promise<readonly Row[] | null>,
  waitMs = 1000,
) {
  const [rows, setRows] = useState(start);
  /** "found" while the rows answer the text. */
  const [state, setState] = useState<'idle' | 'searching' | 'found' | 'failed'>('idle');
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const asked = useRef('');

  useEffect(
    () => () => {
      clearTimeout(timer.current);
      asked.current = '';
    },
    [],
  );

  const search = async (text: string) => {
    setState('searching');
    const found = await find(text).catch(() => null);
    if (asked.current !== text) return;
    setState(found ? 'found' : 'failed');
    if (found) setRows(found);
  };

  return {
    rows,
    state,
    retry: () => search(asked.current),
    search(text: string) {
      clearTimeout(timer.current);
      asked.current = text;
      setState('idle');
      if (text) timer.current = setTimeout(() => search(text), waitMs);
      else setRows(start);
    },
  };
}
