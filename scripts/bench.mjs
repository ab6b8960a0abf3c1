// Measures the browser app against the least that the same work can cost, on a processor slowed down four times,
// and fails when a budget is broken. RUNS=15 measures more often; `npm run bench -- chat` only what
// has that word in its name.
import { mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

import { chromium } from '@playwright/test';

import { buildBrowserApp, findChromium, installPackages, root, run, start } from './tools.mjs';

const RUNS = Number(process.env.RUNS ?? 7);
const ONLY = process.argv[2] ?? '';
const SLOWER = 4;
const folder = join(root, 'build/bench');

installPackages();
rmSync(folder, { recursive: true, force: true });
mkdirSync(folder, { recursive: true });
buildBrowserApp({ folder });
for (const page of ['empty', 'parts', 'chat', 'article', 'feed']) buildPage(page);

const service = await startService();
const browser = await chromium.launch({ executablePath: findChromium() });
const results = [];
try {
  results.push(
    await repeat({
      what: 'first screen, against an empty app',
      once: async () => ({ bare: await startTime('/empty.html'), measured: await startTime('/') }),
      value: ({ measured, bare }) => measured / bare,
      most: 1.5,
      unit: '×',
    }),
    await repeat({
      what: 'request, more than a bare one',
      once: () => measure('request'),
      value: ({ measured, bare }) => measured - bare,
      most: 1,
      unit: 'ms',
    }),
    await repeat({
      what: 'longest block while saving',
      once: () => measure('save'),
      value: ({ measured }) => measured,
      most: 16,
      unit: 'ms',
    }),
    await repeat({
      what: 'longest frame over 1,000 rows',
      once: () => measure('scroll'),
      value: ({ measured }) => measured,
      most: 50,
      unit: 'ms',
    }),
    await repeat({
      what: 'longest block opening an article of 5,000 words',
      once: () => measure('opening', 'article'),
      value: ({ measured }) => measured,
      most: 100,
      unit: 'ms',
    }),
    await repeat({
      what: 'longest frame scrolling that article',
      once: () => measure('scrolling', 'article'),
      value: ({ measured }) => measured,
      most: 50,
      unit: 'ms',
    }),
    await repeat({
      what: 'longest frame scrolling a feed of 200 posts',
      once: () => measure('scrolling', 'feed'),
      value: ({ measured }) => measured,
      most: 50,
      unit: 'ms',
    }),
  );
  for (const doing of ['scrolling', 'typing', 'receiving']) {
    results.push(
      await repeat({
        what: `longest frame in a chat of 500 messages, ${doing}`,
        once: () => measure(doing, 'chat'),
        value: ({ measured }) => measured,
        most: 50,
        unit: 'ms',
      }),
    );
  }
} finally {
  await browser.close();
  service.stop();
}

console.table(
  results.filter(Boolean).map(({ what, measured, bare, value, most, unit }) => ({
    'median of the runs': what,
    'measured ms': measured.toFixed(1),
    'bare ms': bare.toFixed(1),
    result: `${value.toFixed(2)} ${unit}`,
    budget: `${most} ${unit}`,
    '': value <= most ? 'kept' : 'BROKEN',
  })),
);
process.exit(results.filter(Boolean).every(({ value, most }) => value <= most) ? 0 : 1);

/** A page of its own beside the app, from one of the files in `scripts/bench`. */
function buildPage(name) {
  const script = `${name}.js`;
  const entry = `scripts/bench/${name}.tsx`;
  run(
    'npx',
    [
      ...['expo', 'export:embed', '--platform', 'web', '--dev', 'false'],
      ...['--entry-file', entry, '--bundle-output', join(folder, script)],
    ],
    { CI: '1', EXPO_NO_TELEMETRY: '1', NODE_ENV: 'production' },
  );
  writeFileSync(
    join(folder, `${name}.html`),
    `<!doctype html><html lang="ar" dir="rtl"><head><meta charset="utf-8">
    <style>html, body, #root { height: 100%; margin: 0 } #root { display: flex }</style></head>
    <body><div id="root"></div><script src="/${script}" defer></script></body></html>`,
  );
}

async function startService() {
  const child = start(
    'node',
    ['--import', 'tsx', 'local/serve.ts'],
    { APP_FOLDER: folder, PORT: '0' },
    'pipe',
  );
  const url = await new Promise((resolve, reject) => {
    let text = '';
    child.stdout.on('data', (part) => {
      text += part;
      const [address] = text.match(/http:\/\/localhost:\d+/) ?? [];
      if (address) resolve(address);
    });
    child.on('exit', () => reject(new Error('The local service did not start')));
  });
  return { url, stop: () => child.kill() };
}

async function openPage() {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
  const page = await context.newPage();
  const protocol = await context.newCDPSession(page);
  await protocol.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
  return page;
}

/** The time until the tabs have been drawn, in a browser that has never seen the app. */
async function startTime(path) {
  const page = await openPage();
  await page.addInitScript(() => {
    const observer = new MutationObserver(() => {
      if (!document.querySelector('[role=tablist]')) return;
      observer.disconnect();
      requestAnimationFrame(() =>
        setTimeout(() => {
          window.drawnAfter = performance.now();
        }),
      );
    });
    observer.observe(document, { subtree: true, childList: true });
  });
  await page.goto(service.url + path);
  const time = await page.waitForFunction(() => window.drawnAfter);
  const value = await time.jsonValue();
  await page.context().close();
  return value;
}

async function measure(name, pageName = 'parts') {
  const page = await openPage();
  await page.goto(`${service.url}/${pageName}.html`);
  const result = await page.evaluate((measured) => window.measures[measured](), name);
  await page.context().close();
  return result;
}

/** The medians of several runs. Each run compares its own two times, since the machine may be busier in the next. */
async function repeat({ once, value, ...row }) {
  if (!row.what.includes(ONLY)) return undefined;
  const runs = [];
  for (let count = 0; count < RUNS; count++) runs.push(await once());
  const median = (of) => runs.map(of).sort((a, b) => a - b)[Math.floor(RUNS / 2)];
  return {
    ...row,
    measured: median((one) => one.measured),
    bare: median((one) => one.bare),
    value: median(value),
  };
}
