import type { Page } from '@playwright/test';

import { clockAhead, now, setClockAhead } from '../../local/clock';
import { moveTo } from './app';

/** Timers that lie closer together than this run in one step. */
const SHORTEST_STEP = 100;
/** The first try after a restart may still meet the old page. */
const MOST_TRIES = 4;

export type Clock = ReturnType<typeof clockOf>;

/** The time of the app and of the local service. It flows by itself; a journey only saves the waiting. */
export function clockOf(page: Page) {
  /** A timer may restart the app: then the new page is asked. */
  async function inPage<Result>(ask: () => Promise<Result>, tries = 1): Promise<Result> {
    try {
      return await ask();
    } catch (error) {
      if (tries === MOST_TRIES || !/context was destroyed/.test(String(error))) throw error;
      await page.waitForLoadState();
      return inPage(ask, tries + 1);
    }
  }

  const settle = () => inPage(() => page.evaluate(() => globalThis.pageClock?.settle() ?? Infinity));

  async function move(milliseconds: number): Promise<void> {
    setClockAhead(clockAhead() + milliseconds);
    await inPage(() => page.evaluate((ahead) => pageClock.setAhead(ahead), clockAhead()));
  }

  return {
    /** Waits until the app has the answers to its requests, and has taken them in. */
    async settle(): Promise<void> {
      await settle();
    },

    /** Lets the time pass from timer to timer: each poll on the way is sent and answered. */
    async pass(milliseconds: number): Promise<void> {
      let untilTimer = await settle();
      const end = now() + milliseconds;
      do {
        await move(Math.max(0, Math.min(Math.max(untilTimer, SHORTEST_STEP), end - now())));
        untilTimer = await settle();
      } while (now() < end);
    },

    /** As after a phone's sleep: it is later, and each timer that fell due runs once. */
    async jump(milliseconds: number): Promise<void> {
      await settle();
      await move(milliseconds);
      await settle();
    },
  };
}

/** The member looks at another app for more than a minute. */
export async function lookAway(page: Page, clock: Clock, meanwhile?: () => void): Promise<void> {
  await moveTo(page, 'hidden');
  meanwhile?.();
  await clock.jump(70_000);
  await moveTo(page, 'visible');
}
