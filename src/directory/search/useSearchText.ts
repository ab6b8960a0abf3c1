import { useEffect, useRef, useState } from 'react';

const PAUSE_MS = 1000;
const SHORTEST_WORD = 3;

/** What is typed in a search box. `search` follows a pause after a word, or after the box was emptied. */
export function useSearchText(startText: string, search: () => void) {
  const [text, setText] = useState(startText);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const type = (typed: string) => {
    setText(typed);
    if (typed.length > 0 && typed.length < SHORTEST_WORD) return;
    clearTimeout(timer.current);
    timer.current = setTimeout(search, PAUSE_MS);
  };
  return [text, type] as const;
}
