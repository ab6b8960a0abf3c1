import { expect, type Page } from '@playwright/test';

import { testCards } from '../../local/payments/processor';
import type { LocalService } from '../../local/service';
import type { PlanPaymentOption } from '../../src/core/records/subscriptions';
import { sampleOption } from '../samples/payments';
import type { Clock } from './clock';
import { answerPage, PAGE_DELAY, payByCard } from './paying';

export const card = () => sampleOption(11, 1);
export const paid = (page: Page) => page.getByText('Subscription Successful');
export const failed = (page: Page) => page.getByText('Payment error', { exact: true });

export type Tools = { page: Page; service: LocalService; clock: Clock; option: PlanPaymentOption };

/** One way to pay. Both steps begin on the package checkout, which offers nothing else. */
export type Method = {
  option: () => PlanPaymentOption;
  os?: 'ios';
  /** Ends where the member has been told of the refusal. */
  refuse: (tools: Tools) => Promise<void>;
  /** Ends on the result screen. */
  pay: (tools: Tools) => Promise<void>;
  /** What is charged, where that is not the plan's local price. */
  price?: (option: PlanPaymentOption) => { amount: number; currency?: string };
};

/** Takes the only one of the other methods, past its description if it has one. */
export async function choose({ page, option }: Tools): Promise<void> {
  await page.getByTestId('other_methods').click();
  await page.getByTestId(/^method_/).click();
  if (option.description) await page.getByRole('dialog').getByRole('button', { name: 'Continue' }).click();
}

/** So long an unconfirmed payment holds up another. */
const UNTIL_NEXT_PAYMENT = 120_000;

const byCard = (refused: string, pays: string, told: RegExp): Method => {
  const payWith = async ({ page }: Tools, number: string, answer: 'pay' | 'decline') => {
    await page.getByTestId('pay_by_card').click();
    await payByCard(page, number);
    if (number === testCards.asks.number) await answerPage(page, answer);
  };
  return {
    option: card,
    async refuse(tools) {
      await payWith(tools, refused, 'decline');
      await expect(tools.page.getByText(told)).toBeVisible();
    },
    pay: (tools) => payWith(tools, pays, 'pay'),
  };
};

const byWallet = (subMethod: number, os?: 'ios'): Method => ({
  option: () => sampleOption(11, subMethod),
  os,
  async refuse({ page, clock }) {
    await page.getByTestId('quick_pay').click();
    await expect(page.getByTestId('wallet_sheet')).toBeVisible();
    // Who closes the sheet is still at the checkout.
    await page.keyboard.press('Escape');
    await clock.pass(3000);
    await page.getByTestId('quick_pay').click();
    await page.getByTestId('wallet_noFunds').click();
    await expect(page.getByText(/not enough money/)).toBeVisible();
  },
  async pay({ page, option }) {
    await page.getByTestId('quick_pay').click();
    await expect(page.getByTestId('wallet_sheet')).toContainText(`${option.price_usd} USD`);
    await page.getByTestId('wallet_pays').click();
  },
  price: (option) => ({ amount: Number(option.price_usd), currency: 'USD' }),
});

const onPage = (
  paymentTypeId: number,
  declinedOn: 'the error page' | 'its own page' = 'the error page',
): Method => ({
  option: () => sampleOption(paymentTypeId),
  async refuse(tools) {
    const { page, clock } = tools;
    await choose(tools);
    await answerPage(page, 'decline');
    if (declinedOn === 'its own page') {
      // Which the app can't tell from a payment that is on its way.
      await expect(page.getByText(/do not pay again/)).toBeVisible();
      await clock.pass(UNTIL_NEXT_PAYMENT);
      return;
    }
    await expect(page.frameLocator('iframe').getByText('The payment was declined')).toBeVisible();
    await clock.pass(PAGE_DELAY);
    await expect(failed(page)).toBeVisible();
  },
  async pay(tools) {
    await choose(tools);
    if (declinedOn === 'its own page') await tools.page.getByRole('button', { name: 'Pay again' }).click();
    await answerPage(tools.page, 'pay');
  },
});

const byAsking = (paymentTypeId: number): Method => ({
  option: () => sampleOption(paymentTypeId),
  async refuse(tools) {
    tools.service.fail('POST subscriptions', { status: 422, body: [{ message: 'No' }] }, 1);
    await choose(tools);
    await expect(failed(tools.page)).toBeVisible();
  },
  pay: choose,
});

/** The lists of plans leave this processor out, so only the checkout's route leads to it. */
const byOlderCard: Method = {
  ...byCard(testCards.asks.number, testCards.asks.number, /The bank declined/),
  option: () => sampleOption(10),
};

export const methods: Record<string, Method> = {
  'a card': byCard(testCards.noFunds.number, testCards.pays.number, /not enough money/),
  'a card with 3-D Secure': byCard(
    testCards.asks.number,
    testCards.asks.number,
    /could not verify your identity/,
  ),
  'a card through the older processor': byOlderCard,
  'Google Pay': byWallet(2),
  'Apple Pay': byWallet(3, 'ios'),
  PayPal: onPage(16),
  Mondia: onPage(23),
  MyFatoora: onPage(25),
  Fortumo: onPage(20),
  'the newer Fortumo': onPage(27),
  "an operator's portal": onPage(29, 'its own page'),
  'a sponsor': byAsking(28),
  "a card on Fawry's page": onPage(19),
};
