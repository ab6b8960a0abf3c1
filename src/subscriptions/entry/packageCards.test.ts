/*
 * Checks how a list of plans becomes package cards, and how a card becomes the item that is paid
 * for, without drawing a screen. The helper onlyCard builds a catalogue and returns its first
 * card, or throws when there is none, so a failed build shows up there and not in a later
 * expectation.
 */
import type { SubscriptionPlan } from '#/core/records/subscriptions';
import '#/testing/app';
import { cardPlan, packageOf, planOf } from '#/testing/plans';
import { benefitLines, buildCatalogue, type PackageCard, packageItem } from './packageCards';

/**
 * Plans that share this one package are gathered into a single card, which the tests with onlyCard
 * rely on.
 */
const packages = [packageOf(2)];

function onlyCard(plans: SubscriptionPlan[], linked?: string): PackageCard {
  const [card] = buildCatalogue(plans, linked, false).cards;
  if (!card) throw new Error('No card was built.');
  return card;
}

test.each([
  [false, [4, 3, 5]],
  [true, [3]],
])('where packages configure the list: %s, the cards are %j', (isConfigured, shown) => {
  // Plan 3 sorts at 2 and plan 2 at 5, so package 4 comes before package 3. Packages 1, 6 and 15
  // give no card in either row, and where packages configure the list only the one marked
  // only_listing remains.
  const { cards, otherPlans, providers } = buildCatalogue(
    [
      cardPlan(1, { packages: [packageOf(5)] }),
      cardPlan(2, { sort: 5, packages: [packageOf(15), packageOf(3, '', { only_listing: 1 })] }),
      cardPlan(3, { sort: 2, packages: [packageOf(4)] }),
      planOf(4, 16, { packages: [packageOf(1), packageOf(6, '', { status: 'inactive' })] }),
      planOf(5, 16, { number_of_days: 7 }),
    ],
    undefined,
    isConfigured,
  );
  expect(cards.map(({ info }) => info.qvo_package_id)).toEqual(shown);
  // The keys are lengths in days, as plan 5 with its 7 shows.
  expect(otherPlans).toMatchObject({
    7: [{ qvo_subscription_plan_id: 5 }],
    30: [{ qvo_subscription_plan_id: 4 }],
  });
  // Plans 4 and 5 are both paid by method 16 and so count as one provider.
  expect(providers).toHaveLength(1);
});

// Each row gives the linked plan, the plan to be bought and its price. Without a link the plan of
// 90 days at 24 is chosen over the one at 9; linking plan 1 turns this round.
test.each([
  [undefined, 2, 24],
  ['1', 1, 9],
  ['2', 2, 24],
])(
  'with the linked plan %s, card and wallet buy plan %i, whose price %i the card shows',
  (linked, bought, price) => {
    const card = onlyCard(
      [
        cardPlan(1, { packages }),
        cardPlan(2, { packages, number_of_days: 90, price_local: 24 }),
        planOf(3, 16, { packages }),
      ],
      linked,
    );
    const { plans, minimum } = packageItem(card, false);
    const ofBought = plans.filter((one) => one.qvo_subscription_plan_id === bought);

    expect(card.cardForcePlan?.price_local).toBe(price);
    expect(minimum).toMatchObject({ qvo_subscription_plan_id: bought, key: 'credit_card_checkout_1' });
    // The chosen plan has exactly two options and they lead the list, while the wallet's option
    // comes last.
    expect(plans.slice(0, 2)).toEqual(ofBought);
    expect(plans.at(-1)?.key).toBe('paypal');
  },
);

// Without a link the package keeps the card plan's price of 9 and the yearly plan adds nothing to
// the list. Linked as 2, the yearly plan sets the price to 70 and leaves only its own method.
test.each([
  [undefined, 9, ['credit_card_checkout_3', 'credit_card_checkout_1', 'paypal']],
  ['2', 70, ['paypal']],
])(
  'a year that no card pays, linked as %s: the package shows %i and is sold by %j',
  (linked, price, keys) => {
    const yearly = planOf(2, 16, { packages, number_of_days: 365, price_local: 70 });
    const card = onlyCard([cardPlan(1, { packages }), yearly], linked);
    const { plans, minimum } = packageItem(card, false);
    expect([card.cardForcePlan?.price_local, minimum?.price_local]).toEqual([price, price]);
    expect(plans.map(({ key }) => key)).toEqual(keys);
  },
);

// The prices are strings, and as text "5.9" would rank above "12"; cliq comes first only if they
// are compared as numbers.
test('without a card option the dearest stands for the package, and is listed once', () => {
  const card = onlyCard([
    planOf(1, 16, { packages, price_usd: '5.9' }),
    planOf(2, 33, { packages, price_usd: '12' }),
  ]);
  expect(packageItem(card, false).plans.map(({ key }) => key)).toEqual(['cliq', 'paypal']);
});

// A second plan, even one given no package here, is enough to keep the free one from being handed
// over.
test.each([
  ['a free plan alone', [planOf(1, 14, { packages })], 'free'],
  ['a free plan among others', [planOf(1, 14, { packages }), planOf(2, 16)], undefined],
])('%s', (_, plans, key) => {
  expect(buildCatalogue(plans, undefined, false).handOver?.key).toBe(key);
});

// The line about consultations follows the package's own attributes, and needs both a number on
// the plan and a list that packages do not configure.
test.each([
  [false, 3, ['Doctors', '3 Medical Consultations']],
  [false, undefined, ['Doctors']],
  [true, 3, ['Doctors']],
])(
  'where packages configure the list: %s, a plan with %s consultations gives %j',
  (isConfigured, number_of_consultations, lines) => {
    const info = packageOf(2, '', { packageAttributes: [{ id: 1, body: 'Doctors' }] });
    const card = onlyCard([cardPlan(1, { packages: [info], number_of_consultations })]);
    expect(benefitLines(card, isConfigured)).toEqual(lines);
  },
);
