/*
 * Checks where push messages, in-app messages and links lead, for guests and members, in an open
 * app and in one that is just starting. A message is sent or laid ready, the clock is moved on,
 * and the screen that then shows tells whether the app followed it. The small finders at the top
 * each stand for one such destination.
 */
import type { Page } from '@playwright/test';

import { samplePassword, samples } from '../local/data/members';
import { expect, test } from './fixture';
import { restartedItself } from './support/app';
import { topRoute } from './support/find';

/**
 * Time in milliseconds that the clock is moved on after a message, so that the app has left its
 * starting screen when the check comes.
 */
const BEFORE_ROUTING = 2000;

/** By role, since the screens below stay in the page. */
const menuOfMember = (page: Page) => page.getByRole('button', { name: 'تقييم تطبيقنا' });
/**
 * The heading carries the member's first name, so it also shows whose account is open.
 */
const homeOfSara = (page: Page) => page.getByRole('heading', { name: 'سارة' });
/** A call is always offered. The country's settings, which add the chat, may still be on their way. */
const mediums = (page: Page) => page.getByRole('dialog').getByText('مكالمة');

test('a guest who taps a message about their account signs in, and then sees what it named', async ({
  page,
  open,
  service,
  clock,
}) => {
  await open(page);
  // The message arrives while nobody is signed in, so its target has to outlast the whole sign-in
  // that follows.
  await service.phone.send('push-tap', { data: { redirect_to: 'QVProfileVC' } });
  await clock.pass(BEFORE_ROUTING);
  await page.getByTestId('btn_SignIn').click();
  await page.getByTestId('tab_email').click();
  await page.getByTestId('email_login_user_txt').fill(samples.sara.email);
  await page.getByTestId('email_login_pass_txt').fill(samplePassword);
  await page.getByTestId('btn_loginBtnCTA').click();
  // Nothing was pressed after the login, so the menu can show only because the app went on to the
  // target of the message.
  await expect(menuOfMember(page)).toBeVisible();
});

test('a message, an in-app message and a link lead a member on, also into a closed app', async ({
  page,
  signInAs,
  restart,
  service,
  clock,
}) => {
  await signInAs(page, 'sara');
  await service.phone.send('in-app-message', { redirect_to: 'moreTab' });
  await clock.pass(BEFORE_ROUTING);
  await expect(menuOfMember(page)).toBeVisible();

  await service.phone.send('link', { url: 'https://www.example.com/consultation/ask-question' });
  // The menu has to go, which shows that the link led elsewhere and did not just leave the last
  // screen standing.
  await expect(menuOfMember(page)).toBeHidden();

  // Laid ready before the restart, because the starting app is to find it as the message that
  // opened it.
  service.phone.answers['opened-push'] = { title: 'مرحبًا', data: { redirect_to: 'moreTab' } };
  await restart(page);
  await clock.pass(BEFORE_ROUTING);
  await expect(menuOfMember(page)).toBeVisible();

  service.phone.answers['opened-link'] = { url: 'https://www.example.com/consultation/now' };
  await restart(page);
  await clock.pass(BEFORE_ROUTING);
  await expect(mediums(page)).toBeVisible();
});

test('a message in the open app is shown, and leads on when it is pressed', async ({
  page,
  open,
  service,
  clock,
}) => {
  await open(page, { lang: 'en' });
  // This target is reached without signing in, so the guest goes straight to the list.
  const data = { redirect_to: 'calculatorList' };
  await service.phone.send('push', { title: 'Five habits', body: 'Small steps', data });
  // At once, even while it slides in: it leaves after four seconds.
  await page.getByRole('alert', { name: 'Five habits. Small steps' }).dispatchEvent('click');
  await clock.pass(BEFORE_ROUTING);
  // Asks for the topmost route, and repeats the question until the change of screen is done.
  await expect.poll(() => topRoute(page)).toBe('QVCalculatorsList');
});

test('a magic link signs a guest in, and changes nothing for a member', async ({ page, open, service }) => {
  service.phone.answers['opened-link'] = { url: 'https://www.example.com/r/plain' };
  await open(page);
  // The guest has to agree before the link signs anybody in; the restart that follows is part of
  // the sign-in.
  await page.getByRole('alertdialog').getByRole('button', { name: 'نعم' }).click();
  await restartedItself(page);
  await expect(homeOfSara(page)).toBeVisible();

  // The second link serves as a marker. Once its dialog is open, links have demonstrably been
  // handled, and the empty list then means that the first one was passed over for a member, not
  // that it was still waiting.
  await service.phone.send('link', { url: 'https://www.example.com/r/subscribe' });
  await service.phone.send('link', { url: 'https://www.example.com/consultation/now' });
  await expect(mediums(page)).toBeVisible();
  expect(service.sent('PUT members/take-short-link/subscribe')).toEqual([]);
});
