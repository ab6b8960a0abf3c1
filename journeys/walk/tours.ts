import { join } from 'node:path';
import type { Page } from '@playwright/test';

import type { LocalService } from '../../local/service';
import type { TabName } from '../../src/core/navigation';
import { expect, openScreen, test } from '../fixture';
import { routeSamples, type Visit } from '../routeSamples';
import type { Edition } from '../samples/sample';
import type { Clock } from '../support/clock';

/** Few enough to spread over the workers, and enough to be worth the app's start. */
const VISITS_IN_TOUR = 12;
const LONGEST_VISIT = 30_000;

/** `npm run journey -- --routes=QVPHRHome,QVPHRList --shots=shots` sets these. */
const chosenRoutes: string[] = process.env.WALK_ROUTES?.split(',').filter(Boolean) ?? [];
const shotsFolder = process.env.WALK_SHOTS;

const withoutRow = chosenRoutes.filter((route) => !Object.hasOwn(routeSamples, route));
if (withoutRow.length > 0) throw new Error(`No row in journeys/samples/ for ${withoutRow.join(', ')}.`);

export type Look = { edition: Edition; lang: 'ar' | 'en'; viewport: { width: number; height: number } };

export type Stop = {
  page: Page;
  service: LocalService;
  clock: Clock;
  visit: Visit;
  /** Opens the visit's screen afresh, and waits for what it asks of the servers. */
  open(): Promise<void>;
  restart(): Promise<void>;
  /** All that the service has sent, and what the screens were opened with. */
  given(): Promise<string>;
  /** Fails the test, at its end, for these findings and for the faults since the last report. */
  report(findings: string[], detail?: string): Promise<void>;
};

/** Declares the tests that make these visits: each starts the app once, for one visitor. */
export function walk(
  title: string,
  look: Look,
  visits: Visit[],
  inspect: (stop: Stop) => Promise<void>,
): void {
  const { edition, lang, viewport } = look;

  for (const [name, tour] of toursOf(visits)) {
    test(`${title} (${edition}, ${lang}, ${name})`, async ({
      page,
      open,
      signInAs,
      restart,
      service,
      clock,
      faults,
    }, info) => {
      test.setTimeout(info.timeout + tour.length * LONGEST_VISIT);
      await page.setViewportSize(viewport);
      const visitor = tour[0]?.as ?? 'guest';
      if (visitor === 'guest') await open(page, { edition, lang });
      else await signInAs(page, visitor, { edition, lang });

      const found: string[] = [];
      const replies: string[] = [];
      page.on('response', (response) => {
        if (/json/.test(response.headers()['content-type'] ?? ''))
          response.text().then(
            (text) => replies.push(text),
            () => {},
          );
      });
      for (const visit of tour) {
        const params = visit.setUp(service);
        const stop: Stop = {
          page,
          service,
          clock,
          visit,
          async open() {
            if (visit.action) await page.evaluate((action) => journeyHandle.dispatch(action), visit.action);
            if (visit.after) await openScreen(page, visit.after, params).then(clock.settle);
            await openScreen(page, visit.route, params);
            await clock.settle();
          },
          restart: () => restart(page),
          given: async () => [...replies, await page.evaluate(() => journeyHandle.held())].join(),
          async report(findings, detail) {
            const place = detail ? `${visit.title}.${detail}` : visit.title;
            const all = [...faults.take(), ...findings];
            found.push(...all.map((finding) => `${place}: ${finding}`));
            if (!shotsFolder && all.length === 0) return;
            const file = `${place}.${edition}-${lang}.png`;
            await page.screenshot({ path: shotsFolder ? join(shotsFolder, file) : info.outputPath(file) });
          },
        };
        await test
          .step(visit.title, () => inspect(stop))
          .catch((error) => {
            throw new Error([...found, ...faults.take(), `${visit.title}: ${error.message}`].join('\n'));
          });
      }
      expect(found, 'findings').toEqual([]);
    });
  }
}

function toursOf(visits: Visit[]): [name: string, visits: Visit[]][] {
  const chosen = visits.filter(({ route }) => chosenRoutes.length === 0 || chosenRoutes.includes(route));
  return [...new Set(chosen.map(({ as }) => as))].flatMap((visitor) => {
    const own = chosen.filter(({ as }) => as === visitor);
    const tours: [string, Visit[]][] = [];
    for (let start = 0; start < own.length; start += VISITS_IN_TOUR) {
      const tour = own.slice(start, start + VISITS_IN_TOUR);
      tours.push([`${visitor}, from ${tour[0]?.title}`, tour]);
    }
    return tours;
  });
}

/** Looks at the screen that is open; at the tabs, one after the other. */
export async function forEachTab(
  { page, clock, visit }: Stop,
  look: (tab?: string) => Promise<void>,
): Promise<void> {
  if (visit.route !== 'HomePage') return look();
  const selectTab = async (screen: TabName) => {
    await page.evaluate((name) => journeyHandle.selectTab(name), screen);
    await clock.settle();
  };
  // The navigator tells its tabs only once one has been chosen.
  await selectTab('QVMenuTab');
  const tabs = await page.evaluate(() => journeyHandle.tabNames());
  expect(tabs.length, 'tabs').toBeGreaterThan(1);
  for (const tab of tabs) {
    await selectTab(tab);
    await look(tab);
  }
}
