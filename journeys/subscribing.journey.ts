/*
 * Drives subscriptions from the first question or link through payment to what the paid plan
 * opens. The helpers cover the stretches that recur: asking, paying with a new card, leaving the
 * success screen and entering a coupon. How a payment ends is decided by the card that is used, or
 * by the answer given on the bank's page. Most tests then compare the service's whole list of
 * charges, so a missing, doubled or wrongly priced charge fails them.
 */
import type { Page } from '@playwright/test';

import { UNTIL_BILL_IS_PAID } from '../local/payments/bills';
import { testCards } from '../local/payments/processor';
import type { LocalService } from '../local/service';
import { expect, test } from './fixture';
import { sampleOption } from './samples/payments';
import { fillCode, moveTo, openScreen } from './support/app';
import { button, reaches, shown } from './support/find';
import { answerPage, payByCard } from './support/paying';

/**
 * Typed into the form, then looked for on the page and in the requests, so a question lost or
 * altered on the way is noticed.
 */
const QUESTION = 'A headache and dizziness for two days';
const english = { lang: 'en' } as const;
/**
 * Plan ids as the service's charges carry them. The id of the full care plan also goes into a
 * link.
 */
const [FAMILY, SINGLE, FULL_CARE] = [1, 3, 6];

/** Screens below the shown one stay in the page. */
const subscribe = (page: Page) => shown(page, 'btn_package_subscribe_cta');
const chargesOf = (service: LocalService) => service.world.payments.charges;
const openMenu = (page: Page) => page.getByTestId('tabbaritem_4').click();

async function payWithNewCard(page: Page): Promise<void> {
  // The way to a new card has one of two test ids, and the pattern takes whichever is shown.
  await shown(page, /^(pay_by_card|add_card)$/).click();
  await payByCard(page, testCards.pays.number);
}

async function leaveSuccess(page: Page): Promise<void> {
  await expect(page.getByText('Subscription Successful')).toBeVisible();
  await button(page, 'Continue').click();
}

async function applyCoupon(page: Page, code: string): Promise<void> {
  // Filling replaces what is there, so several codes can be tried one after another.
  await page.getByTestId('couponCode').fill(code);
  await button(page, 'Activate coupon').click();
}

/**
 * Starts at the tabs and stops once the question is handed in. What comes next depends on who
 * asks: registration for a guest, packages or the limit's choices for a member.
 */
async function ask(page: Page): Promise<void> {
  await page.getByTestId('tabbar_call_doctor').click();
  await page.getByTestId('medium_Chat').click();
  await shown(page, 'askConsultationTxt').fill(QUESTION);
  await shown(page, 'btn_askConsultationBtn').click();
}

test('a guest asks, registers, pays, chats, rates, sets a reminder and books the follow-up', async ({
  page,
  open,
  restart,
  service,
  clock,
}) => {
  // Triples the time allowed, as this one test goes through the whole life of a consultation.
  test.slow();
  const { world } = service;
  await open(page, english);
  await ask(page);

  await page.getByTestId('btn_CreateAccountTitle').click();
  await shown(page, 'mobile_num_field').fill('0790000099');
  // The list is taken at once without waiting. The number filled in above has already waited for
  // the form.
  for (const field of await page.locator('input[type=password]:visible').all()) await field.fill('welcome2');
  await page.getByTestId('terms').click();
  await page.getByTestId('btn_email_login_submit_btn').click();
  await page.getByTestId('male').click();
  await page.getByTestId('date_ic_calendar_reskin').click();
  await page.getByRole('combobox').last().selectOption({ label: '1990' });
  await page.getByTestId('save_date').click();
  await page.getByTestId('btn_next').click();
  await clock.pass(1100);

  await reaches(page, 'QVConsultationForm');
  // The question has come through the registration and is handed in without being typed again.
  await shown(page, 'btn_askConsultationBtn').click();
  await subscribe(page).click();
  await payWithNewCard(page);
  await leaveSuccess(page);

  await page.getByTestId('delivery_sms').click();
  // The code comes straight from the service's state, where it also checks what is typed.
  await fillCode(page, world.verification.code);
  await clock.pass(600);

  await shown(page, 'phr_0').click();
  await shown(page, 'height').fill('175');
  await shown(page, 'weight').fill('78');
  await shown(page, 'option_no').click();
  await button(page, 'Continue').click();
  await button(page, 'Next').click();
  await reaches(page, 'QVConsultationPreview');
  await button(page, 'Continue').click();
  await reaches(page, 'QVWaitingRoomVariantB');

  await clock.pass(12_000);
  await reaches(page, 'QVNewChat');
  await clock.pass(6400);
  await page.getByTestId('start_chat').fill('Since Monday');
  // Gives the draft time to be kept before the restart, after which it must stand in the field
  // unsent.
  await clock.pass(1100);
  await restart(page);
  await expect(page.getByTestId('start_chat')).toHaveValue('Since Monday');
  await page.getByTestId('chat_send').click();
  await expect(page.getByTestId('chat_text').filter({ hasText: 'Since Monday' })).toBeVisible();
  // The doctor ends the chat from the service's side, which leads on to the rating.
  world.doctor.close();
  await button(page, 'Continue').click();
  await clock.pass(2000);
  await button(page, '5 out of 5').click();
  await button(page, 'Rate').click();

  // The member registered by this test is the newest, hence the last in the list.
  const member = world.members.at(-1);
  // Asked repeatedly, since the click returns before the rating has reached the service.
  await expect.poll(() => world.doctor.consultation?.memberServiceRating).toMatchObject({ rating_score: 5 });
  // The button was pressed twice, first as a guest and then as a member, yet just one consultation
  // was sent.
  expect(service.sent('POST consultations')).toMatchObject([{ body: { consultation: QUESTION } }]);
  expect(chargesOf(service)).toMatchObject([{ memberId: member?.member_id, planId: FAMILY, amount: 9 }]);
  expect(member?.subscription?.number_of_consultations).toBe(1);

  // Kept now, to be compared with the parent of the follow-up that is booked at the end.
  const consultationId = world.doctor.consultation?.consultation_id;
  await expect(page.getByText('Confirm patient information')).toBeVisible();
  // Puts the question about the patient aside, as it would cover the tabs.
  await page.keyboard.press('Escape');
  await page.getByRole('tab', { name: 'Consultations' }).click();
  await page.getByText(QUESTION).filter({ visible: true }).click();
  await page.getByRole('tab', { name: /Medic|Drugs/ }).click();
  await page.getByTestId('recommendationDetailsAddDrugReminder').click();
  await page.getByRole('checkbox', { name: /^Calmadol/ }).click();
  await button(page, 'Next').click();
  // By now the details below would have put their question about the patient over this form.
  await clock.pass(10_000);
  // Takes away the third time, counted from zero, so that two doses are left to fill in. The saved
  // reminder must have exactly two.
  await page.getByTestId('clearItem_2').click();
  for (const dose of [0, 1]) {
    await page.getByTestId(`time_${dose}`).click();
    await page.getByTestId('save_date').click();
    // The next click needs the dialog gone, and the quantity's dialog is found by the same role.
    await expect(page.getByRole('dialog')).toBeHidden();
    await page.getByTestId(`quantity_${dose}`).click();
    await page.getByRole('dialog').getByRole('button', { name: '1', exact: true }).click();
    await expect(page.getByRole('dialog')).toBeHidden();
  }
  await button(page, 'Add to reminder').click();
  await page.getByTestId('alert_action_0').click();

  await page.getByRole('tab').first().click();
  await button(page, 'Book now').click();
  await page
    .getByTestId(/^hour_/)
    .last()
    .click();
  await shown(page, 'medium_Chat').click();
  await button(page, 'confirm').click();
  await expect(page.getByRole('dialog').getByTestId('time_text')).toBeVisible();
  // The reminder belongs to the same patient as the consultation that it came from.
  expect(world.drugReminders.at(-1)).toMatchObject({
    name: 'Calmadol (Paracetamol 500 mg)',
    drugReminderTimes: [{ quantity: '1' }, { quantity: '1' }],
    phr_id: world.doctor.consultation?.phr_id,
  });
  // Just one consultation may be scheduled, and it must point back to the first.
  expect(world.consultations.filter(({ status }) => status === 'scheduled')).toMatchObject([
    { parent_consultation_id: consultationId },
  ]);
});

test('a coupon lowers the price of the package that was swiped to, also after a refused card', async ({
  page,
  signInAs,
  service,
}) => {
  await signInAs(page, 'huda', { ...english, screen: 'QVSubscriptionOverview' });
  await page.getByTestId('package_2').hover();
  await page.mouse.down();
  // Drags to the left edge in six steps, so that the app sees a movement and not a single jump.
  // This brings up the next package.
  await page.mouse.move(20, 200, { steps: 6 });
  await page.mouse.up();
  await expect(page.getByText('3 Medical Consultations', { exact: true })).toBeVisible();

  await page.getByTestId('couponRow').click();
  // Three codes, three outcomes: an unknown one, one for another area, and one that is accepted
  // although typed in small letters.
  await applyCoupon(page, 'NOTHING');
  await expect(page.getByText('This coupon is not valid.')).toBeVisible();
  await applyCoupon(page, 'RIYADH50');
  await expect(page.getByText('The coupon is not available in your area')).toBeVisible();
  await applyCoupon(page, 'health20');
  await expect(page.getByTestId('package_3').getByTestId('price')).toHaveText('4 JOD');

  await subscribe(page).click();
  await shown(page, 'pay_by_card').click();
  await payByCard(page, testCards.noFunds.number);
  await button(page, 'Use another payment method').click();
  await payWithNewCard(page);
  await leaveSuccess(page);
  await reaches(page, 'HomePage');
  // One charge only, so the refused card left none, and at 4 the coupon still counted for the
  // second card.
  expect(chargesOf(service)).toMatchObject([{ planId: SINGLE, amount: 4, currency: 'JOD' }]);
});

for (const [coupon, planId] of [
  ['FREEMONTH', 10],
  ['PARTNER', 12],
] as const) {
  test(`a subscribe link brings the coupon ${coupon}, which pays for everything`, async ({
    page,
    signInAs,
    service,
    clock,
  }) => {
    await signInAs(page, 'huda', english);
    // The code shows until its answer has come, however slow the machine is.
    await page.route(/validate-coupon/, async (route) => {
      await expect(page.getByTestId('couponCode')).toHaveValue(coupon);
      // The request was held back until the field was seen and must now be let through, or the
      // coupon would never be answered.
      await route.continue();
    });
    await service.phone.send('link', { url: `qelvoraUser://subscribe?coupon_code=${coupon}` });
    await reaches(page, 'QVSubscriptionOverview');
    await clock.pass(2500);
    // No package is chosen and no card given: the success screen follows from the link alone.
    await leaveSuccess(page);
    // A free subscription is still entered as a charge, with nothing to pay.
    expect(chargesOf(service)).toMatchObject([{ planId, amount: 0 }]);
    expect(service.world.sample.huda.canAccessService).toBe(true);
  });
}

test('a link to another plan upgrades a subscriber, whose first card is declined', async ({
  page,
  signInAs,
  service,
}) => {
  await signInAs(page, 'sara', english);
  await service.phone.send('link', { url: `qelvoraUser://subscribe?id=${FULL_CARE}` });
  // Exactly two prices, in this order: the plan that Sara has and the one that the link names.
  await expect(shown(page, 'price')).toHaveText(['9 JOD', '14.5 JOD']);
  await button(page, 'Subscribe Now').click();
  await page.getByTestId('saved_card_7002').click();
  await answerPage(page, 'decline');
  await button(page, 'Use another payment method').click();
  await page.getByTestId('saved_card_7001').click();
  await leaveSuccess(page);
  // The full price of 14.5 is charged, not the 5.5 that lies between the two plans. The declined
  // card has left no charge.
  expect(chargesOf(service)).toMatchObject([{ planId: FULL_CARE, amount: 14.5 }]);
});

for (const [choice, planId, amount] of [
  ['Renew the same package', FAMILY, 9],
  ['Upgrade to Full care package', FULL_CARE, 14.5],
] as const) {
  test(`at the limit: "${choice}", and on with the question`, async ({ page, signInAs, service }) => {
    await signInAs(page, 'nour', english);
    await ask(page);
    await button(page, choice).click();
    // An upgrade shows the new plan first and wants a confirmation, while a renewal goes straight
    // to the cards.
    if (planId === FULL_CARE) await button(page, 'Subscribe Now').click();
    await page.getByTestId('saved_card_7004').click();
    await answerPage(page, 'pay');
    await leaveSuccess(page);

    // The question waits through the payment and goes on to the choice of patient by itself.
    await reaches(page, 'QVConsultationPHRList');
    expect(service.sent('POST consultations')).toMatchObject([{ body: { consultation: QUESTION } }]);
    expect(chargesOf(service)).toMatchObject([{ planId, amount }]);
  });
}

test('a plan that phone credit has paid is used up: the same one is on sale, and the question waits', async ({
  page,
  signInAs,
  service,
}) => {
  const { subscription } = service.world.sample.nour;
  // Set before the sign-in, so that the app receives the plan with this payment type from the
  // start.
  Object.assign(subscription?.subscriptionPlan ?? {}, { paymentType: { payment_type_id: 9 } });
  await signInAs(page, 'nour', english);
  await ask(page);
  // The packages come up here, where other members at their limit get a choice between renewing
  // and upgrading.
  await subscribe(page).click();
  await payWithNewCard(page);
  await leaveSuccess(page);
  await reaches(page, 'QVConsultationPHRList');
  expect(chargesOf(service)).toMatchObject([{ planId: FAMILY, amount: 9 }]);
});

test('a bank request that is accepted once its page was left leads back to the question', async ({
  page,
  signInAs,
  clock,
}) => {
  await signInAs(page, 'huda', english);
  await ask(page);
  await reaches(page, 'QVSubscriptionOverview');
  // Closes all that stands above the tabs, so from here on the app itself has to remember the
  // question.
  await openScreen(page, 'QVCliq', { plan: sampleOption(33) });
  await page.getByTestId('cliqAlias').fill('HUDA');
  await page.getByTestId('btn_cliqSendRequest').click();
  await button(page, 'Main Menu').click();
  await reaches(page, 'HomePage');

  // The bill is paid while the app is in the background, and the app must find that out when it
  // comes back.
  await moveTo(page, 'hidden');
  await clock.pass(UNTIL_BILL_IS_PAID);
  await moveTo(page, 'visible');
  await clock.pass(2000);
  const notice = page.getByRole('alertdialog');
  // The notice repeats the question, so the member knows what the payment was for.
  await expect(notice).toContainText(QUESTION);
  await notice.getByRole('button', { name: 'Continue' }).click();
  await reaches(page, 'QVConsultationPHRList');
});

test('a plan without chat turns the question into a call', async ({ page, signInAs, service }) => {
  await signInAs(page, 'huda', english);
  await ask(page);
  await subscribe(page).click();
  await shown(page, 'pay_by_card').click();
  await payByCard(page, testCards.asks.number);
  // The service sets its own `onPaid` before it puts the bank's page up.
  await expect.poll(() => service.world.payments.pages.size).toBe(1);
  for (const payment of service.world.payments.started) {
    // Replaces what the service does once the money has come: the plan then allows calls only. The
    // subscription is looked up when the payment calls this, not when it is set here.
    payment.onPaid = () =>
      Object.assign(payment.member.subscription?.subscriptionPlan ?? {}, {
        conferenceTypes: [{ name: 'GSM' }],
      });
  }
  await answerPage(page, 'pay');
  await button(page, 'Start your consultation now').click();
  await reaches(page, 'QVConsultationPHRList');
  // Chat was chosen when asking, but the consultation has to go out as a call.
  expect(service.sent('POST consultations')).toMatchObject([
    { body: { consultation: QUESTION, medium: 'GSM' } },
  ]);
});

test('a suspended subscription is retried until its card has money', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  await signInAs(page, 'tariq', english);
  // Left to come by itself, the home's sheet about the card would cover the menu at any step.
  await clock.pass(5000);
  await button(page, 'Try later').click();
  await openMenu(page);
  await button(page, 'Try to pay').click();
  await expect(page.getByText('There is not enough money on your card.')).toBeVisible();
  await button(page, 'OK').click();

  // Changes the cards in the service itself, so the same button that just failed now succeeds
  // without a new card.
  for (const card of service.world.payments.cards) card.kind = 'pays';
  // A successful payment loads the page anew. The wait must begin together with the click, since a
  // load that came first would be missed.
  await Promise.all([page.waitForEvent('load'), button(page, 'Try to pay').click()]);
  await openMenu(page);
  await expect(page.getByText('tariq@example.com')).toBeVisible();
  await expect(button(page, 'Try to pay')).toHaveCount(0);
  // The first try failed for want of money and must not appear among the charges.
  expect(chargesOf(service)).toMatchObject([{ planId: FAMILY, amount: 9 }]);
});

test('an expired subscription is renewed from the menu', async ({ page, signInAs, service }) => {
  await signInAs(page, 'omar', english);
  await openMenu(page);
  await button(page, 'Renewal Subscription').click();
  await subscribe(page).click();
  await payWithNewCard(page);
  await leaveSuccess(page);
  // Screens below the shown one stay in the page, so this also rules out an old notice left
  // underneath.
  await expect(page.getByText('Subscription has expired!')).toHaveCount(0);
  expect(chargesOf(service)).toMatchObject([{ amount: 49, currency: 'SAR' }]);
});
