/*
 * Opens each screen named in the route files by its address, in several combinations of member,
 * edition, language and window size. The names are gathered once, when the file loads, and one
 * long test for each look then walks through them and stops at the first screen that throws or
 * shows no words.
 */
import { readdirSync, readFileSync } from 'node:fs';

import { expect, test } from './fixture';

const looks = [
  { name: 'sara', edition: 'main', lang: 'ar', size: { width: 390, height: 844 } },
  { name: 'sara', edition: 'main', lang: 'en', size: { width: 360, height: 640 } },
  { name: 'mona', edition: 'pregnancy', lang: 'ar', size: { width: 360, height: 640 } },
] as const;

/** A cover without anything on it, which other screens open for a moment. */
const EMPTY_ON_PURPOSE = ['QVBlank'];

/**
 * Paths are relative, so the run has to start in the project's root. The pattern takes only route
 * lines indented by two spaces; a route written differently would be left out without notice.
 */
const screens = readdirSync('src')
  .map((folder) => `src/${folder}/routes.ts`)
  .flatMap((file) => {
    try {
      return [...readFileSync(file, 'utf8').matchAll(/^ {2}(QV\w+): \(\) => require/gm)];
    } catch {
      // Folders without a route file simply add no screens.
      return [];
    }
  })
  .map(([, screen]) => screen ?? '')
  .filter((screen) => !EMPTY_ON_PURPOSE.includes(screen));

// A link or a message can open any screen, also without what the screen would be given inside the app.
for (const { name, edition, lang, size } of looks) {
  test(`every screen opens by its name (${edition}, ${lang})`, async ({ page, signInAs }, info) => {
    test.setTimeout(screens.length * 20_000);
    const faults: string[] = [];
    page.on('pageerror', (error) => faults.push(error.message));
    await page.setViewportSize(size);
    await signInAs(page, name, { edition, lang });
    for (const screen of screens) {
      const address = new URL(page.url());
      address.search = String(new URLSearchParams({ edition, lang, open: screen }));
      await page.goto(String(address));
      await expect(page.getByTestId('splash')).toHaveCount(0, { timeout: 30_000 });
      // Two letters in a row, of any script, count as text. The visible text is read, so hidden
      // words don't save a blank screen.
      await expect(page.locator('body'), screen).toHaveText(/\p{L}{2}/u, { useInnerText: true });
      await page.screenshot({ path: info.outputPath(`${screen}.png`) });
      expect(faults, screen).toEqual([]);
    }
  });
}
