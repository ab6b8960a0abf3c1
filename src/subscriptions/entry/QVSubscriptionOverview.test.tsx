/*
 * Drives the subscription entry through its screen, with network answers set by each test, and
 * checks the open screens, alerts, requests and shared Constants. The helper enter sets the answer
 * for the plans and shows the entry together with two screens that it can lead to. A member is
 * signed in before each test; one who needs a subscription is signed in again before enter,
 * because the entry chooses between purchase and upgrade on its first render and keeps to it.
 */
import { act, fireEvent, screen, within } from '@testing-library/react-native';

import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { engagement } from '#/platform/vendors/engagement';
import { openScreens, pass, signIn, speak, startWith, store, tracked } from '#/testing/app';
import { type Answer, after as late, network, type SentRequest, status } from '#/testing/network';
import { cardPlan, packageOf, planOf, subscribedTo } from '#/testing/plans';
import { alertText, fill, press, pressBack, showScreen } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVCouponView } from '../coupons/QVCouponView';
import { usePurchaseLifetime } from '../shared/usePurchaseLifetime';
import { QVSubscriptionOverview } from './QVSubscriptionOverview';

const PLANS = 'GET subscriptions/plans';
const VALIDATE = 'GET subscriptions/validate-coupon';
const MEMBER = 'GET members/current-info';

/**
 * Family sorts at 2 and Single at 5, so Family is the first card and the one in view at the start.
 */
const family = cardPlan(1, { sort: 2, packages: [packageOf(2, 'Family')] });
/**
 * Its only conference type is GSM, so a member who has asked for Chat is warned when this package
 * is in view.
 */
const single = cardPlan(3, {
  sort: 5,
  price_local: 5,
  packages: [packageOf(3, 'Single')],
  conferenceTypes: [{ name: 'GSM' }],
});
/**
 * Has no package and so never becomes a card: alone it leads to the durations list, and when
 * linked it is opened directly.
 */
const cliq = planOf(8, 33);
/**
 * Lowers each plan to 4.5 when the request carries a coupon code and leaves the prices alone when
 * it does not, so a price on the screen tells which request it came from.
 */
const shop = ({ data }: SentRequest) =>
  [single, family, cliq].map((plan) => (data?.qvo_coupon_code ? { ...plan, discounted_price: 4.5 } : plan));

const stack = () => openScreens().map(({ name }) => name);
const priceOf = (packageId: number) =>
  within(screen.getByTestId(`package_${packageId}`)).getByTestId('price');

/**
 * Draws nothing but takes part in the purchase's lifetime, so a test can see a coupon outlive the
 * entry that this screen replaces, and end when this screen closes.
 */
function QVPlansDurations() {
  usePurchaseLifetime();
  return null;
}

/**
 * The answer has to be set before the screen is shown, because the plans are requested as soon as
 * the entry mounts.
 */
function enter(plans: Answer, params: { redirectPlanID?: string } = {}) {
  network.answer(PLANS, plans);
  return showScreen(QVSubscriptionOverview, params, {
    QVPlansDurations,
    QVCouponView,
  });
}

beforeEach(() => signIn());

test('the button buys the package in view, and a package without the asked medium warns', async () => {
  startWith({ consultation: { medium: 'Chat' } });
  await enter(shop);
  expect(screen.queryByText(/does not include text chat/)).toBeNull();
  // Asking for an unchecked radio also proves that Single was not in view before this press.
  fireEvent.press(screen.getByRole('radio', { name: 'Single', checked: false }));
  screen.getByText(/does not include text chat/);
  await press('btn_package_subscribe_cta');
  // Plan 3 belongs to Single; a button that still bought the first card would give plan 1 here.
  expect(openScreens().at(-1)).toMatchObject({
    name: 'QVNewCreditCard',
    params: {
      subscriptionTitle: 'Subscription to Single',
      item: { minimum: { qvo_subscription_plan_id: 3 } },
    },
  });
});

test("a link's package narrows one request, and nothing absent is sent", async () => {
  Constants.filterPackageName = 'family';
  await enter(shop);
  // The whole list is compared, so a second request, or a further parameter with a value, fails
  // the test.
  expect(network.sent(PLANS)).toEqual([
    { expand: 'packages,packages.packageAttributes', package_name: 'family' },
  ]);
  // The link's filter is used up by its request; left in place, it would narrow the next entry as
  // well.
  expect(Constants.filterPackageName).toBeNull();
});

test.each([
  ['no plans', [], 'any available plan'],
  ['no usable option', [planOf(1, 12)], 'any available plan'],
  ['a refusal', status(500, { message: 'Closed today' }), 'Closed today'],
  ['a 422 without access', status(422, [{ message: 'Not for you' }]), 'Not for you'],
])('%s closes the entry with a message', async (_, plans, message) => {
  // Matters for the 422 row: the member still has no access, so the refusal's own message is
  // shown. The next test answers the same status with access and expects the result screen.
  network.answer(MEMBER, { member_id: 7, canAccessService: false });
  await enter(plans);
  expect(stack()).toEqual([]);
  expect(alertText()).toContain(message);
});

// The second column is the access held at sign-in, the third the wasSubscribed that the result
// screen must get. The server reports access in both rows, so only the earlier state tells them
// apart.
test.each([
  ['whose payment has just arrived', false, undefined],
  ['who was subscribed before, and is not told of a purchase', true, true],
])('a 422 leads a member %s to the result', async (_, canAccessService, wasSubscribed) => {
  await signIn({ member_id: 7, canAccessService });
  network.answer(MEMBER, { member_id: 7, canAccessService: true });
  await enter(status(422, []));
  const params = { isSuccess: true, autoSkip: true, wasSubscribed };
  expect(openScreens().at(-1)).toMatchObject({ params });
  expect(store.getState().loggedUser?.canAccessService).toBe(true);
});

test('a suspended card is retried from its sheet', async () => {
  await signIn(subscribedTo(family, 4));
  network.answer('PUT subscriptions/renew', { message: 'Renewed' });
  network.answer(MEMBER, subscribedTo(family, 4));
  // A 403 for this subscription closes the entry and leaves a sheet with the retry in its place.
  await enter(status(403, {}));
  expect(stack()).toEqual([]);
  await press('Retry payment');
  expect(alertText()).toBe('Renewed');
});

// The renewal is answered after 3000 ms. By then its sheet has been left with "Try later" and
// another one is open: the result must still be told, while the newer sheet stays.
test('a slow retry does not close the sheet that came after its own', async () => {
  await signIn(subscribedTo(family, 4));
  network.answer('PUT subscriptions/renew', late(3000, { message: 'Renewed' }));
  network.answer(MEMBER, subscribedTo(family, 4), subscribedTo(family, 1));
  await enter(status(403, {}));
  await press('Retry payment');
  await press('Try later');
  act(() => QVActionSheet.show({ title: 'Another' }));
  await pass(3000);
  expect([alertText(), QVActionSheet.isShowing()]).toEqual(['Renewed', true]);
});

// Plan 8 is linked in both rows. With Family there is a card to come back to, so the entry stays
// below the payment; with the linked plan alone, closing the payment closes the entry too.
test.each([
  [[family, cliq], ['QVSubscriptionOverview']],
  [[cliq], []],
])('a linked plan without a package opens at once, and no spinner waits behind it', async (plans, left) => {
  network.answer('GET members/current-info', { member_id: 7 });
  await enter(plans, { redirectPlanID: '8' });
  expect(stack().at(-1)).toBe('QVCliq');
  await pressBack();
  expect(stack()).toEqual(left);
  expect(screen.queryByLabelText(t('pleaseWait'))).toBeNull();
});

describe('a coupon', () => {
  // Validation succeeds unless a test sets another answer for it, as those for a refused code or a
  // slow answer do.
  beforeEach(() => network.answer(VALIDATE, { coupon_id: 1, code: 'HALF' }));

  async function type(code: string) {
    await fill('couponCode', code);
    await press('Activate coupon');
    await pass(1000);
  }

  test('changes the prices until it is deleted or the entry closes', async () => {
    await enter(shop);
    await press('couponRow');
    // As a keyboard's suggestion leaves it.
    await type('half٢٠ ');
    // The Arabic digits ٢٠ have become 20 and the space at the end is gone before the code is
    // kept.
    expect(Constants.couponCode).toBe('half20');
    expect(priceOf(2)).toHaveTextContent('4.5 JOD');
    await press('Delete');
    expect(priceOf(2)).toHaveTextContent('9 JOD');
    expect(Constants.couponCode).toBeNull();

    // A second coupon is applied to check the other way out: this time closing the entry clears
    // it, not the delete button.
    await press('couponRow');
    await type('half');
    await pass(1000);
    await pressBack();
    expect(Constants.couponCode).toBeNull();
  });

  // Each row names the request that fails, its answer, the message and the tracked events. A
  // refused code tracks nothing, while a valid one that leaves no plans is tracked as failed.
  test.each([
    ['is invalid', VALIDATE, status(422, [{ message: 'No such code' }]), 'No such code', []],
    ['yields no plans', PLANS, [], 'The coupon is not available in your area', [{ Status: 'Failed' }]],
  ])('that %s is not applied', async (_, operation, answer, message, events) => {
    await enter(shop);
    // Set only after enter, since the entry itself must first open with good plans.
    network.answer(operation, answer);
    await press('couponRow');
    await type('x');
    screen.getByText(message);
    expect(Constants.couponCode).toBeFalsy();
    expect(tracked('Coupon Applied')).toMatchObject(events);
  });

  test('whose form was closed before the answer is not applied behind the prices', async () => {
    network.answer(VALIDATE, late(3000, {}));
    await enter(shop);
    await press('couponRow');
    await type('half');
    await pressBack();
    await pass(1000);
    // The helper type has already let 1000 ms pass, so with these two steps 5000 have gone by,
    // well beyond the answer due after 3000. A code applied late would show in the constant.
    await pass(3000);
    expect(Constants.couponCode).toBeFalsy();
  });

  test("from the member's profile is offered once and checked by itself, also over an applied one", async () => {
    jest.spyOn(engagement, 'profileProperty').mockResolvedValueOnce('GIFT');
    const update = jest.spyOn(engagement, 'updateProfile');
    Constants.couponCode = 'OLD';
    await enter(shop);
    await pass(1000);
    expect(Constants.couponCode).toBe('OLD');
    // After the first 1000 ms the old code still holds; within another 1500 the profile's code has
    // replaced it and the plans have been requested with it.
    await pass(1500);
    expect(network.sent(PLANS).at(-1)).toMatchObject({ qvo_coupon_code: 'GIFT' });
    expect(Constants.tempCoupon).toBeNull();
    expect(update).toHaveBeenCalledWith(expect.objectContaining({ clevertap_auto_fill_coupon: '' }));
  });

  test('of a link that names a package leaves that package chosen', async () => {
    Object.assign(Constants, { filterPackageName: 'Single', tempCoupon: 'half' });
    // Obeys package_name as a server would: with it only Single's plan comes back, without it all
    // of them. The coupon's request brings Family back, which sorts first, so Single stays chosen
    // only if the entry remembers the package in view.
    await enter((request) =>
      shop(request).filter(
        ({ packages }) => !request.data?.package_name || packages?.[0]?.english_name === 'Single',
      ),
    );
    await pass(1000);
    await pass(1500);
    await pass(1000);
    expect(priceOf(2)).toHaveTextContent('4.5 JOD');
    await press('btn_package_subscribe_cta');
    expect(openScreens().at(-1)?.params).toMatchObject({
      item: { minimum: { qvo_subscription_plan_id: 3, discounted_price: 4.5 } },
    });
  });

  test('from the screen above the entry shows in its prices', async () => {
    await enter(shop);
    // The form is opened by the navigator and not from the entry's coupon row, so the prices have
    // to follow when the member returns to the entry.
    act(() => Constants.navigator?.navigate('QVCouponView'));
    await type('half');
    expect(priceOf(2)).toHaveTextContent('4.5 JOD');
  });

  // In the second row the plans vanish once the coupon is sent. The entry then clears the code and
  // reads the plans again, which brings Family back at its full price of 9.
  test.each([
    ['shows in the prices', shop, 'HALF', /^4.5/],
    [
      'is dropped when it leaves no plans',
      ({ data }: SentRequest) => (data?.qvo_coupon_code ? [] : [family]),
      null,
      /^9/,
    ],
  ])('of the pregnancy edition %s', async (_, plans, applied, price) => {
    speak('ar', 'pregnancy');
    Constants.pregnancyCoupon = 'half';
    network.answer(VALIDATE, late(100, { coupon_id: 1, code: 'HALF' }));
    await enter(plans);
    await pass(100);
    await pass();
    expect(Constants.couponCode).toBe(applied);
    expect(priceOf(2)).toHaveTextContent(price);
  });

  // The only plan has no package, so the list replaces the entry. The coupon must survive the
  // closing of the entry and be cleared after the list has closed as well.
  test("goes along to the durations list that takes the entry's place, and ends with it", async () => {
    Constants.couponCode = 'HALF';
    await enter([cliq]);
    expect([stack(), Constants.couponCode]).toEqual([['QVPlansDurations'], 'HALF']);
    await pressBack();
    await pass(3000);
    expect(Constants.couponCode).toBeNull();
  });
});

describe('a member whose plan can be changed', () => {
  test('is offered the linked plan as an upgrade', async () => {
    // Family is paid by card and can be changed, which together with a linked plan selects the
    // upgrade.
    await signIn(subscribedTo(family, 1));
    await enter(shop, { redirectPlanID: '3' });
    expect(network.sent(PLANS)).toMatchObject([{ upgrade_subscription: '1' }]);
    screen.getByText('Subscribe to Single');
    await press('Subscribe Now');
    expect(openScreens().at(-1)?.params).toMatchObject({
      upgradeSubscription: 1,
      item: { minimum: { qvo_subscription_plan_id: 3, key: 'credit_card_checkout_1' } },
    });
  });

  test('is not sold the plan that they have just bought', async () => {
    await signIn(subscribedTo(family, 1));
    await enter(shop, { redirectPlanID: String(family.qvo_subscription_plan_id) });
    // The empty list of requests shows that the member is turned away before any plans are read.
    expect([stack(), alertText(), network.sent(PLANS)]).toEqual([
      [],
      t('plan_id_valid_already_subscription'),
      [],
    ]);
  });

  // In a first purchase the same link opens its own payment screen; an upgrade needs a card option
  // and ends with the message instead.
  test('is told when no card pays the linked plan', async () => {
    await signIn(subscribedTo(family, 1));
    await enter(shop, { redirectPlanID: '8' });
    expect([stack(), alertText()]).toEqual([[], t('no_plans_available')]);
  });

  // A plan is linked here too, but these methods cannot be exchanged, so the title of the package
  // list must appear and not the upgrade.
  test.each([22, 31])('sees the packages when operator method %i pays the present plan', async (method) => {
    await signIn(subscribedTo(planOf(9, method), 1));
    await enter(shop, { redirectPlanID: '3' });
    screen.getByText(t('chooseYourSubscription'));
  });
});
