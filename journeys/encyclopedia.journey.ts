/*
 * Walks through the medical reference pages: drugs, terms, brands and lab tests. Each journey
 * opens a list or page directly, narrows it by tab, letter, panel or name, and checks the text
 * that a reader would see. Opened pages can lie on top of each other, so the helpers look for the
 * last match, which is the page in front.
 */
import type { Page } from '@playwright/test';

import { expect, openScreen, test } from './fixture';
import { lastButton as button } from './support/find';
import { scrollTo } from './support/scrollTo';

const field = (page: Page) => page.getByTestId('list_search_txt');
const pageName = (page: Page) => page.getByTestId('page_name').last();

test('the drugs are read by page, letter and name, and a quick switch of tabs mixes nothing up', async ({
  page,
  open,
  service,
  clock,
}) => {
  await open(page);
  // Holds back the list of the first tab so that its answer comes after the switch to the other
  // tab. No brand may then appear among the scientific names.
  service.delay('GET drug-commercials', 400);
  await openScreen(page, 'QVTermsList', { termTypeId: '10', title: 'الأدوية' });
  await page.getByRole('tab', { name: 'الأسماء العلمية' }).click();
  await clock.settle();
  await expect(page.getByTestId(/^commercial_/)).toHaveCount(0);
  await scrollTo(page, page.getByTestId(/^drug_/).first(), page.getByText('وارفارين'));

  await page.getByTestId('letter_ب').click();
  await expect(page.getByTestId(/^drug_/).first()).toContainText('باراسيتامول');
  await expect(page.getByText('أملوديبين')).toHaveCount(0);

  await field(page).fill('فورم');
  // The search doesn't follow the typing at once, so app time has to pass before the results are
  // read.
  await clock.pass(500);
  await expect(page.getByTestId(/^drug_/)).toHaveText(['ميتفورمين(Metformin)']);
  // Letter and name exclude each other: typing a name releases the letter, and pressing a letter
  // below empties the field.
  await expect(page.getByTestId('letter_ب')).not.toBeChecked();

  await page.getByTestId('letter_ب').click();
  await expect(field(page)).toHaveValue('');
  await page.getByTestId('drug_501').click();
  await expect(pageName(page)).toHaveText('باراسيتامول');
});

test('a term leads to others and back, after a first load that failed', async ({ page, open, service }) => {
  await open(page, { screen: 'QVTermsList', params: { termTypeId: 1, title: 'الأمراض' } });
  // The letters take no press before.
  await expect(page.getByTestId(/^term_/).first()).toBeVisible();
  await page.getByTestId('letter_س').click();
  // Fails one time only, so that the retry gets the real term.
  service.fail('GET terms/20699', { status: 500 }, 1);
  await page.getByTestId('term_20699').click();
  await page.getByTestId('connectionFailedRetry').click();
  await expect(pageName(page)).toHaveText('السكري');

  await button(page, 'تشخيص السكري').click();
  await expect(page.getByText('أقل من 5.7')).toBeVisible();
  await page.getByRole('link', { name: 'ارتفاع ضغط الدم', exact: true }).click();
  await expect(pageName(page)).toHaveText('ارتفاع ضغط الدم');
  // Going back must find the earlier term as it was left, with its section still unfolded; nothing
  // is pressed again before the figure is checked.
  await button(page, 'رجوع').click();
  await expect(page.getByText('أقل من 5.7')).toBeVisible();

  await button(page, 'حاسبة كتلة الجسم').click();
  await expect(page.locator('iframe')).toHaveAttribute('src', /calculators\/6/);
});

test("a brand's page tells of its drug, with every number as it was written", async ({ page, open }) => {
  await open(page, {
    screen: 'QVDrugDetailsVC',
    params: { drugId: 7002, drugType: 'commercial' },
  });
  await expect(pageName(page)).toHaveText('سيدامول للأطفال');
  await expect(page.getByText('باراسيتامول - Paracetamol')).toBeVisible();
  // Every heading names the drug and not the brand, although the page was opened for the brand.
  // The texts hold decimals, subscripts and units that must come through unchanged.
  for (const [heading, text] of [
    ['نبذة عن', 'C₈H₉NO₂'],
    ['الجرعات', '2.5 مل للصغرى، 5 مل للكبرى'],
    ['الشكل الصيدلاني', 'شراب 120 ملغ / 5 مل'],
    ['الأسماء التجارية', 'سيدامول للأطفال - Sedamol Kids'],
  ] as const) {
    await button(page, new RegExp(`${heading}.* باراسيتامول`)).click();
    await expect(page.getByText(text)).toBeVisible();
  }
});

test('a lab test is found in its panel or by name, and its range reads from low to high', async ({
  page,
  open,
  clock,
}) => {
  await open(page, { screen: 'QVLaboratories', params: { title: 'المختبرات الطبية' } });
  await page.getByTestId('panel_2').click();
  await field(page).fill('فيتامين');
  await clock.pass(500);
  await expect(page.getByTestId('lab_306')).toBeVisible();
  // A search lists the tests themselves, so the panels disappear while there is a name in the
  // field.
  await expect(page.getByTestId('panel_2')).toHaveCount(0);

  // With the field empty the panels return, and the test can be pressed without opening its panel
  // again.
  await field(page).fill('');
  await clock.pass(500);
  await page.getByTestId('lab_305').click();
  const range = page.getByTestId('man_normal_range_value');
  await expect(range).toContainText('13.5 - 17.5');
  // On a page that reads from right to left the range could appear as 17.5 - 13.5, so its
  // direction is fixed.
  await expect(range).toHaveCSS('direction', 'ltr');
  await button(page, /^نتائج فحص/).click();
  // The unit starts with an invisible left-to-right mark, which keeps the number and the slash in
  // order within Arabic text.
  await expect(page.getByText('\u200E10⁹/L')).toHaveCount(2);
});
