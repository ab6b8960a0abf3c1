/*
 * Opens the visits of each look and gathers what the checks find wrong with the screen, or with
 * each tab of the home page. The findings go to the stop's report, which keeps them until the tour
 * ends, so a finding on one screen doesn't keep the next from being checked. A separate test holds
 * the sample rows against the navigator's routes.
 */
import { expect, test } from '../fixture';
import { routeSamples, visitsOf } from '../routeSamples';
import { accessibilityFaults, endlessLoading, latinWords, layoutFaults, rawTexts } from './findings';
import { forEachTab, type Look, type Stop, walk } from './tours';

/** What slides or fades in with a screen has arrived by then. */
const ENTRANCE = 600;

const looks: Look[] = [
  { edition: 'main', lang: 'ar', viewport: { width: 390, height: 844 } },
  { edition: 'main', lang: 'en', viewport: { width: 360, height: 640 } },
  { edition: 'pregnancy', lang: 'ar', viewport: { width: 360, height: 640 } },
];

test('every route of the navigator has its row of sample parameters', async ({ page, open }) => {
  await open(page);
  const routes = await page.evaluate(() => journeyHandle.routeNames());
  // Sorted, as order doesn't matter: a route without a row fails, and so does a row without a
  // route.
  expect(Object.keys(routeSamples).sort()).toEqual(routes.sort());
});

for (const look of looks) {
  walk('every screen is sound', look, visitsOf(look.edition), async (stop) => {
    const { page, clock } = stop;
    await stop.open();
    await forEachTab(stop, async (tab) => {
      await clock.jump(ENTRANCE);
      // The loading check comes first because it moves the clock on while a spinner shows, so the
      // later ones look at what has loaded.
      const findings = [
        ...(await endlessLoading(stop)),
        ...(await missingContent(stop)),
        ...(await rawTexts(page)),
        ...(look.lang === 'ar' ? await latinWords(stop) : []),
        ...(await layoutFaults(page)),
        ...(await accessibilityFaults(page)),
      ];
      await stop.report(findings, tab);
    });
  });
}

/** With sound parameters and a sound service a screen shows itself, and nothing in its place. */
async function missingContent({ page, visit }: Stop): Promise<string[]> {
  const shown = (await page.evaluate(() => journeyHandle.openRoutes())).at(-1);
  if (shown !== visit.route) return [`${shown} is open in its place.`];
  const fallbacks = page.getByTestId(/^(btn_connectionFailedRetry|no_person)$/).filter({ visible: true });
  if ((await fallbacks.count()) > 0) return ['It shows its fallback.'];
  // Two letters in a row, of any script: "نعم" counts as text, "7" or "5 %" does not.
  const hasWords = /\p{L}{2}/u.test(await page.locator('body').innerText());
  return hasWords || visit.isWordless ? [] : ['It has no text.'];
}
