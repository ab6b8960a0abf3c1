import { availableParallelism } from 'node:os';

import { defineConfig } from '@playwright/test';

import type { Os } from './rig/handset';

// The played engine reads texts without a zone by this one. What else it makes of dates stands in `rig/dates.ts`.
process.env.TZ = 'Etc/GMT-3';

// Only the test runner is Playwright's: no browser is started.
export default defineConfig<object, { os: Os }>({
  testDir: 'roads',
  testMatch: '**/*.road.ts',
  outputDir: '../build/phone/results',
  globalSetup: './rig/makeBundles.ts',
  fullyParallel: true,
  workers: Number(process.env.WORKERS ?? Math.ceil(availableParallelism() * 0.75)),
  retries: Number(process.env.RETRIES ?? 1),
  timeout: 120_000,
  reporter: [['list']],
  projects: [
    { name: 'android', use: { os: 'android' } },
    { name: 'ios', use: { os: 'ios' } },
  ],
});
