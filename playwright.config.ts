import { availableParallelism } from 'node:os';

import { defineConfig } from '@playwright/test';

/** A country that the app serves, east of UTC and with summer time in its past. */
const ZONE = 'Asia/Amman';
// The local service runs in the workers, which read this file too.
process.env.TZ = ZONE;

export default defineConfig({
  testDir: 'journeys',
  testMatch: '**/*.journey.ts',
  outputDir: 'test-results',
  fullyParallel: true,
  workers: Number(process.env.WORKERS ?? Math.ceil(availableParallelism() * 0.75)),
  // On a busy machine a step can come too late. What fails twice is a fault.
  retries: Number(process.env.RETRIES ?? 1),
  timeout: 60_000,
  expect: { timeout: 10_000 },
  reporter: [['list']],
  use: {
    timezoneId: ZONE,
    viewport: { width: 390, height: 844 },
    // Drawing is done by the processor here, so only pictures that somebody will look at are sharp.
    deviceScaleFactor: process.env.WALK_SHOTS ? 2 : 1,
    actionTimeout: 20_000,
    hasTouch: true,
    isMobile: true,
    screenshot: 'only-on-failure',
    launchOptions: {
      executablePath: process.env.CHROMIUM,
    },
  },
});
