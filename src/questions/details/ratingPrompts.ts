import { useEffect } from 'react';

import { keyValue } from '#/platform/storage/keyValue';
import { showNewRateApp } from '#/settings/shared/showRateApp';

const COUNTER = 'RateAppO';
const PROMPT_MS = 500;
const FIRST_PROMPT = 2;
const ROUND = 5;

type Count = { counter: number; enable: boolean };

/** Counts an opened question. True for the second, and for every fifth after it. */
export async function countOpening(): Promise<boolean> {
  const last = await storedCount();
  const counter = last.counter < ROUND ? last.counter + 1 : 1;
  const isFirst = counter === FIRST_PROMPT && last.enable;
  const next: Count = isFirst ? { counter: 0, enable: false } : { counter, enable: last.enable };
  await keyValue.set(COUNTER, JSON.stringify(next));
  return isFirst || counter === ROUND;
}

async function storedCount(): Promise<Count> {
  const none = { counter: 0, enable: true };
  try {
    return { ...none, ...JSON.parse((await keyValue.get(COUNTER)) ?? '{}') };
  } catch {
    return none;
  }
}

/** Asks a reader of many questions to rate the app. */
export function useRatingPrompt(): void {
  useEffect(() => {
    let isOpen = true;
    let timer: ReturnType<typeof setTimeout> | undefined;
    countOpening().then((isDue) => {
      if (isDue && isOpen) timer = setTimeout(() => showNewRateApp(), PROMPT_MS);
    });
    return () => {
      isOpen = false;
      clearTimeout(timer);
    };
  }, []);
}

/** Somebody who has thanked a doctor is asked too, unless they have put it off. */
export async function askForRatingAfterThanks(): Promise<void> {
  const state = await keyValue.get('newRateAppState');
  if (state !== 'Finished' && state !== 'RemindMe') await showNewRateApp(false);
}
