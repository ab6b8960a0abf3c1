import type { Page } from '@playwright/test';

import type { LocalService } from '../../local/service';
import { type Visit, visitsOf } from '../routeSamples';
import { endlessLoading } from './findings';
import { forEachTab, type Stop, walk } from './tours';

const viewport = { width: 360, height: 640 };

/** What every request gets in place of its answer. */
const replies: Record<string, Parameters<LocalService['fail']>[1]> = {
  offline: 'no answer',
  failure: { status: 500 },
  page: { status: 200, text: '<html><body>Please sign in to this network.</body></html>' },
  null: { status: 200, text: 'null' },
  record: { status: 200, body: {} },
  list: { status: 200, body: [null, {}, 7] },
};

/** Longer than an alert or a sheet takes to come or go. */
const LAYER_MOVE = 600;
const WAY_BACK = /^(رجوع|إغلاق|إلغاء|تصغير النافذة ومتابعة الانتظار)$/;

const mainVisits = visitsOf('main');
const isOwnOfPregnancy = ({ route, title }: Visit) =>
  route === 'HomePage' || !mainVisits.some((one) => one.title === title);

const title = 'every screen outlasts a failing service';
walk(title, { edition: 'main', lang: 'ar', viewport }, mainVisits, inspect);
walk(
  title,
  { edition: 'pregnancy', lang: 'ar', viewport },
  visitsOf('pregnancy').filter(isOwnOfPregnancy),
  inspect,
);

async function inspect(stop: Stop): Promise<void> {
  const { service, clock, visit } = stop;
  for (const [name, reply] of Object.entries(replies)) {
    const asked = service.requests.length;
    service.fail(/./, reply);
    // The tabs come with the app's start, and so do its requests.
    await (visit.route === 'HomePage' ? stop.restart() : stop.open());
    await forEachTab(stop, async (tab) => {
      await clock.jump(LAYER_MOVE);
      await stop.report(await endlessLoading(stop), tab ? `${tab}.${name}` : name);
    });
    const findings = [...(await missingWayBack(stop)), ...(await lostMember(stop))];
    if (findings.length > 0) await stop.report(findings, `${name}.back`);
    service.recover();
    // A screen that asks for nothing is the same under every reply.
    if (service.requests.length === asked) return;
  }
}

/** By the screen's own controls, since an iPhone has no back key. */
async function missingWayBack({ page, clock, visit }: Stop): Promise<string[]> {
  if (visit.route === 'HomePage' || visit.isOneWay) return [];
  // An alert that has come late takes no touch until it has moved in.
  await clock.jump(LAYER_MOVE);
  // An alert may stand before the way back, and a question after it.
  for (let presses = 0; presses < 4; presses += 1) {
    if (!(await page.evaluate(() => journeyHandle.openRoutes())).includes(visit.route)) return [];
    if (!(await pressWayOut(page))) break;
    await clock.jump(LAYER_MOVE);
  }
  return ['There is no way back.'];
}

async function pressWayOut(page: Page): Promise<boolean> {
  const ofLayers = await page.locator('[role=alertdialog], [role=dialog]').getByRole('button').all();
  const ofScreen = await page.getByRole('button', { name: WAY_BACK }).all();
  for (const button of [...ofLayers.reverse(), ...ofScreen]) {
    if (!(await button.evaluate(isUncovered))) continue;
    await button.click();
    return true;
  }
  return false;
}

function isUncovered(element: Element): boolean {
  element.scrollIntoView({ block: 'nearest' });
  const { x, y, width, height } = element.getBoundingClientRect();
  return element.contains(document.elementFromPoint(x + width / 2, y + height / 2));
}

async function lostMember({ page, visit }: Stop): Promise<string[]> {
  const isSignedIn = await page.evaluate(() => journeyHandle.isSignedIn());
  return isSignedIn || visit.as === 'guest' ? [] : ['The member has been signed out.'];
}
