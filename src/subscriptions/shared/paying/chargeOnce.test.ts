import { act } from '@testing-library/react-native';
import type { Member } from '#/core/records/member';
import { removeTokens } from '#/core/session/secureStore';
import { logoutFunction } from '#/core/session/tokens';
import { storage } from '#/platform/storage/fastStore';
import { handOn, pass, signIn } from '#/testing/app';
import { type Answer, after, network, offline, status } from '#/testing/network';
import { cardPlan, subscribedTo } from '#/testing/plans';
import { alertState, hiddenAlert, QVAlert } from '#/ui/overlays/QVAlert';
import { isPaymentOpen, rememberPayment } from './earlierPayment';
import { renewOnce } from './retryPayment';

const RENEW = 'PUT subscriptions/renew';
const suspended = subscribedTo(cardPlan(1), 4);
const active = subscribedTo(cardPlan(1), 1);
const inGrace = { ...suspended, canAccessService: true };

/** The questions that were asked, each of which is answered at once. */
let asked: unknown[];
let answer: 'Pay again' | 'Close';
alertState.subscribe(() => {
  const { open, options } = alertState.get();
  if (!open) return;
  asked.push(options?.title);
  options?.buttons.find(({ label }) => label === answer)?.action?.(QVAlert.hide);
});
beforeEach(() => {
  asked = [];
  answer = 'Pay again';
  alertState.set({ ...hiddenAlert, mounted: true });
});

type Answers = [Answer, ...Answer[]];
type Row = {
  what: string;
  before?: Member;
  answers: Answers;
  reads: Answers;
  paid: boolean[];
  sent: number;
  questions?: number;
};

test.each<Row>([
  {
    what: 'a refusal is believed',
    answers: [status(422), {}],
    reads: [suspended],
    paid: [false, true],
    sent: 2,
  },
  {
    what: 'a lost answer whose money was taken',
    answers: [offline],
    reads: [suspended, active],
    paid: [true],
    sent: 1,
  },
  {
    what: 'what was paid on another phone is not paid again',
    answers: [{}],
    reads: [active],
    paid: [true],
    sent: 0,
  },
  {
    what: 'no second charge until the record can be read',
    answers: [offline],
    reads: [suspended, offline, offline, active],
    paid: [false, false, true],
    sent: 1,
  },
  {
    what: 'a charge that never arrived is sent again after two minutes, by the word of the member',
    answers: [status(502), {}],
    reads: [suspended],
    paid: [false, false, true],
    sent: 2,
    questions: 1,
  },
  {
    what: 'access that was there before proves nothing',
    before: inGrace,
    answers: [offline, {}],
    reads: [inGrace],
    paid: [false, false, true],
    sent: 2,
    questions: 1,
  },
  {
    what: 'a lost answer whose money was taken, although there was access before',
    before: inGrace,
    answers: [offline],
    reads: [inGrace, active],
    paid: [true],
    sent: 1,
  },
])('$what', async ({ before = suspended, answers, reads, paid, sent, questions = 0 }) => {
  await signIn(before);
  network.answer(RENEW, ...answers);
  network.answer('GET members/current-info', ...reads);
  const outcomes: boolean[] = [];
  for (const _ of paid) {
    outcomes.push((await renewOnce()).code === 200);
    await pass(60_000);
  }
  expect([outcomes, network.sent(RENEW).length, asked.length]).toEqual([paid, sent, questions]);
});

test.each([
  ['Close', 704, 1],
  ['Pay again', 200, 2],
] as const)(
  'a day later an open payment is still asked about, also after a restart: %s',
  async (word, code, sent) => {
    answer = word;
    await signIn(suspended);
    network.answer('GET members/current-info', suspended);
    network.answer(RENEW, offline, {});
    await renewOnce();
    removeTokens();
    await pass(86_400_000);
    await signIn(suspended);
    expect([(await renewOnce()).code, network.sent(RENEW).length]).toEqual([code, sent]);
    expect(asked).toEqual(['Your last payment is not confirmed yet']);
  },
);

test('a payment that has come is asked about no more, once its plan is over', async () => {
  await signIn(suspended);
  network.answer('GET members/current-info', suspended);
  network.answer(RENEW, offline, {});
  await renewOnce();
  await signIn(active);
  expect(isPaymentOpen()).toBe(false);
  await pass(86_400_000);
  await signIn(suspended);
  expect([(await renewOnce()).code, asked]).toEqual([200, []]);
});

test('a charge that is under way is kept for whoever closes the app meanwhile', async () => {
  await signIn(suspended);
  network.answer('GET members/current-info', suspended);
  network.answer(RENEW, after(2000, status(422)));
  const renewal = renewOnce();
  await pass(1000);
  expect(storage.getString('expectedPayment')).toMatch('"planId":1');
  await pass(1000);
  expect([(await renewal).code, storage.getString('expectedPayment')]).toEqual([422, undefined]);
});

test.each<[string, number, Member, number[], number, Member?]>([
  ['holds up the next one for as long', 0, suspended, [504, 200], 1],
  ['is not taken for paid by the access from before', 0, inGrace, [504, 200], 1, inGrace],
  ['is known once it shows', 0, active, [200], 0],
  ['only asks when the clock has been put back', 86_400_000, suspended, [200], 1],
])(
  'after a restart, a payment that may be on its way %s',
  async (_, putBack, read, codes, sent, before = suspended) => {
    await signIn(before);
    network.answer('GET members/current-info', before);
    network.answer(RENEW, offline, {});
    expect((await renewOnce()).code).toBe(504);
    // A new run remembers nothing but what is stored.
    removeTokens();
    await signIn(before);
    jest.setSystemTime(Date.now() - putBack);
    network.answer('GET members/current-info', read);
    const told: unknown[] = [];
    for (const _ of codes) {
      await pass(60_000);
      told.push((await renewOnce()).code);
    }
    expect([told, network.sent(RENEW).length - 1]).toEqual([codes, sent]);
  },
);

test.each([
  ['no access', suspended],
  ['access', inGrace],
])(
  'after a logout with %s, a payment that may be on its way holds its own account up, whoever has paid meanwhile',
  async (_, member) => {
    const pay = async (id: number) => {
      await signIn({ ...member, member_id: id, userId: id });
      const { code } = await renewOnce();
      act(logoutFunction);
      return code;
    };
    network.answer('GET members/current-info', member);
    network.answer(RENEW, offline, offline, {});
    expect([await pay(7), await pay(8), await pay(7), await pay(8), await pay(9)]).toEqual([
      504, 504, 504, 504, 200,
    ]);
    expect(network.sent(RENEW)).toHaveLength(3);
    await pass(120_000);
    expect([await pay(7), await pay(8)]).toEqual([200, 200]);
  },
);

test.each([
  ['before it', 0, offline],
  ['during it', 1, {}],
  ['while its outcome is looked up', 1, offline],
])("a logout %s keeps a charge from the next member's card and screen", async (_, sent, answer) => {
  await signIn(suspended);
  rememberPayment(1);
  network.answer('GET members/current-info', after(sent ? 0 : 2000, suspended), after(2000, suspended));
  network.answer(RENEW, after(2000, answer));
  const renewal = renewOnce();
  await pass(sent && answer === offline ? 3000 : 1000);
  await handOn();
  await pass(4000);
  expect([(await renewal).code, network.sent(RENEW).length]).toEqual([704, sent]);
});
