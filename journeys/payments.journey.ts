/*
 * Buys and renews subscriptions and holds what the page says against the charges that the local
 * service recorded. A journey signs a member in, opens the checkout or a card form, answers the
 * payment page, and then looks at both the message and the ledger. Failures, delays and changes to
 * the service's world must be set before the step they are meant to hit. The later journeys deal
 * with payments whose outcome the app learns late, where neither a false failure nor a second
 * charge may follow.
 */
import { yearsAgo } from '../local/dates';
import { settle } from '../local/payments/ledger';
import { testInsurance } from '../local/payments/portals';
import { testCards } from '../local/payments/processor';
import type { LocalService } from '../local/service';
import { expect, openScreen, test } from './fixture';
import { sampleOption } from './samples/payments';
import { otherMethods } from './support/otherMethods';
import {
  answerPage,
  openCheckout,
  outsidePage,
  payByCard,
  subscribeButton,
  typeCard,
} from './support/paying';
import { card, failed, methods, paid } from './support/paymentMethods';

/**
 * The request that is made to fail below, so that the app cannot learn how a payment ended.
 */
const MEMBER = 'GET members/current-info';
const english = { lang: 'en' } as const;
/**
 * Reads the list through the world at each call, so the result includes charges made since the
 * last look.
 */
const chargesOf = (service: LocalService) => service.world.payments.charges;

// Makes one test per method. Each method brings its option and its ways to refuse and pay; the os
// and a price of its own are optional. If both objects had the same name, the entry from
// otherMethods would win.
for (const [name, method] of Object.entries({ ...methods, ...otherMethods })) {
  test(`by ${name}: refused costs nothing, paid costs the price once`, async ({
    page,
    service,
    clock,
    signInAs,
  }) => {
    const option = method.option();
    const tools = { page, service, clock, option };
    const { huda } = service.world.sample;
    await signInAs(page, 'huda', { ...english, os: method.os });
    // An iPhone first asks about tracking.
    if (method.os) await page.getByRole('button', { name: 'Continue' }).click();

    await openCheckout(page, option);
    await method.refuse(tools);
    await expect(paid(page)).toBeHidden();
    // Both facts are compared at once, so a failure shows the charges and the access side by side.
    expect([chargesOf(service), huda.canAccessService]).toEqual([[], false]);

    await openCheckout(page, option);
    await method.pay(tools);
    await expect(paid(page)).toBeVisible();
    // A method may charge something other than the price of the option. Without a price of its
    // own, the local price is used, turned into a number to match the ledger.
    const price = method.price?.(option) ?? { amount: Number(option.price_local), currency: option.currency };
    const planId = option.qvo_subscription_plan_id;
    // The list must have exactly one entry, so the refused attempt before it may not have left a
    // charge either.
    expect(chargesOf(service)).toMatchObject([{ memberId: huda.member_id, planId, ...price }]);
    expect(huda).toMatchObject({
      canAccessService: true,
      subscription: { qvo_subscription_plan_id: planId },
    });
  });
}

test('by insurance: a child and an unknown membership get nothing, a known one the plan', async ({
  page,
  service,
  signInAs,
}) => {
  const { qvo_subscription_plan_id: plan_id, payment_type_id } = sampleOption(18);
  // The age is turned into a year of birth: the first four characters of the date that yearsAgo
  // gives are the label to choose. The rest of the date stays as the picker offers it. Each call
  // opens the form anew, so nothing is left from the last attempt.
  const apply = async (insurance_no: string, age: number) => {
    const offer = { cardData: 'QVBupa', item: { location_id: 5 }, plan_id, payment_type_id };
    await openScreen(page, 'QVSubscribeThroughInsurance', offer);
    await page.getByTestId('insurance_no').fill(insurance_no);
    await page.getByTestId('policy_number').fill(testInsurance.policy_number);
    await page.getByTestId('date_of_birth').click();
    await page
      .getByRole('combobox')
      .last()
      .selectOption({ label: yearsAgo(age).slice(0, 4) });
    await page.getByTestId('save_date').click();
    await page.getByRole('button', { name: 'confirm' }).dblclick();
  };
  await signInAs(page, 'huda', english);

  await apply(testInsurance.insurance_no, 14);
  await expect(page.getByText('Minimum allowed age is 16')).toBeVisible();
  await apply('1', 30);
  await expect(failed(page)).toBeVisible();
  await apply(testInsurance.insurance_no, 30);
  await expect(paid(page)).toBeVisible();
  // Three applications, two requests: the child is turned down before anything is sent, and each
  // double click on the other two sends one.
  expect(service.sent('POST subscriptions')).toHaveLength(2);
  // Insurance is recorded as a charge too, with the plan and an amount of 0.
  expect(chargesOf(service)).toMatchObject([{ planId: plan_id, amount: 0 }]);
});

test('a saved card renews the same plan, and a declined renewal is no success', async ({
  page,
  service,
  signInAs,
}) => {
  await signInAs(page, 'sara', english);
  // Goes through one whole renewal, from the checkout to the answer on the payment page. The saved
  // card is found by its last four digits, and the double click must start one payment only.
  const renewWith = async (last: string, answer: 'pay' | 'decline') => {
    await openCheckout(page, card(), { upgradeSubscription: 1 });
    await expect(page.getByTestId('price_band')).toContainText(`${card().price_local} ${card().currency}`);
    await page.getByRole('button', { name: `${last}-xxxx` }).dblclick();
    await answerPage(page, answer);
  };
  // A precondition: the option on offer has to be the plan she already has, or this would be a
  // change of plan and not a renewal.
  expect(service.world.sample.sara.subscription?.qvo_subscription_plan_id).toBe(
    card().qvo_subscription_plan_id,
  );

  await renewWith('4444', 'decline');
  await expect(failed(page)).toBeVisible();
  await renewWith('4444', 'pay');
  await expect(paid(page)).toBeVisible();
  expect(chargesOf(service)).toMatchObject([{ amount: card().price_local }]);
  // Two payments were started, one for each call, yet only the accepted one became a charge.
  expect(service.world.payments.started).toHaveLength(2);
});

test('a suspended card is replaced, and the subscription renewed', async ({
  page,
  service,
  signInAs,
  restart,
  clock,
}) => {
  await signInAs(page, 'tariq');
  // The request to update the card comes up after a fresh start, once five seconds have passed on
  // the clock.
  await restart(page);
  await clock.pass(5000);
  await page.getByRole('button', { name: 'تحديث معلومات الدفع' }).click();
  await expect(page.getByTestId('price_band')).toContainText('9 JOD');
  const go = page.getByTestId(/card_continue$/);
  // Pressed with the form still empty, which has to raise four alerts before anything is typed.
  await go.click();
  await expect(page.getByRole('alert')).toHaveCount(4);

  await page.keyboard.press('Tab');
  // Four Arabic-Indic digits and twelve ASCII ones make up the sixteen. They are typed key by key,
  // because the last one has to move the focus to the holder's name, which is then typed without
  // choosing the field.
  await page.getByTestId('card_number').pressSequentially('٤٢٤٢424242424242');
  await expect(page.getByTestId('card_holder')).toBeFocused();
  await page.keyboard.type('Tariq Mansour');
  await page.getByTestId('card_expiry').click();
  await page.getByRole('dialog').getByRole('combobox').first().selectOption({ index: 3 });
  await page.getByTestId(/expiry_done$/).click();
  await page.getByTestId('card_cvv').fill('٧٣٩');
  await go.click();

  await expect(page.getByTestId('alertTtile')).toHaveText('تم تجديد اشتراكك.');
  await page.getByTestId('alert_action_0').click();
  await expect(page.getByTestId('card_number')).toBeHidden();
  expect(chargesOf(service)).toHaveLength(1);
  expect(service.world.sample.tariq.canAccessService).toBe(true);
  // The digits shown for the card are ASCII, although the number was typed in mixed digits.
  expect(service.world.payments.cards[0]?.shown?.card_last_4_digits).toBe('4242');
});

test('a double tap pays once, and a payment whose connection is lost is not called failed', async ({
  page,
  service,
  signInAs,
}) => {
  await signInAs(page, 'huda', english);
  await openScreen(page, 'QVCreditCardVariantB', { item: card() });
  await typeCard(page, testCards.asks.number);
  // The answer takes 400 ms and the second click comes after 250, so it falls while the first
  // request is still open. Both clicks run inside the page, where the time between them does not
  // depend on the way from the test to the browser.
  service.delay('subscriptions/prepare-payment', 400);
  await subscribeButton(page).evaluate(async (button: HTMLElement) => {
    button.click();
    await new Promise((resolve) => setTimeout(resolve, 250));
    button.click();
  });

  const bank = await outsidePage(page);
  // Set once the bank's page is open and before it is answered: the payment goes through, but the
  // app gets no reply when it asks about the member.
  service.fail(MEMBER, 'no answer');
  await bank.getByRole('button').first().click();
  await expect(page.getByText(/do not pay again/)).toBeVisible();
  await expect(failed(page)).toBeHidden();

  service.recover();
  // With the connection back, this only asks again. The counts below show that no second payment
  // was started.
  await page.getByRole('button', { name: 'Check the payment' }).click();
  await expect(paid(page)).toBeVisible();
  expect([service.world.payments.started.length, chargesOf(service).length]).toEqual([1, 1]);
});

test('a payment that the service learns of late is not called failed, is asked about before a second one, and is found', async ({
  page,
  service,
  signInAs,
  clock,
}) => {
  const { payments } = service.world;
  await signInAs(page, 'huda', english);
  await openCheckout(page, card());
  await page.getByTestId('pay_by_card').click();
  await payByCard(page, testCards.asks.number);
  await expect.poll(() => payments.pages.size).toBe(1);
  // Takes the effect out of each choice on the payment page. The member can still answer it, but
  // the service does not record the payment. The page has to exist by then, hence the wait before.
  for (const { choices } of payments.pages.values()) for (const choice of choices) choice.act = undefined;
  await answerPage(page, 'pay');
  await expect(page.getByText(/do not pay again/)).toBeVisible();

  await page.getByRole('button', { name: 'Back', exact: true }).click();
  await typeCard(page, testCards.pays.number, { hasAgreed: true });
  await subscribeButton(page).click();
  await expect(page.getByText(/wait two minutes/)).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  // One day on, in milliseconds. The advice changes with the age of the open payment: first to
  // wait two minutes, now that both may be charged.
  await clock.jump(86_400_000);
  await subscribeButton(page).click();
  await expect(page.getByText(/both may be charged/)).toBeVisible();
  await page.getByRole('button', { name: 'Close' }).click();
  // Only now does the service learn of what was started, so the next press has to find that
  // payment and not make another.
  for (const payment of payments.started) settle(service.world, payment);
  await subscribeButton(page).click();
  await expect(paid(page)).toBeVisible();
  expect(chargesOf(service)).toHaveLength(1);
});

test('a payment that the bank confirms after its page was left is not made twice', async ({
  page,
  service,
  signInAs,
}) => {
  await signInAs(page, 'huda', english);
  await openCheckout(page, card());
  await page.getByTestId('pay_by_card').click();
  await payByCard(page, testCards.asks.number);
  const bank = await outsidePage(page);
  // Slows the bank's confirmation by 300 ms, so that Back is pressed while it is still on its way.
  // For the same reason the click does not wait for what it sets off.
  service.delay(/^POST .*pay\//, 300);
  await bank.getByRole('button').first().click({ noWaitAfter: true });
  await page.getByRole('button', { name: 'Back', exact: true }).click();
  // The charge has to exist before the second attempt; otherwise that attempt would not meet a
  // payment already made.
  await expect.poll(() => chargesOf(service).length).toBe(1);

  await typeCard(page, testCards.pays.number, { hasAgreed: true });
  await subscribeButton(page).click();
  await expect(paid(page)).toBeVisible();
  // A second card was typed in and the button pressed, yet the first payment is the one that
  // counts.
  expect(chargesOf(service)).toHaveLength(1);
});

test("a card's digits reach the processor, and no server, vendor, log or storage", async ({
  page,
  service,
  clock,
  signInAs,
}) => {
  // Collects console lines and requests from before the sign-in, so that none is missed. Requests
  // to the processor are left out, as the digits are meant to go there.
  const written: string[] = [];
  page.on('console', (line) => written.push(line.text()));
  page.on('request', (request) => {
    if (!request.url().includes('processor')) written.push(request.url(), request.postData() ?? '');
  });
  await signInAs(page, 'huda', english);
  // The card that pays comes last, because success is checked once, after the loop.
  const numbers = ['4111111111111111', testCards.noFunds.number, testCards.pays.number];
  for (const number of numbers) {
    await openScreen(page, 'QVCreditCardVariantB', { item: card() });
    await payByCard(page, number);
    await clock.settle();
  }
  await expect(paid(page)).toBeVisible();
  await clock.settle();
  // The state has to be written out before the storage is read, or digits saved a moment later
  // would go unnoticed.
  await page.evaluate(() => journeyHandle.stateSaved());

  const kept = await page.evaluate(() =>
    JSON.stringify([localStorage, sessionStorage, journeyHandle.held()]),
  );
  // Shows that all three numbers were really sent, in this order, and to the processor.
  expect(service.sent('POST tokens')).toMatchObject(
    numbers.map((number) => ({ server: 'processor', body: { number } })),
  );
  // Proves that the collecting works: with an empty list the search below would find nothing and
  // pass.
  expect(written.join()).toContain('Payment Details Presented');
  // Up to 40 characters on each side are matched too, so a failure shows where the digits stood.
  // The code 739 counts only in quotes, since the bare digits could be part of any longer number.
  // Backslashes before the closing quote are allowed for, as JSON inside JSON escapes its quotes.
  const ofCard = new RegExp(`.{0,40}(${numbers.join('|')}|"(739|cvv)\\\\*").{0,40}`, 'gi');
  expect([...written, kept].join().match(ofCard)).toBeNull();
});
