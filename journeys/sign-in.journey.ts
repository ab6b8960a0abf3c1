/*
 * Drives the ways into the app and what keeps a member in: password, vendor accounts, fingerprint,
 * the lock and a restart. Most tests walk from the menu to the sign-in form and end by looking for
 * the member's email there. The local service plays both the server and the phone: it records what
 * was sent, fails on request and gives the answers of account dialogs and fingerprint checks. Such
 * answers are shared state and must be set before the step that asks for them.
 */
import type { Page } from '@playwright/test';

import { samplePassword } from '../local/data/members';
import type { LocalService } from '../local/service';
import { expect, openScreen, test } from './fixture';
import { fillCode, moveTo } from './support/app';

const MINUTE = 60_000;

const menuTab = (page: Page) => page.getByTestId('tabbaritem_4');
const signInButton = (page: Page) => page.getByTestId('btn_loginBtnCTA');
const passwordField = (page: Page) => page.getByTestId('email_login_pass_txt');

/** What was sent with the last sign-in. */
const loginSent = (service: LocalService) => service.sent('POST members/login').at(-1)?.body;

/** From the menu, as a guest would. */
async function openSignIn(page: Page, os = 'android'): Promise<void> {
  // An iPhone first explains what it is about to ask.
  if (os === 'ios') await page.getByRole('button', { name: 'Continue' }).click();
  await menuTab(page).click();
  await page.getByTestId('btn_emailLoginActionBtn').click();
  await page.getByTestId('btn_SignIn').click();
  // Callers fill the form right after this, so it has to be there before the helper returns.
  await expect(signInButton(page)).toBeVisible();
}

/** The menu is back, and shows whose it is. */
async function expectMember(page: Page, email: string): Promise<void> {
  // The form must have left the page altogether. The email alone would not show that the sign-in
  // screen has closed.
  await expect(signInButton(page)).toHaveCount(0);
  await expect(page.getByText(email)).toBeVisible();
}

test('a phone number and a password, after a wrong one', async ({ page, open, restart, service }) => {
  await open(page);
  await openSignIn(page);
  // The digits of 0790000001 as an Arabic keyboard types them. The request below carries
  // 962790000001: western digits, with 962 in place of the leading zero.
  await page.getByTestId('mobile_num_field').fill('٠٧٩٠٠٠٠٠٠١');
  await passwordField(page).fill('short');
  await signInButton(page).click();
  await expect(page.getByRole('alert')).toHaveText(/6/);
  // Five letters are too few, and the app says so by itself without asking the service.
  expect(service.sent('POST members/login')).toHaveLength(0);

  // Long enough to pass the app's own check, so this refusal comes from the service.
  await passwordField(page).fill('not-the-one');
  await signInButton(page).click();
  await expect(page.getByText('رقم الهاتف أو البريد أو كلمة السر غير صحيحة.')).toBeVisible();

  await passwordField(page).fill(samplePassword);
  // The Enter key has to send the form just as the button does.
  await passwordField(page).press('Enter');
  await expectMember(page, 'sara@example.com');
  // An exact comparison, so a further field in the request would fail it. It looks at the last
  // request, as the wrong password was sent before.
  expect(loginSent(service)).toEqual({
    login_method: 'mobile',
    mobile: '962790000001',
    password: samplePassword,
  });

  await restart(page);
  await menuTab(page).click();
  await expect(page.getByText('sara@example.com')).toBeVisible();
});

// The button's name and the name sent to the service differ for Google: gmail is clicked, google
// is sent. The constant types let the vendor serve as a key of the member's vendors.
for (const [method, vendor, os] of [
  ['gmail', 'google', 'android'],
  ['facebook', 'facebook', 'android'],
  ['apple', 'apple', 'ios'],
] as const) {
  test(`an account of ${vendor}`, async ({ page, open, service }) => {
    const sara = service.world.members.find((member) => member.email === 'sara@example.com');
    // The token that the phone hands over for this account. Without the link to Sara the service
    // would not know whose it is.
    if (sara) sara.vendors[vendor] = `${vendor}-sara`;
    await open(page, { lang: 'en', os });
    await openSignIn(page, os);

    // A dialog that the user closes leaves everything as it was.
    service.phone.chooseAccount(null);
    await page.getByTestId(`auth_method_${method}_btn`).click();
    // The app must have stopped waiting before the button can be used for the second try.
    await expect(page.getByTestId('loader')).toHaveCount(0);

    service.phone.chooseAccount('sara');
    await page.getByTestId(`auth_method_${method}_btn`).click();
    await expectMember(page, 'sara@example.com');
    expect(loginSent(service)).toEqual({ login_method: vendor, access_token: `${vendor}-sara` });
  });
}

test('who comes by Google and proves the phone of their account is in', async ({ page, open, service }) => {
  await open(page, { lang: 'en' });
  await openSignIn(page);
  // An account that no member is linked to, so the app goes on to the terms and a phone number
  // instead of the menu.
  service.phone.chooseAccount('new');
  await page.getByTestId('auth_method_gmail_btn').click();
  await page.getByTestId('terms').click();
  // The sign-in form has a field with the same test id and may still be in the page below. The
  // number typed is that of Sara's existing account.
  await page.getByTestId('mobile_num_field').last().fill('0790000001');
  await page.getByTestId('btn_continue').click();
  await fillCode(page, '123456');
  await menuTab(page).click();
  await expect(page.getByText('sara@example.com')).toBeVisible();
});

test('a service that fails is no reason to register anew', async ({ page, open, service }) => {
  await open(page, { lang: 'en' });
  await openSignIn(page);
  // Only the next sign-in fails, so the second click on the same button goes through. The app must
  // show an error in between, not the registration.
  service.fail('members/login', { status: 503 }, 1);
  await page.getByTestId('auth_method_gmail_btn').click();
  await page.getByRole('button', { name: 'OK', exact: true }).click();
  await page.getByTestId('auth_method_gmail_btn').click();
  await expectMember(page, 'sara@example.com');
});

test('a fingerprint opens the app from the next start on', async ({ page, open, restart, service }) => {
  await open(page);
  await menuTab(page).click();
  await page.getByTestId('btn_emailLoginActionBtn').click();
  await page.getByTestId('btn_useFingerprint').click();
  await expect(page.getByRole('checkbox')).toBeChecked();
  await page.getByTestId('tab_email').click();
  // The space at the end is meant: the sign-in has to succeed in spite of it.
  await page.getByTestId('email_login_user_txt').fill('sara@example.com ');
  await passwordField(page).fill(samplePassword);
  await signInButton(page).click();
  await expectMember(page, 'sara@example.com');

  // Set before the restart, so that a check that the app begins while starting is dismissed too.
  service.phone.answers['biometrics/check'] = 'dismissed';
  await restart(page);
  const verify = page.getByTestId('btn_verifyToLogin');
  await verify.click();
  await expect(verify).toBeVisible();
  service.phone.answers['biometrics/check'] = 'passed';
  // Clicks until the button has gone and gives each click a second to work, so that one click
  // without effect does not fail the test.
  await expect(async () => {
    await verify.click();
    await expect(verify).toHaveCount(0, { timeout: 1000 });
  }).toPass();
  await menuTab(page).click();
  await expect(page.getByText('sara@example.com')).toBeVisible();
});

test('the lock covers an app that is left, and closes it after five minutes away', async ({
  page,
  signInAs,
  clock,
  service,
}) => {
  await signInAs(page, 'sara', { lang: 'en', screen: 'QVAuthOptionsSettings' });
  await page.getByRole('switch').click();
  await openScreen(page, 'QVPHRFamilyList');
  const family = page.getByRole('button', { name: 'Add another person' });
  const verify = page.getByTestId('btn_verifyToLogin');
  // A trial click only checks that the button could be clicked, which fails while something covers
  // it. Nothing is opened.
  await family.click({ trial: true });

  // With this answer no check can open the app, so the family showing again after four minutes
  // means that it was never locked.
  service.phone.answers['biometrics/check'] = 'dismissed';
  await moveTo(page, 'hidden');
  await expect(page.getByTestId('cover')).toBeVisible();
  await clock.jump(4 * MINUTE);
  await moveTo(page, 'visible');
  await family.click({ trial: true });

  await moveTo(page, 'hidden');
  // Exactly five minutes already count as too long.
  await clock.jump(5 * MINUTE);
  await moveTo(page, 'visible');
  await expect(verify).toBeVisible();
  // The screen must be out of the page while locked, not merely covered.
  await expect(family).toHaveCount(0);
  // The check that the lock begins by itself.
  await clock.settle();
  // Changed only once the lock's own check has ended. Otherwise that check could pass and take the
  // button away before the click.
  service.phone.answers['biometrics/check'] = 'passed';
  await verify.click();
  await family.click({ trial: true });
});

test('who asked for the family as a guest gets there by signing in', async ({ page, open }) => {
  await open(page);
  await menuTab(page).click();
  await page.getByRole('button', { name: 'أفراد العائلة' }).click();
  await page.getByTestId('btn_SignIn').click();
  await page.getByTestId('tab_email').click();
  await page.getByTestId('email_login_user_txt').fill('sara@example.com');
  await passwordField(page).fill(samplePassword);
  await signInButton(page).click();
  await expect(page.getByTestId('add_person')).toBeVisible();
  // Going back leads to the menu, so the sign-in screen is no longer in between.
  await page.getByRole('button', { name: 'رجوع' }).last().click();
  await expect(page.getByText('sara@example.com')).toBeVisible();
});

test('the sign-in changes its language, and leads on in it', async ({ page, open }) => {
  await open(page);
  await openSignIn(page);
  await page.getByTestId('languageSwitch').last().click();
  await expect(page.locator('html')).toHaveAttribute('lang', 'en');
  await expect(page.getByTestId('splash')).toHaveCount(0);
  // The app has started anew in English and stands at its tabs, so the way to the form is walked
  // again.
  await openSignIn(page);
  await expect(page.getByText('Forgot password?')).toBeVisible();
});

test('the terms load at the second try, and lead back', async ({ page, open, service }) => {
  // Must be set before the app opens, as the terms are the first screen and load at once.
  service.fail('about-uses', { status: 500 }, 1);
  await open(page, { lang: 'en', screen: 'QVTermsAndConditions' });
  await page.getByRole('button', { name: /Retry/ }).click();
  await expect(page.getByText('Your health record belongs to you')).toBeVisible();
  await page.getByRole('button', { name: 'Continue' }).click();
  await expect(menuTab(page)).toBeVisible();
});

test('a phone whose date is a hundred days ahead signs in, and stays so', async ({
  page,
  open,
  restart,
  service,
}) => {
  await open(page, { lang: 'en' });
  // 8,640,000,000 milliseconds, added to the page's clock before the sign-in so that the new token
  // is received under the wrong date.
  await page.evaluate((ahead) => pageClock.setAhead(ahead), 100 * 24 * 60 * MINUTE);
  await openSignIn(page);
  await page.getByTestId('tab_email').click();
  await page.getByTestId('email_login_user_txt').fill('sara@example.com');
  await passwordField(page).fill(samplePassword);
  await signInButton(page).click();
  await expectMember(page, 'sara@example.com');
  await restart(page);
  await menuTab(page).click();
  await expect(page.getByText('sara@example.com')).toBeVisible();
  // A token judged by the phone's date alone could look expired at once. No refresh is sent,
  // neither after the sign-in nor after the restart.
  expect(service.sent('POST members/refresh-token')).toHaveLength(0);
});

test('a full phone starts, and who logs out there has left', async ({ page, signInAs, restart }) => {
  await signInAs(page, 'sara', { lang: 'en' });
  await restart(page);
  // From here on nothing can be stored or removed.
  await page.addInitScript(() => {
    // Removing fails as well as writing, so the app cannot log out by simply deleting what it has
    // stored.
    const refuse = () => {
      throw new DOMException('The quota has been exceeded.', 'QuotaExceededError');
    };
    // Local and session storage share this prototype, so both refuse.
    Object.assign(Storage.prototype, { setItem: refuse, removeItem: refuse });
  });
  // The script above runs only when a page loads, so this restart is what brings the full phone
  // about.
  await restart(page);
  await menuTab(page).click();
  await page.getByText('Settings').click();
  await page.getByText('Log Out').click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect(page.getByText('Log Out')).toHaveCount(0);
  // The stored sign-in could not be removed, so only another start shows that the member does not
  // come back from it.
  await restart(page);
  await menuTab(page).click();
  await expect(page.getByTestId('btn_emailLoginActionBtn')).toBeVisible();
  await expect(page.getByText('sara@example.com')).toHaveCount(0);
});
