import { useEffect, useRef, useState } from 'react';

const WAIT_MS = 1000;

/**
 * Searches once the user has paused. `find` answers nothing when it failed, which leaves the rows as they were;
 * an answer to a text that has since changed is dropped. Without a text the rows are those of the start.
 */
export function useAutoCompleteSearch<Row>(
  start: readonly Row[],
  find: (text: string) => Promise<readonly Row[] | null>,
) {
  const [rows, setRows] = useState(start);
  const [searching, setSearching] = useState(false);
  /** True while the rows answer a text. */
  const [searched, setSearched] = useState(false);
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
    setSearching(true);
    const found = await find(text).catch(() => null);
    if (asked.current !== text) return;
    setSearching(false);
    if (!found) return;
    setRows(found);
    setSearched(true);
  };

  return {
    rows,
    searching,
    searched,
    search(text: string) {
      clearTimeout(timer.current);
      asked.current = text;
      setSearching(false);
      if (text) {
        timer.current = setTimeout(() => search(text), WAIT_MS);
      } else {
        setRows(start);
        setSearched(false);
      }
    },
  };
}
