/*
 * Drives the payments that need more than a form: a PIN, an SMS, a bill paid elsewhere or cash for
 * a courier. Each method finds its sample option, can bring about a refusal and can pay, and
 * starts by choosing that option on the page. Two factories cover the operators with a PIN and the
 * bills, while SMS and cash have steps of their own. The table at the end gives each one its name
 * and replaces single parts where a method differs.
 */
import { expect, type Page } from '@playwright/test';

import { UNTIL_BILL_IS_PAID } from '../../local/payments/bills';
import { sampleOption } from '../samples/payments';
import { outsidePage } from './paying';
import { choose, type Method, paid, type Tools } from './paymentMethods';

const byPin = (paymentTypeId: number): Method => {
  const confirm = async (tools: Tools, pin: string) => {
    await choose(tools);
    await tools.page.getByTestId('pinCode').fill(pin);
    // Two clicks in quick succession, so each PIN is confirmed as by a hasty double tap.
    await tools.page.getByTestId('btn_ConfirmCode').dblclick();
  };
  return {
    option: () => sampleOption(paymentTypeId),
    async refuse(tools) {
      await confirm(tools, '000000');
      await expect(tools.page.getByText('This code is not correct.')).toBeVisible();
    },
    // These are the digits 123456 in Arabic-Indic script, so paying also depends on the app or the
    // service understanding them.
    pay: (tools) => confirm(tools, '١٢٣٤٥٦'),
  };
};

const bySms: Method = {
  // Type 9 also serves the operator's PIN, so the number is not enough; the test picks a plan that
  // has an `sms` field.
  option: () => sampleOption(9, undefined, (plan) => 'sms' in plan),
  async refuse(tools) {
    await choose(tools);
    await tools.page.getByRole('button', { name: 'Cancel' }).click();
  },
  async pay(tools) {
    const { page } = tools;
    await choose(tools);
    await expect(page.getByRole('button', { name: 'Cancel' })).toBeVisible();
    // Not awaited yet: the wait must begin before the click, or a tab that opens quickly would be
    // missed.
    const opened = page.context().waitForEvent('page');
    await page.getByRole('button', { name: 'Continue' }).click();
    const messages = await opened;
    await messages.getByRole('button', { name: 'huda@' }).click();
    await expect(messages.getByText('Subscribed')).toBeVisible();
    await messages.close();
    // A browser without a window keeps every tab visible.
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  },
};

const sayPaid = (page: Page) => page.getByRole('button', { name: 'I have paid' }).click();

/** `askForBill` ends with the bill on the screen. A payment point's customer then says that they have paid. */
const byBill = (
  paymentTypeId: number,
  askForBill: (tools: Tools) => Promise<void>,
  isAtPoint = false,
): Method => ({
  option: () => sampleOption(paymentTypeId),
  async refuse(tools) {
    // Set before `choose`, since choosing the method is what sends this request.
    tools.service.fail(
      'POST subscriptions/prepare-payment',
      { status: 422, body: [{ message: 'No bill' }] },
      1,
    );
    await choose(tools);
    await expect(tools.page.getByText('No bill')).toBeVisible();
    await tools.page.getByRole('button', { name: 'OK' }).click();
  },
  async pay(tools) {
    const { page, clock } = tools;
    await choose(tools);
    await askForBill(tools);
    await clock.settle();
    // The customer speaks too early first: the bill is still unpaid, so the app must say so, and
    // the notice has to be closed before the second try.
    if (isAtPoint) {
      await sayPaid(page);
      await expect(page.getByText('Payment not completed')).toBeVisible();
      await page.getByRole('button', { name: 'OK' }).click();
    }
    // Shows that success comes from the bill and not from asking for it. `clock.pass` then lets
    // the polls on the way be answered; without a payment point nothing more is clicked.
    await expect(paid(page)).toBeHidden();
    await clock.pass(UNTIL_BILL_IS_PAID);
    if (isAtPoint) await sayPaid(page);
  },
});

/**
 * Exactly seven digits and nothing else; `\d` takes only 0 to 9, so a reference in Arabic-Indic
 * digits would fail.
 */
const seeReference = ({ page }: Tools) => expect(page.getByTestId('paymentCode')).toHaveText(/^\d{7}$/);

async function askFawryForReference(tools: Tools): Promise<void> {
  await (await outsidePage(tools.page)).getByRole('button', { name: 'reference' }).click();
  await seeReference(tools);
}

/**
 * The default alias lets this serve as `askForBill`, which is called with the tools alone.
 */
async function nameAlias({ page }: Tools, alias = 'HUDA'): Promise<void> {
  await page.getByTestId('cliqAlias').fill(alias);
  await page.getByTestId('btn_cliqSendRequest').dblclick();
}

/**
 * Takes the place of the refusal from `byBill`: the unknown alias is enough, so no failure is set
 * up.
 */
async function refuseAlias(tools: Tools): Promise<void> {
  await choose(tools);
  await nameAlias(tools, 'no such one');
  await expect(tools.page.getByText('No account has this alias.')).toBeVisible();
  await tools.page.getByRole('button', { name: 'OK' }).click();
}

/**
 * Stops after the order is sent, because the answers differ: a refusal is closed with OK, an
 * accepted order asks to continue.
 */
async function orderForCash(tools: Tools): Promise<void> {
  const { page } = tools;
  await choose(tools);
  await page.getByTestId('cashAddress').fill('12 Sea Road');
  await page.getByRole('button', { name: 'Select city' }).click();
  await page.getByPlaceholder('Find the city').fill('jed');
  await page.getByRole('button', { name: 'Jeddah' }).click();
  await page.getByTestId('btn_we_accept_subscribe_now').dblclick();
}

const inCash: Method = {
  option: () => sampleOption(24),
  async refuse(tools) {
    tools.service.fail(
      'POST subscriptions/prepare-payment',
      { status: 422, body: [{ message: 'No courier' }] },
      1,
    );
    await orderForCash(tools);
    await tools.page.getByRole('button', { name: 'OK' }).click();
  },
  async pay(tools) {
    await orderForCash(tools);
    await tools.page.getByRole('alertdialog').getByRole('button', { name: 'Continue' }).click();
  },
};

/** The ways that go through an operator, a bill or a courier. */
export const otherMethods: Record<string, Method> = {
  "an operator's PIN": byPin(9),
  'Media World, with its free trial': { ...byPin(21), price: () => ({ amount: 0 }) },
  Idex: byPin(22),
  '3A Net': byPin(31),
  SMS: bySms,
  'We Accept': byBill(17, seeReference, true),
  "Fawry's reference": byBill(19, askFawryForReference, true),
  eFawateercom: byBill(26, seeReference),
  CliQ: { ...byBill(33, nameAlias), refuse: refuseAlias },
  cash: inCash,
};
