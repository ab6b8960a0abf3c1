import { test as base, expect, type Page } from '@playwright/test';

import { type SampleName, samples } from '../local/data/members';
import { type LocalService, startService } from '../local/service';
import type { RouteName } from '../src/core/routes';
import { endSplashVideo, openScreen, signIn, started } from './support/app';
import { type Clock, clockOf } from './support/clock';
import { type Faults, watchFaults } from './support/faults';
import { installPageClock } from './support/pageClock';

export { expect, openScreen };

/** A sign-in closes its screens after one second, and asks for the member's last consultation after three. */
const SIGN_IN_ENDS = 3100;

type Look = {
  lang?: 'ar' | 'en';
  edition?: 'main' | 'pregnancy';
  os?: 'android' | 'ios';
  /** The route to start on, above the tabs. */
  screen?: RouteName;
  params?: object;
};

type Tools = {
  /** Starts the app and waits until it can be used. */
  open(page: Page, look?: Look): Promise<void>;
  /** Starts the app with a sample member signed in. */
  signInAs(page: Page, name: SampleName, look?: Look): Promise<void>;
  /** Closes the app, as it stands, and starts it again. */
  restart(page: Page): Promise<void>;
  /** `await clock.pass(2000)` wherever the app waits. */
  clock: Clock;
  /** Every journey fails on a fault that it has not declared: `faults.expect(/Reported crash: no rows/)`. */
  faults: Faults;
};

/**
 * Each worker has a local service of its own, fresh for each test: `service.world` holds its data, `service.sent`
 * what the app asked it for, `service.phone` the phone's vendors.
 */
export const test = base.extend<Tools, { service: LocalService }>({
  service: [
    // biome-ignore lint/correctness/noEmptyPattern: the test runner reads what a fixture needs off this pattern
    async ({}, use) => {
      const service = await startService({ appFolder: process.env.APP_FOLDER });
      await use(service);
      await service.close();
    },
    { scope: 'worker' },
  ],

  context: async ({ context, service }, use) => {
    service.reset();
    await context.addInitScript(installPageClock);
    await context.addInitScript(endSplashVideo);
    await use(context);
  },

  clock: ({ page }, use) => use(clockOf(page)),

  faults: [
    async ({ page, service, clock }, use) => {
      const faults = watchFaults(page, service);
      await use(faults);
      // The report of a crash may still be on its way.
      if (!page.isClosed()) await clock.settle();
      expect([...faults.take(), ...faults.missing()], 'faults during the journey').toEqual([]);
    },
    { auto: true },
  ],

  open: ({ service }, use) =>
    use(async (page, { lang = 'ar', edition = 'main', os = 'android', screen, params } = {}) => {
      await page.goto(`${service.url}/?${new URLSearchParams({ lang, edition, os })}`);
      await started(page);
      if (screen) await openScreen(page, screen, params);
    }),

  signInAs: ({ open }, use) =>
    use(async (page, name, { screen, params, ...look } = {}) => {
      await open(page, look);
      await signIn(page, samples[name].email);
      await clockOf(page).pass(SIGN_IN_ENDS);
      if (screen) await openScreen(page, screen, params);
    }),

  // biome-ignore lint/correctness/noEmptyPattern: as above
  restart: ({}, use) =>
    use(async (page) => {
      await clockOf(page).settle();
      await page.evaluate(() => journeyHandle.stateSaved());
      await page.reload();
      await started(page);
    }),
});
