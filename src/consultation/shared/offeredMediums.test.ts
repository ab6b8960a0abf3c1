import type { Member } from '#/core/records/member';
import { offeredMediums } from './offeredMediums';

const withPlan = (status: number): Member => ({
  subscription: {
    qvo_subscription_status_id: status,
    subscriptionPlan: { conferenceTypes: [{ name: 'Chat' }, { name: 'GSM' }] },
  },
});

test.each([
  ['an active plan in its own order', { gsm: 1, chat: 1 }, withPlan(1), ['Chat', 'GSM']],
  ['an active plan without what the country lacks', { gsm: 0, chat: 1 }, withPlan(1), ['Chat']],
  ['an expired plan as no plan', { gsm: 1, chat: 1 }, withPlan(2), ['GSM', 'Chat']],
  ['nothing where nothing is open', { gsm: 0, chat: 0 }, null, []],
] as const)('offers %s', (_, open, member, types) => {
  expect(offeredMediums(open, member).map(({ type }) => type)).toEqual(types);
});
