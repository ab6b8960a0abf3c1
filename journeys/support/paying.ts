import { expect, type Page } from '@playwright/test';

import type { PlanPaymentOption } from '../../src/core/records/subscriptions';
import { openScreen } from './app';
import { clockOf } from './clock';

/** The payment page is covered for so long, and the web site's error page is shown for as long. */
export const PAGE_DELAY = 5000;

export async function openCheckout(
  page: Page,
  option: PlanPaymentOption,
  params: object = {},
): Promise<void> {
  await openScreen(page, 'QVNewCreditCard', { item: { plans: [option], minimum: option }, ...params });
}

/** Fills the card form in, up to its button. The consent stays given while the form is open. */
export async function typeCard(page: Page, number: string, { hasAgreed = false } = {}): Promise<void> {
  const typed = { cardPimber: number, MM: '12', YY: '45', CVV: '739' };
  for (const [field, text] of Object.entries(typed))
    await page.getByTestId(`CreditCardInput_${field}`).fill(text);
  if (!hasAgreed) await page.getByTestId('card_consent').click();
}

export const subscribeButton = (page: Page) => page.getByTestId(/card_subscribe$/);

export async function payByCard(page: Page, number: string): Promise<void> {
  await typeCard(page, number);
  await subscribeButton(page).click();
}

/** The page of a bank, a gateway or an operator, once it can be used. */
export async function outsidePage(page: Page) {
  const frame = page.frameLocator('iframe');
  await expect(frame.getByRole('heading')).toBeVisible();
  await clockOf(page).pass(PAGE_DELAY);
  return frame;
}

/** Its first button pays, and its second declines. */
export async function answerPage(page: Page, answer: 'pay' | 'decline'): Promise<void> {
  const buttons = (await outsidePage(page)).getByRole('button');
  await buttons.nth(answer === 'pay' ? 0 : 1).click();
}
