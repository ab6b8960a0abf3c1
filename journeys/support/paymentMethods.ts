import { expect, type Page } from '@playwright/test';

import { UNTIL_BILL_IS_PAID } from '../../local/payments/bills';
import { testCards } from '../../local/payments/processor';
import type { LocalService } from '../../local/service';
import type { PlanPaymentOption } from '../../src/core/records/subscriptions';
import english from '../../src/strings/main.en.json';
import { sampleOption } from '../samples/payments';
import type { Clock } from './clock';
import { answerPage, outsidePage, PAGE_DELAY, payByCard } from './paying';

const PREPARE = 'POST subscriptions/prepare-payment';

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
  async refuse({ page }) {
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
    if (declinedOn === 'the error page') {
      await expect(page.frameLocator('iframe').getByText('The payment was declined')).toBeVisible();
      await clock.pass(PAGE_DELAY);
    }
    await expect(failed(page)).toBeVisible();
  },
  async pay(tools) {
    await choose(tools);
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

const button = (page: Page, key: keyof typeof english) =>
  page.getByRole('button', { name: english[key] }).last();
const closeAlert = (page: Page) => page.getByTestId('alert_action_0').click();

const byPin = (paymentTypeId: number): Method => {
  const confirm = async (tools: Tools, pin: string) => {
    await choose(tools);
    await tools.page.getByTestId('pinCode').fill(pin);
    await button(tools.page, 'ConfirmCode').click();
  };
  return {
    option: () => sampleOption(paymentTypeId),
    async refuse(tools) {
      await confirm(tools, '000000');
      await expect(tools.page.getByText('This code is not correct.')).toBeVisible();
    },
    pay: (tools) => confirm(tools, tools.service.world.verification.code),
    price: ({ promotion, price_local, currency }) => ({
      amount: promotion ? 0 : Number(price_local),
      currency,
    }),
  };
};

const bySms = (): Method => {
  const write = async (tools: Tools, isSent: boolean) => {
    const { page, clock } = tools;
    await choose(tools);
    await expect(page.getByRole('button', { name: 'Cancel' })).toBeVisible();
    const [messages] = await Promise.all([
      page.context().waitForEvent('page'),
      page.getByRole('button', { name: 'Continue' }).last().click(),
    ]);
    if (isSent) {
      await messages.getByRole('button', { name: /huda/ }).click();
      await expect(messages.getByRole('heading')).toHaveText('Subscribed');
    }
    await messages.close();
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
    await clock.settle();
  };
  return {
    option: () => sampleOption(9, undefined, (plan) => 'sms' in plan),
    refuse: (tools) => write(tools, false),
    pay: (tools) => write(tools, true),
  };
};

/** A reference that is paid at a payment point. The member may say too early that it has been. */
const atPaymentPoint = (paymentTypeId: number, onPage?: string): Method => {
  const sayPaid = async (tools: Tools, after: number) => {
    const { page, clock } = tools;
    await choose(tools);
    if (onPage) await (await outsidePage(page)).getByRole('button', { name: onPage }).click();
    await expect(page.getByTestId('paymentCode')).toBeVisible();
    await clock.pass(after);
    await button(page, 'payment_done').click();
  };
  return {
    option: () => sampleOption(paymentTypeId),
    async refuse(tools) {
      await sayPaid(tools, 0);
      await expect(tools.page.getByTestId('alertTtile')).toHaveText(english.we_accept_failed_title);
    },
    pay: (tools) => sayPaid(tools, UNTIL_BILL_IS_PAID),
  };
};

/** A bill that is paid in a bank's app, of which the member's channel tells. */
const byBankBill = (paymentTypeId: number, askForBill?: (page: Page) => Promise<void>): Method => ({
  option: () => sampleOption(paymentTypeId),
  async refuse(tools) {
    tools.service.fail(PREPARE, { status: 422, body: [{ message: 'No bill today' }] }, 1);
    await choose(tools);
    await askForBill?.(tools.page);
    await expect(tools.page.getByTestId('alertTtile')).toHaveText('No bill today');
  },
  async pay(tools) {
    const { page, service, clock } = tools;
    await choose(tools);
    await askForBill?.(page);
    await expect.poll(() => service.sent('POST subscriptions/efawateercom-auth')).not.toEqual([]);
    await clock.pass(UNTIL_BILL_IS_PAID);
  },
});

async function askByCliq(page: Page): Promise<void> {
  await page.getByTestId('cliqAlias').fill('huda88');
  await button(page, 'cliqSendRequest').click();
}

const inCash = (): Method => {
  const order = async (tools: Tools) => {
    const { page } = tools;
    await choose(tools);
    await button(page, 'select_city').click();
    await page.getByText('Jeddah').click();
    await page.getByTestId('cashAddress').fill('12 Palm Street');
    await button(page, 'we_accept_subscribe_now').click();
  };
  return {
    option: () => sampleOption(24),
    async refuse(tools) {
      tools.service.fail(PREPARE, { status: 422, body: [{ message: 'No courier today' }] }, 1);
      await order(tools);
      await expect(tools.page.getByTestId('alertTtile')).toHaveText('No courier today');
    },
    async pay(tools) {
      await order(tools);
      await closeAlert(tools.page);
    },
  };
};

export const methods: Record<string, Method> = {
  'a card': byCard(testCards.noFunds.number, testCards.pays.number, /not enough money/),
  'a card with 3-D Secure': byCard(
    testCards.asks.number,
    testCards.asks.number,
    /could not verify your identity/,
  ),
  'Google Pay': byWallet(2),
  'Apple Pay': byWallet(3, 'ios'),
  PayPal: onPage(16),
  Mondia: onPage(23),
  MyFatoora: onPage(25),
  Fortumo: onPage(20),
  'the newer Fortumo': onPage(27),
  "an operator's portal": onPage(29, 'its own page'),
  'a sponsor': byAsking(28),
  "an operator's PIN": byPin(9),
  "Media World's PIN": byPin(21),
  "Idex's PIN": byPin(22),
  "3ANet's PIN": byPin(31),
  SMS: bySms(),
  "We Accept's reference": atPaymentPoint(17),
  "a card on Fawry's page": onPage(19),
  "Fawry's reference": atPaymentPoint(19, 'Pay with a reference number'),
  eFawateercom: byBankBill(26),
  CliQ: byBankBill(33, askByCliq),
  'cash on delivery': inCash(),
};
