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

/** A row starts the whole app at an `address`, or calls a `measure` of a `page` in `scripts/bench`. */
const rows = [
  { what: 'first screen, against an empty app', address: '/', most: 1.5 },
  {
    what: 'first screen of the pregnancy edition, against an empty app',
    address: '/?edition=pregnancy',
    most: 1.5,
  },
  { what: 'request, more than a bare one', page: 'parts', measure: 'request', most: 1 },
  { what: 'longest block while saving', page: 'parts', measure: 'save', most: 16 },
  { what: 'longest frame over 1,000 rows', page: 'parts', measure: 'scroll', most: 50 },
  { what: 'longest block opening an article of 5,000 words', page: 'article', measure: 'opening', most: 100 },
  { what: 'longest frame scrolling that article', page: 'article', measure: 'scrolling', most: 50 },
  { what: 'longest frame scrolling a feed of 200 posts', page: 'feed', measure: 'scrolling', most: 50 },
  ...['scrolling', 'typing', 'receiving'].map((measure) => ({
    what: `longest frame in a chat of 500 messages, ${measure}`,
    page: 'chat',
    measure,
    most: 50,
  })),
].filter(({ what }) => what.includes(ONLY));
if (rows.length === 0) throw new Error(`No row has "${ONLY}" in its name`);

installPackages();
rmSync(folder, { recursive: true, force: true });
mkdirSync(folder, { recursive: true });
console.log('Building…');
if (rows.some(({ address }) => address)) buildBrowserApp({ folder, quiet: true });
for (const page of new Set(rows.map(({ page = 'empty' }) => page))) buildPage(page);

const service = await startService();
const browser = await chromium.launch({ executablePath: findChromium() });
try {
  console.log(`The medians of ${RUNS} runs:`);
  for (const row of rows) {
    const { value, measured, bare } = await repeat(row);
    const unit = row.address ? '×' : 'ms';
    const isKept = value <= row.most;
    if (!isKept) process.exitCode = 1;
    console.log(
      `${isKept ? 'kept  ' : 'BROKEN'} ${row.what}: ${value.toFixed(2)} ${unit}, at most ${row.most}`,
      `(${measured.toFixed(1)} ms, bare ${bare.toFixed(1)} ms)`,
    );
  }
} finally {
  await browser.close();
  service.stop();
}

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
    { quiet: true },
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

async function runOnce({ address, page: pageName, measure }) {
  if (address) {
    const bare = await startTime('/empty.html');
    const measured = await startTime(address);
    return { measured, bare, value: measured / bare };
  }
  const page = await openPage();
  await page.goto(`${service.url}/${pageName}.html`);
  const result = await page.evaluate((name) => window.measures[name](), measure);
  await page.context().close();
  return { value: result.measured, ...result };
}

/** The medians of several runs. Each run compares its own two times, since the machine may be busier in the next. */
async function repeat(row) {
  const runs = [];
  for (let count = 0; count < RUNS; count++) runs.push(await runOnce(row));
  const median = (field) => runs.map((one) => one[field]).sort((a, b) => a - b)[Math.floor(RUNS / 2)];
  return { measured: median('measured'), bare: median('bare'), value: median('value') };
}
