import { renewSubscription } from '#/core/endpoints/subscriptions';
import type { Member } from '#/core/records/member';
import { signIn } from '#/testing/app';
import { type Answer, network, offline, status } from '#/testing/network';
import { cardPlan, subscribedTo } from '#/testing/plans';
import { chargeOnce } from './chargeOnce';

const RENEW = 'PUT subscriptions/renew';
const suspended = subscribedTo(cardPlan(1), 4);
const active = subscribedTo(cardPlan(1), 1);
const inGrace = { ...suspended, canAccessService: true };

type Answers = [Answer, ...Answer[]];
type Row = { what: string; before?: Member; answers: Answers; reads: Answers; paid: boolean[]; sent: number };

test.each<Row>([
  {
    what: 'a refusal is believed',
    answers: [status(422), {}],
    reads: [active],
    paid: [false, true],
    sent: 2,
  },
  { what: 'a lost answer whose money was taken', answers: [offline], reads: [active], paid: [true], sent: 1 },
  {
    what: 'no second charge until the record can be read',
    answers: [offline],
    reads: [offline, offline, active],
    paid: [false, false, true],
    sent: 1,
  },
  {
    what: 'a charge that never arrived is sent again',
    answers: [status(502), {}],
    reads: [suspended],
    paid: [false, true],
    sent: 2,
  },
  {
    what: 'access that was there before proves nothing',
    before: inGrace,
    answers: [offline, {}],
    reads: [inGrace],
    paid: [false, true],
    sent: 2,
  },
])('$what', async ({ before = suspended, answers, reads, paid, sent }) => {
  await signIn(before);
  network.answer(RENEW, ...answers);
  network.answer('GET members/current-info', ...reads);
  const outcomes: boolean[] = [];
  for (const _ of paid) outcomes.push((await chargeOnce(1, () => renewSubscription({}))).code === 200);
  expect([outcomes, network.sent(RENEW).length]).toEqual([paid, sent]);
});
