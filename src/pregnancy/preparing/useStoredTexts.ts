import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';

import { storedTexts } from '#/core/utils/storedValue';
import type { Entry } from '#/platform/storage/entries';
import { keyValue } from '#/platform/storage/keyValue';

/** A list that the phone keeps, and the way to change it. Absent until it was read, since a write replaces it. */
export function useStoredTexts(entry: Entry) {
  const [texts, setTexts] = useState<string[]>();
  // The screen above may change it.
  const isInView = useIsFocused();
  useEffect(() => {
    if (isInView) storedTexts(entry).then(setTexts);
  }, [entry, isInView]);

  const store = (changed: string[]) => {
    setTexts(changed);
    keyValue.set(entry, JSON.stringify(changed));
  };
  return [texts, store] as const;
}
