import type { Page } from '@playwright/test';

import { expect, openScreen, test } from './fixture';
import { topRoute } from './support/find';

/** Longer than every wait between a message and what it opens. */
const ALL_WAITS = 5000;
const SEARCH_AFTER = 1000;

const shownPage = (page: Page) => page.getByTestId('article_page').filter({ visible: true });
const titled = (page: Page, name: string) => shownPage(page).getByRole('heading', { name });
const back = (page: Page) => page.getByRole('button', { name: 'رجوع' }).filter({ visible: true }).click();

/** What the app hands to the share sheet from now on. */
async function watchSharing(page: Page): Promise<string[]> {
  const texts: string[] = [];
  await page.exposeFunction('shared', (text: string) => texts.push(text));
  await page.evaluate('navigator.share = async ({ text }) => shared(text)');
  return texts;
}

test('an article is found, read in a larger font, shared and rated, and leads on', async ({
  page,
  open,
  clock,
}) => {
  await open(page);
  const shared = await watchSharing(page);
  await page.getByRole('tab', { name: 'المحتوى' }).click();
  await page.getByTestId('section_articles').click();
  await expect(page.getByTestId('card_1')).toBeVisible();
  await page.getByTestId('content_search_txt').fill('خمس عادات');
  await clock.pass(SEARCH_AFTER);
  await expect(page.getByTestId('card_1')).toBeHidden();
  await page.getByRole('button', { name: 'خمس عادات تضبط السكر' }).click();

  const article = shownPage(page);
  const units = article.getByText('والأمر نفسه');
  await expect(units).toContainText(/kg\/m².*10⁹/);
  await expect(article).not.toContainText(/inRead_ad|محتويات المقال/);
  await article.getByRole('radio', { name: 'A++' }).click();
  await expect(units).toHaveCSS('font-size', '24px');
  await expect(article.getByTestId('call_doctor_row')).toHaveCount(1);

  await article.getByTestId('touchable_ic_share_question').click();
  await expect.poll(() => shared).toEqual(['https://www.example.com/مقالات-طبية/4001']);
  await article.getByTestId('answer_isUseful').click();

  await article.getByRole('link', { name: 'كيف يُقاس الضغط في البيت' }).click();
  await expect(titled(page, 'كيف يُقاس الضغط في البيت؟')).toBeVisible();
  await expect(article.getByTestId('answer_isUseful')).not.toBeChecked();
  await back(page);
  await article.getByText('العناية بالقدمين مع السكري').click();
  await expect(titled(page, 'العناية بالقدمين مع السكري')).toBeVisible();

  await openScreen(page, 'QVArticleDetailsVC', { contentType: 'article', contentId: '4001' });
  await expect(article.getByTestId('answer_isUseful')).toBeChecked();
});

test('a link and a message open their item, and a video plays', async ({ page, open, service, clock }) => {
  await open(page);
  await service.phone.send('link', { url: encodeURI('https://www.example.com/اخبار-طبية/4102') });
  await clock.pass(ALL_WAITS);
  await expect(titled(page, 'دراسة: المشي السريع يحمي القلب')).toBeVisible();

  await service.phone.send('push-tap', { data: { redirect_to: 'newsList' } });
  await clock.pass(ALL_WAITS);
  await expect(page.getByRole('tab', { name: 'أخبار', selected: true })).toBeVisible();

  await service.phone.send('push-tap', { data: { redirect_to: 'video', redirect_id: '4202' } });
  await clock.pass(ALL_WAITS);
  await expect(titled(page, 'تمارين آمنة للحامل')).toBeVisible();
  await page.getByTestId('play_video').click();
  await expect.poll(() => topRoute(page)).toBe('QVVPlayer');
  await expect
    .poll(() => page.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime))
    .toBeGreaterThan(0);
});

test('interests are chosen, and kept by the service', async ({ page, signInAs, service }) => {
  service.world.sample.sara.interests = [39, 57];
  await signInAs(page, 'sara', { lang: 'en', screen: 'QVMyInterest', params: { source: 'more menu' } });
  await page.getByRole('button', { name: 'Delete Diabetes' }).click();
  await page.getByTestId('interests_search_txt').fill('Nutr');
  await expect(page.getByRole('checkbox')).toHaveCount(1);
  await page.getByRole('checkbox', { name: 'Nutrition' }).click();
  await page.getByRole('button', { name: 'Save information' }).click();
  await expect.poll(() => topRoute(page)).toBe('HomePage');
  expect(service.world.sample.sara.interests).toEqual([57, 9]);
});

test('a post of the blog is read to its end and thanked for once', async ({ page, signInAs, service }) => {
  await signInAs(page, 'sara', { lang: 'en', screen: 'QVBlogsView' });
  const post = page.getByTestId('blog_1');
  await expect(page.getByTestId('blog_2').getByText('Read more')).toHaveCount(0);
  await post.getByText('Read more').click();
  await expect(post).toContainText('311 views');
  await post.getByTestId('blog_like').dblclick();
  await expect(post).toContainText('13 likes');
  expect(service.sent('POST blogs/thanks/1')).toHaveLength(1);

  await openScreen(page, 'QVBlogsView');
  await expect(post).toContainText('13 likes');
  await expect(post.getByTestId('blog_like')).toBeDisabled();
});
