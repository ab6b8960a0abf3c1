import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { isHalfFilled } from '#/core/navigation';
import { storedValue } from '#/core/utils/storedValue';
import { keyValue } from '#/platform/storage/keyValue';
import { showNewRateApp } from '#/settings/shared/showRateApp';

const COUNTER = 'RateAppO';
const PROMPT_MS = 500;
const FIRST_PROMPT = 2;
const ROUND = 5;

type Count = { counter: number; enable: boolean };

/** Counts an opened question. True for the second, and for every fifth after it. */
export async function countOpening(): Promise<boolean> {
  const last: Count = { counter: 0, enable: true, ...(await storedValue<Count>(COUNTER)) };
  const counter = last.counter < ROUND ? last.counter + 1 : 1;
  const isFirst = counter === FIRST_PROMPT && last.enable;
  const next: Count = isFirst ? { counter: 0, enable: false } : { counter, enable: last.enable };
  await keyValue.set(COUNTER, JSON.stringify(next));
  return isFirst || counter === ROUND;
}

/**
 * Asks a reader of many questions to rate the app, and one who has thanked a doctor, for which this gives the function.
 * It waits until they look at the question, and write nothing there.
 */
export function useRatingPrompt(): () => Promise<void> {
  const [isDue, setIsDue] = useState(false);
  const isInFront = useIsFocused();
  useEffect(() => {
    countOpening().then(setIsDue);
  }, []);
  useEffect(() => {
    if (!isDue || !isInFront) return;
    const timer = setTimeout(() => {
      if (isHalfFilled()) return;
      setIsDue(false);
      showNewRateApp();
    }, PROMPT_MS);
    return () => clearTimeout(timer);
  }, [isDue, isInFront]);

  return async () => {
    const state = await keyValue.get('newRateAppState');
    // Whoever has put it off is not asked again for a thank.
    if (state !== 'Finished' && state !== 'RemindMe') setIsDue(true);
  };
}
