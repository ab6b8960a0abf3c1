import { test as base, expect, type Page } from '@playwright/test';

import { type SampleName, samplePassword, samples } from '../local/data/members';
import { type LocalService, startService } from '../local/service';

export { expect };

type Look = {
  lang?: 'ar' | 'en';
  edition?: 'main' | 'pregnancy';
  os?: 'android' | 'ios';
  /** The route to start on, above the tabs. */
  screen?: string;
};

type Tools = {
  /** Starts the app and waits until it can be used. */
  open(page: Page, look?: Look): Promise<void>;
  /** Starts the app and signs a sample member in, who then sees the home screen. */
  signInAs(page: Page, name: SampleName, look?: Look): Promise<void>;
  /** Closes the app, as it stands, and starts it again. */
  restart(page: Page): Promise<void>;
};

const ready = (page: Page) => expect(page.getByTestId('splash')).toHaveCount(0, { timeout: 30_000 });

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

  open: async ({ service }, use) => {
    service.reset();
    await use(async (page, { lang = 'ar', edition = 'main', os = 'android', screen } = {}) => {
      const query = new URLSearchParams({ lang, edition, os, ...(screen && { open: screen }) });
      await page.goto(`${service.url}/?${query}`);
      await ready(page);
    });
  },

  signInAs: async ({ open }, use) => {
    await use(async (page, name, look) => {
      await open(page, { ...look, screen: 'QVAuthMethods' });
      await page.getByTestId('tab_email').click();
      await page.getByTestId('email_login_user_txt').fill(samples[name].email);
      await page.getByTestId('email_login_pass_txt').fill(samplePassword);
      await page.getByTestId('btn_loginBtnCTA').click();
      await expect(page.getByTestId('email_login_pass_txt')).toHaveCount(0);
    });
  },

  // biome-ignore lint/correctness/noEmptyPattern: as above
  restart: async ({}, use) => {
    await use(async (page) => {
      const address = new URL(page.url());
      address.searchParams.delete('open');
      await page.goto(String(address));
      await ready(page);
    });
  },
});
