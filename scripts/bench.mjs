// Measures the app against the least that the same work can cost, first as on a phone, then in a browser on a
// processor slowed down four times, and fails when a budget is broken. RUNS=15 measures more often;
// `npm run bench -- chat` only what has that word in its name.
import { execFileSync } from 'node:child_process';
import { mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

import { chromium } from '@playwright/test';

import { buildBrowserApp, findChromium, installPackages, root, run, start } from './tools.mjs';

const RUNS = Number(process.env.RUNS ?? 7);
const ONLY = process.argv[2] ?? '';
const SLOWER = 4;
/** A page draws its further rows when it has nothing else to do. */
const REST = 2000;
const folder = join(root, 'build/bench');

/**
 * Without its compilers, Node costs an app what a phone does. `--jitless` would say it shorter, but the played phone's
 * layout needs WebAssembly. Memory is cleaned between the measurements: within them it would mostly be the played
 * phone's, and come by chance.
 */
const AS_ON_A_PHONE = [
  ...['--no-opt', '--no-sparkplug', '--regexp-interpret-all', '--single-threaded'],
  ...['--expose-gc', '--min-semi-space-size=64', '--max-semi-space-size=64'],
];

/**
 * Each tells how many times the bare work it may cost. A row takes a time of the `phone`, starts the whole app at an
 * `address`, or calls a `measure` of a `page` in `scripts/bench`, where `first` may have to go before it.
 */
const rows = [
  { what: 'start as a guest on a phone, against an empty app', phone: 'guest', most: 2.8 },
  { what: 'start as a member on a phone, against an empty app', phone: 'member', most: 3.3 },
  {
    what: 'native views of a guest on a phone, against an empty app',
    phone: 'guestViews',
    unit: 'views',
    most: 6,
  },
  {
    what: 'native views of a member on a phone, against an empty app',
    phone: 'memberViews',
    unit: 'views',
    most: 7,
  },
  { what: 'saving a member on a phone, against the start of an empty app', phone: 'save', most: 0.2 },
  { what: 'next message of a chat on a phone, against a plain one', phone: 'chat', most: 1.5 },
  { what: 'next post of the feed on a phone, against a plain one', phone: 'feed', most: 2.5 },
  { what: 'first screen, against an empty app', address: '/', most: 1.5 },
  {
    what: 'first screen of the pregnancy edition, against an empty app',
    address: '/?edition=pregnancy',
    most: 1.5,
  },
  { what: 'request, against a bare one', page: 'request', measure: 'request', most: 1.5 },
  ...[
    { what: 'opening an article of 5,000 words', page: 'article', measure: 'opening', most: 5 },
    {
      what: 'flick through that article',
      page: 'article',
      first: 'opening',
      measure: 'scrolling',
      most: 3,
    },
    { what: 'flick through a feed of 200 posts', page: 'feed', measure: 'scrolling', most: 3 },
    { what: 'flick through a chat of 500 messages', page: 'chat', measure: 'scrolling', most: 3 },
    { what: 'typing in that chat', page: 'chat', measure: 'typing', most: 3 },
    { what: 'receiving in that chat', page: 'chat', measure: 'receiving', most: 3 },
  ].map((row) => ({ ...row, what: `${row.what}, against a flick through a plain list of the same` })),
].filter(({ what }) => what.includes(ONLY));
if (rows.length === 0) throw new Error(`No row has "${ONLY}" in its name`);

installPackages();
rmSync(folder, { recursive: true, force: true });
mkdirSync(folder, { recursive: true });
console.log('Building…');
if (rows.some(({ address }) => address)) buildBrowserApp({ folder, quiet: true });
for (const page of new Set(rows.flatMap(({ address, page = address && 'empty' }) => page ?? [])))
  buildPage(page);

const phoneRuns = rows.some(({ phone }) => phone) ? runPhone() : [];
const service = await startService();
const browser = await chromium.launch({ executablePath: findChromium() });
try {
  console.log(`The medians of ${RUNS} runs:`);
  for (const row of rows) {
    const { value, measured, bare } = medians(
      row.phone ? phoneRuns.map((run) => run[row.phone]) : await repeat(row),
    );
    const isKept = value <= row.most;
    if (!isKept) process.exitCode = 1;
    console.log(
      `${isKept ? 'kept  ' : 'BROKEN'} ${row.what}: ${value.toFixed(2)} ×, at most ${row.most}`,
      `(${measured.toFixed(1)} ${row.unit ?? 'ms'}, bare ${bare.toFixed(1)})`,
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

/** For each run the times by the names of `phone` above. */
function runPhone() {
  const times = execFileSync('node', [...AS_ON_A_PHONE, '--import', 'tsx', 'scripts/bench/phone.ts'], {
    cwd: root,
    env: { ...process.env, RUNS },
  });
  return JSON.parse(times);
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

async function runOnce({ address, page: name, first, measure }) {
  if (address) {
    const bare = await startTime('/empty.html');
    return { measured: await startTime(address), bare };
  }
  const page = await openPage();
  await page.goto(`${service.url}/${name}.html`, { waitUntil: 'networkidle' });
  const call = (what) => page.evaluate((one) => window.measures[one](), what);
  const protocol = await page.context().newCDPSession(page);
  await protocol.send('Performance.enable');
  const workTime = async () => {
    const { metrics } = await protocol.send('Performance.getMetrics');
    return 1000 * metrics.find((one) => one.name === 'TaskDuration').value;
  };
  /** How long the page was at work. Endless when a flick did not get as far as the finger took it. */
  const timeOf = async (what) => {
    await page.waitForTimeout(REST);
    const before = await workTime();
    const result = await call(what);
    return result === false ? Number.POSITIVE_INFINITY : (await workTime()) - before;
  };
  try {
    if (measure === 'request') return await call(measure);
    if (first) await call(first);
    const measured = await timeOf(measure);
    await call('showPlain');
    return { measured, bare: await timeOf('scrolling') };
  } finally {
    await page.context().close();
  }
}

async function repeat(row) {
  const runs = [];
  for (let count = 0; count < RUNS; count++) runs.push(await runOnce(row));
  return runs;
}

/** Each run compares its own two times, since the machine may be busier in the next. */
function medians(runs) {
  const median = (figure) => runs.map(figure).sort((a, b) => a - b)[Math.floor(runs.length / 2)];
  return {
    measured: median(({ measured }) => measured),
    bare: median(({ bare }) => bare),
    value: median(({ measured, bare }) => (bare === Number.POSITIVE_INFINITY ? bare : measured / bare)),
  };
}
