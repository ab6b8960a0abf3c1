import { useEffect } from 'react';

import type { Navigation } from '#/core/routes';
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

/** Asks a reader of many questions to rate the app. While they write one of their own, it waits. */
export function useRatingPrompt(navigation: Navigation): void {
  useEffect(() => {
    let isDue = false;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const prompt = () => {
      clearTimeout(timer);
      timer = setTimeout(() => {
        if (!isDue || !navigation.isFocused()) return;
        isDue = false;
        showNewRateApp();
      }, PROMPT_MS);
    };
    countOpening().then((isNow) => {
      isDue = isNow;
      prompt();
    });
    const stop = navigation.addListener('focus', prompt);
    return () => {
      isDue = false;
      clearTimeout(timer);
      stop();
    };
  }, [navigation]);
}

/** Somebody who has thanked a doctor is asked too, unless they have put it off. */
export async function askForRatingAfterThanks(): Promise<void> {
  const state = await keyValue.get('newRateAppState');
  if (state !== 'Finished' && state !== 'RemindMe') await showNewRateApp(false);
}
