import type { Page } from '@playwright/test';

import { samples } from '../local/data/members';
import { expect, openScreen, test } from './fixture';
import { signIn } from './support/app';
import { button } from './support/find';

const back = (page: Page) => page.getByRole('button', { name: 'Back' }).click();
const openMenu = (page: Page) => page.getByTestId('tabbaritem_4').click();

async function typeSignIn(page: Page, email: string, password: string): Promise<void> {
  await page.getByTestId('btn_SignIn').click();
  await page.getByTestId('tab_email').click();
  await page.getByTestId('email_login_user_txt').fill(email);
  await page.getByTestId('email_login_pass_txt').fill(password);
  await page.getByTestId('btn_loginBtnCTA').click();
}

/** The names of what the app keeps in the browser. */
const storedNames = (page: Page) =>
  page.evaluate(async () => {
    await journeyHandle.stateSaved();
    return Object.keys(localStorage).join(' ');
  });

test('a new password, a logout that leaves nothing, and the way back in', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  await signInAs(page, 'sara', { lang: 'en' });
  await openMenu(page);
  await button(page, 'Settings').click();
  await button(page, 'Edit Personal Information').click();
  await page.getByText('Change password').click();
  await page.getByTestId('new_password').fill('a new secret');
  await page.getByTestId('new_password_again').fill('a new secret');
  await button(page, 'Save').click();
  await page.getByTestId('alert_action_0').click();
  await back(page);

  expect(await storedNames(page)).toMatch(/memberMobile/);
  await button(page, 'Log Out').click();
  await button(page, 'Yes').click();
  await expect(page.getByRole('tab', { name: 'Home' })).toHaveAttribute('aria-selected', 'true');
  await expect.poll(() => service.sent('POST members/logout').length).toBe(1);
  await expect(page.getByText('سارة')).toHaveCount(0);
  await expect.poll(() => storedNames(page)).not.toMatch(/member|credentials|loggedUser\.\d+\.1/i);

  await openMenu(page);
  await button(page, 'Family members').click();
  await typeSignIn(page, samples.sara.email, 'a new secret');
  await clock.pass(2500);
  await expect(page.getByTestId('add_person')).toBeVisible();
});

test('a logout holds although the app is closed at once, and the server hears of it at the next start', async ({
  page,
  signInAs,
  restart,
  service,
}) => {
  await signInAs(page, 'sara', { lang: 'en', screen: 'QVSettingVC' });
  service.fail('POST members/logout', { status: 503 }, 1);
  await button(page, 'Log Out').click();
  await button(page, 'Yes').click();
  await expect.poll(() => service.sent('POST members/logout').length).toBe(1);
  await restart(page);
  expect(await page.evaluate(() => journeyHandle.isSignedIn())).toBe(false);
  await expect.poll(() => service.sent('POST members/logout').length).toBe(2);
  await expect.poll(() => storedNames(page)).not.toMatch(/farewells/);
});

test('who has signed in since a logout keeps their messages and calls when the server hears of it late', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  await signInAs(page, 'sara', { lang: 'en', screen: 'QVSettingVC' });
  service.fail('POST members/logout', { status: 503 }, 3);
  await button(page, 'Log Out').click();
  await button(page, 'Yes').click();
  await signIn(page, samples.huda.email);
  const registered = () => [...new Set(service.world.phones.map(({ member_id }) => member_id))];
  const { member_id } = service.world.sample.huda;
  await clock.pass(12_000);
  await expect.poll(registered).toContain(member_id);
  expect(service.sent('POST members/logout').length).toBeLessThan(4);
  await clock.pass(30_000);
  await expect.poll(() => service.sent('POST members/logout').length).toBe(4);
  await expect.poll(registered).toEqual([member_id]);
});

test('after a forced logout the next member finds nothing of the last one', async ({
  page,
  open,
  signInAs,
  service,
  clock,
}) => {
  await open(page);
  await expect.poll(() => storedNames(page)).toMatch(/userCountryCode/);
  await clock.settle();
  const ofNobody = (await storedNames(page)).split(' ');

  await signInAs(page, 'sara');
  await page.getByTestId('mood_Sad').click();
  await clock.pass(1800);
  await button(page, 'استمرار').click();
  await page.getByRole('dialog').getByRole('textbox').fill('لم أنم جيداً');
  await button(page, 'استمرار').click();
  await expect(page.getByTestId('header_mood').getByTestId('largeEmojiSad')).toBeVisible();
  await openScreen(page, 'QVConsultationDetails', { consultationId: 3001 });
  await clock.settle();
  await openScreen(page, 'QVSearch');
  await page.getByTestId('searchTextField').fill('سيدامول');
  await page.getByTestId('searchedText3').click();
  await expect
    .poll(() => storedNames(page))
    .toMatch(/currentMoodItem.*SearchHistory|SearchHistory.*currentMoodItem/);
  expect(JSON.stringify(service.phone.records)).not.toContain('لم أنم جيداً');

  await page.evaluate(() => journeyHandle.signOut());
  await clock.settle();
  // That anybody has ever signed in here, and with which build, tells of nobody.
  const isPhones = (name: string) =>
    ofNobody.includes(name) ||
    /(autoLoginFromRedirect|engagementLeft|buildNumber|consultationsAsked)$/.test(name);
  expect((await storedNames(page)).split(' ').filter((name) => !isPhones(name))).toEqual([]);
  expect(service.phone.records).toContainEqual(expect.objectContaining({ operation: 'deleteToken' }));

  await signInAs(page, 'omar');
  await expect(page.getByTestId('largeEmojiSad')).toHaveCount(0);
  await openScreen(page, 'QVSearch');
  await expect(page.getByTestId('popularItem1')).toBeVisible();
  await expect(page.getByTestId(/^historyItem/)).toHaveCount(0);
});

test('an account is deleted at the second try, and the next member finds nothing of it', async ({
  page,
  signInAs,
  service,
}) => {
  await signInAs(page, 'sara', { lang: 'en', os: 'ios' });
  // An iPhone first explains what it is about to ask.
  await button(page, 'Continue').click();
  await openMenu(page);
  await button(page, 'Settings').click();
  const deleteAccount = async () => {
    await button(page, 'Delete account').click();
    await page.getByRole('alertdialog').getByRole('button', { name: 'Continue' }).click();
  };

  service.fail('DELETE members', { status: 500 }, 1);
  await deleteAccount();
  await button(page, 'I Agree').or(button(page, 'OK')).click();
  await Promise.all([page.waitForEvent('load'), deleteAccount()]);
  expect(service.world.members).not.toContain(service.world.sample.sara);

  await expect(page.getByTestId('splash')).toHaveCount(0);
  await openMenu(page);
  await button(page, 'My medical files').click();
  await typeSignIn(page, samples.omar.email, service.world.sample.omar.password ?? '');
  await expect(page.getByText('You have no medical files')).toBeVisible();
  await expect(page.getByText('سارة')).toHaveCount(0);
});

test('the newsletter, the medical files, the help and the other language', async ({ page, signInAs }) => {
  await signInAs(page, 'sara', { lang: 'en' });
  await openMenu(page);
  await page.getByTestId('openNewsLetter').click();
  await page.getByTestId('subscribeNewsLetter').fill('sara@clinic.jo');
  await page.getByRole('dialog').getByRole('button', { name: 'Join' }).click();
  await page.getByTestId('alert_action_0').click();
  await expect(page.getByTestId('openNewsLetter')).toHaveCount(0);

  await button(page, 'My medical files').click();
  await page.getByRole('button', { name: 'فحص الغدة الدرقية.pdf' }).scrollIntoViewIfNeeded();
  // The oldest stands on the second page.
  await expect(button(page, 'بطاقة التأمين.jpg')).toBeAttached();
  await button(page, 'Upload file').click();
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    button(page, 'Upload PDF document').click(),
  ]);
  await chooser.setFiles({
    name: 'تحليل جديد.pdf',
    mimeType: 'application/pdf',
    buffer: Buffer.from('%PDF-1.4'),
  });
  await expect(page.getByText('تحليل جديد.pdf')).toBeInViewport();
  await back(page);

  await button(page, 'Settings').click();
  await button(page, 'Help Center').click();
  await button(page, 'Payment and Subscription').click();
  await button(page, 'Pay by Credit Card').click();
  await expect(page.getByText('Enter your card details')).toBeVisible();
  await back(page);
  await back(page);

  await button(page, 'Change language').click();
  await page.getByRole('radio', { name: 'Arabic' }).click();
  await expect(page.locator('html')).toHaveAttribute('lang', 'ar');
});
