/*
 * Photographs five start views of the app as PNG files, using a local service and one Chromium.
 * `view` does the work; the awaited calls below it run one after another, because they share that
 * service and its world. A new browser context per view keeps stored values from reaching the next
 * one.
 */
import { createRequire } from 'node:module';
const require = createRequire('/work/main/package.json');
const { chromium } = require('@playwright/test');
const { startService } = require('/work/main/local/service.ts');
const service = await startService({ appFolder: '/tmp/dist-start' });
const browser = await chromium.launch({ executablePath: '/usr/bin/chromium' });
async function view(name: string, url: string, { before = async () => {}, after = async (_: any) => {}, size = { width: 390, height: 844 }, storage = {} }: any = {}) {
  // The reset comes first, so that it can't undo what `before` sets for this view.
  service.reset(); await before();
  const context = await browser.newContext({ viewport: size, isMobile: true, hasTouch: true });
  const page = await context.newPage();
  page.on('console', (m: any) => console.log(name, m.type(), m.text().slice(0, 300))); page.on('pageerror', (e: any) => console.log(name, 'ERR', e.stack));
  // An init script runs before the page's own scripts, so the app finds these values in storage at
  // its very start.
  await page.addInitScript((s: any) => { for (const [k, v] of Object.entries(s)) localStorage.setItem(k, v as string); }, storage);
  await page.goto(service.url + url);
  await page.waitForSelector('[data-testid=splash]', { state: 'detached' }); await page.waitForTimeout(900);
  await after(page);
  await page.screenshot({ path: `/tmp/shots/view-${name}.png` }); await context.close();
}
const force = async () => { service.world.configuration.start.force_user_update = true; service.world.configuration.start.force_pregnancy_update = true; };
await view('update-ar', '/?lang=ar', { before: force });
await view('update-preg', '/?edition=pregnancy', { before: force, size: { width: 360, height: 640 } });
await view('tracking-ar', '/?lang=ar&os=ios');
await view('tracking-en', '/?lang=en&os=ios', { size: { width: 360, height: 640 } });
await view('locked-ar', '/?lang=ar', { storage: { bioAuthSettings: '{"seen":true,"authType":"fingerprint","active":true}' } });
await browser.close(); await service.close(); process.exit(0);
