/*
 * Checks the tab bar and the way back in the running app. Each test opens the app itself, signed
 * in or not, so none leans on what another left behind. Tabs are found by their accessible names,
 * which must therefore match the edition and language the test starts with.
 */
import { expect, test } from './fixture';
import { button, lastButton, reaches, tapTwice } from './support/find';

const looks = [
  { edition: 'main', lang: 'ar', tabs: ['الرئيسية', 'المحتوى', 'سؤال وجواب', 'المزيد'] },
  { edition: 'main', lang: 'en', tabs: ['Home', 'Consultations', 'Notifications', 'More'] },
  {
    edition: 'pregnancy',
    lang: 'ar',
    tabs: ['مشوار الحمل', 'الأدوات', 'تحدثي مع طبيب', 'المنتدى', 'المزيد'],
  },
] as const;

for (const { edition, lang, tabs } of looks) {
  test(`a member can open every tab (${edition}, ${lang})`, async ({ page, signInAs }) => {
    await signInAs(page, edition === 'pregnancy' ? 'huda' : 'sara', { edition, lang });
    for (const name of tabs) {
      // A name matches in part, so "Notifications" also finds the tab while it reads
      // "Notifications, 2".
      const tab = page.getByRole('tab', { name });
      await tab.click();
      await expect(tab).toHaveAttribute('aria-selected', 'true');
    }
  });
}

test('the notification centre counts what is new, and lists it', async ({ page, signInAs }) => {
  await signInAs(page, 'sara', { lang: 'en' });
  await page.getByRole('tab', { name: 'Notifications, 2' }).click();
  await expect(page.getByText('The doctor has written your recommendations')).toBeVisible();
  // Exact, since a match in part would still accept the name with its count.
  await expect(page.getByRole('tab', { name: 'Notifications', exact: true })).toBeVisible();
});

test.describe('on a narrow phone', () => {
  test.use({ viewport: { width: 360, height: 640 } });

  test('the labels of the pregnancy tabs stand apart', async ({ page, open }) => {
    await open(page, { edition: 'pregnancy' });
    // Widths measured before the fonts have loaded could be those of a fallback font.
    await page.evaluate(() => document.fonts.ready);
    const labels = await page
      .getByTestId(/^tabbarItem\d/)
      .evaluateAll((all) => all.map((label) => label.getBoundingClientRect().toJSON()));
    // The tabs run from right to left, and slice shifts the index, so labels[place] is the
    // neighbour on the right: its left edge at 290 and this right edge at 270 leave 20.
    const gaps = labels.slice(1).map((label, place) => labels[place].left - label.right);
    // Five tabs leave four gaps. With no labels found, Math.min would give Infinity and pass.
    expect(gaps).toHaveLength(4);
    expect(Math.min(...gaps)).toBeGreaterThan(12);
  });
});

test('a double tap on the way back closes one screen', async ({ page, signInAs }) => {
  await signInAs(page, 'sara', { lang: 'en', screen: 'QVPHRFamilyList' });
  await button(page, 'Add another person').click();
  await reaches(page, 'QVAddEditPHRPerson');
  await tapTwice(lastButton(page, 'Back'), 'Add another person');
  await page.waitForTimeout(50);
  await reaches(page, 'QVPHRFamilyList');
});
