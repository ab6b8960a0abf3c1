/*
 * Walks one purchase through by key presses alone after sign-in: a question is typed, a package
 * picked, a card entered and one charge expected in the end. Each step starts from where the last
 * one left the focus, so the steps cannot be reordered.
 */
import type { Locator, Page } from '@playwright/test';

import { testCards } from '../local/payments/processor';
import { expect, test } from './fixture';
import { reaches, shown } from './support/find';

/** More than any screen has here. */
const MOST_STOPS = 40;

/**
 * Presses Tab before it looks, so a control that already has the focus is found only after a full
 * round. After 40 presses without success it throws.
 */
async function goTo(page: Page, control: Locator): Promise<void> {
  await expect(control).toBeVisible();
  for (let stop = 0; stop < MOST_STOPS; stop++) {
    await page.keyboard.press('Tab');
    if (await control.evaluate((view) => view === document.activeElement)) return;
  }
  throw new Error(`The Tab key does not lead to ${control}`);
}

test('who has only a keyboard asks a doctor, chooses a package and pays by card', async ({
  page,
  service,
  signInAs,
}) => {
  const press = async (control: Locator) => {
    await goTo(page, control);
    await page.keyboard.press('Enter');
  };
  await signInAs(page, 'huda');
  await press(page.getByTestId('home_medium_Chat'));
  await goTo(page, shown(page, 'askConsultationTxt'));
  await page.keyboard.type('صداع ودوار منذ يومين');
  await press(shown(page, 'btn_askConsultationBtn'));

  const third = page.getByRole('radio', { name: 'باقة الرعاية الكاملة' });
  await goTo(page, third);
  // Reaching the radio by Tab must bring at least 90 percent of it into view and must not select
  // it yet; Space does that.
  await expect(third).toBeInViewport({ ratio: 0.9 });
  await expect(third).not.toBeChecked();
  await page.keyboard.press('Space');
  await expect(third).toBeChecked();
  await press(page.getByRole('button', { name: 'اشترك الآن: باقة الرعاية الكاملة' }));

  await press(shown(page, 'pay_by_card'));
  await goTo(page, page.getByTestId('CreditCardInput_cardPimber'));
  // Typing goes to whatever has the focus, so the four values must stand in the tab order of the
  // fields. The Tab after '123' has to land on the consent box.
  for (const typed of [testCards.pays.number, '12', '45', '123']) {
    await page.keyboard.type(typed);
    await page.keyboard.press('Tab');
  }
  await expect(page.getByTestId('card_consent')).toBeFocused();
  await page.keyboard.press('Space');
  await press(page.getByTestId('btn_card_subscribe'));

  await press(page.getByRole('button', { name: 'متابعة' }));
  await reaches(page, 'QVConsultationPHRList');
  expect(service.world.payments.charges).toHaveLength(1);
});
