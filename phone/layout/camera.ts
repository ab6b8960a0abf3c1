import { mkdirSync } from 'node:fs';
import { join } from 'node:path';

import { type Browser, chromium } from '@playwright/test';

import type { Phone } from '../rig/phone';

/** Takes pictures of the phone's screens, for people to look at: `npm run phone -- every-route --shots=folder`. */
export class Camera {
  private browser: Browser | undefined;

  constructor(private folder = process.env.PHONE_SHOTS) {}

  async take(phone: Phone, name: string): Promise<void> {
    if (!this.folder) return;
    this.browser ??= await chromium.launch({
      executablePath: process.env.CHROMIUM,
      args: ['--allow-file-access-from-files'],
    });
    const { edition, language, screen, textScale } = phone.build;
    const folder = join(this.folder, [phone.os, edition, language, screen, `${textScale * 100}%`].join('-'));
    mkdirSync(folder, { recursive: true });
    const page = await this.browser.newPage({ viewport: phone.size, deviceScaleFactor: 2 });
    await page.goto(`file://${__filename}`);
    await page.setContent(phone.page());
    await page.screenshot({ path: join(folder, `${name}.png`) });
    await page.close();
  }

  async close(): Promise<void> {
    await this.browser?.close();
  }
}
