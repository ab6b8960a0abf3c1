import type { Page } from '@playwright/test';

import { expect, test } from './fixture';
import { scrollTo } from './support/scrollTo';

const OPENING_MS = 1800;
const TYPE_CHANGE_MS = 1000;

const field = (page: Page) => page.getByTestId('searchTextField').last();
const chip = (page: Page, name: string) => page.getByRole('checkbox', { name, exact: true });
const hits = (page: Page, index = '') => page.getByTestId(new RegExp(`^hit_${index}`));
const count = (page: Page) => page.getByTestId('numberOfHits');
const leave = (page: Page) => page.getByTestId('headerBackButton').last().click();

test('every type has its own hits, and doctors are narrowed down by specialty', async ({
  page,
  open,
  clock,
}) => {
  await open(page, { lang: 'en', screen: 'QVSearchDetails', params: { keyword: '' } });
  for (const [label, index] of [
    ['Questions', 'questions'],
    ['Articles', 'article-lists'],
    ['Videos', 'videos'],
    ['Medications', 'drugs'],
    ['Terms', 'terms'],
    ['Labs', 'labs'],
    ['News', 'news_articles'],
    ['Doctors', 'locations'],
  ] as const) {
    await chip(page, label).click();
    await clock.pass(TYPE_CHANGE_MS);
    await expect(hits(page, index).first()).toBeVisible();
    await expect(hits(page, `(?!${index})`)).toHaveCount(0);
    if (index !== 'locations') await chip(page, label).click();
  }

  await chip(page, 'أطفال').click();
  await expect(hits(page)).toHaveText([/هند الزين/]);
  await chip(page, 'جلدية').click();
  await expect(hits(page)).toHaveCount(2);
  await chip(page, 'أطفال').click();
  await expect(hits(page)).toHaveText([/عادل صبري/]);
});

test('a search pages on, follows the typing, opens its hit and is remembered', async ({
  page,
  open,
  clock,
}) => {
  await open(page, { screen: 'QVSearch' });
  await field(page).fill('رافد');
  await page.getByTestId('searchedText3').click();
  await clock.pass(OPENING_MS);
  await expect(count(page)).toHaveText('26');
  await scrollTo(page, hits(page).first(), page.getByText('هيدروكورتيزون رافد'));

  await field(page).fill('سيدامول');
  await clock.pass(3000);
  await expect(hits(page)).toHaveCount(2);
  await page.getByTestId('hit_drugs_7002').click();
  await expect(page.getByTestId('page_name')).toHaveText('باراسيتامول');

  // The phone's own way back, twice.
  await page.goBack();
  await expect(page.getByTestId('page_name')).toHaveCount(0);
  await page.goBack();
  await expect(count(page)).toHaveCount(0);
  await field(page).fill('');
  await expect(page.getByTestId(/^historyItem/)).toHaveText(['سيدامول', 'رافد']);
  await page.getByTestId('popularItem1').click();
  await clock.pass(OPENING_MS);
  await expect(page.getByTestId('searchedText')).toHaveText('الحمل والولادة');
  await expect(hits(page).first()).toBeVisible();
  await hits(page).first().click();
  await clock.settle();
  await page.goBack();
  await expect(hits(page).first()).toBeVisible();
  await leave(page);
  await expect(page.getByTestId('historyItem0')).toHaveText('الحمل والولادة');
});

test('without a network the search offers another try, and shows no hits of the text before', async ({
  page,
  open,
  service,
  clock,
}) => {
  await open(page, { lang: 'en', screen: 'QVSearchDetails', params: { keyword: 'السكري' } });
  await clock.pass(OPENING_MS);
  await expect(hits(page).first()).toBeVisible();

  await page.context().setOffline(true);
  await field(page).fill('فيتامين');
  await field(page).press('Enter');
  const retry = page.getByRole('button', { name: /Retry/ });
  await expect(retry).toBeVisible();
  await expect(hits(page)).toHaveCount(0);

  service.fail(/^POST .*all$/, { status: 500 }, 1);
  await page.context().setOffline(false);
  await clock.settle();
  await expect(hits(page)).toHaveCount(0);
  await retry.click();
  await expect(hits(page).first()).toBeVisible();

  await field(page).fill('qqq');
  await field(page).press('Enter');
  await expect(page.getByText('No Search Results')).toBeVisible();
});
