import { chooseBanner } from '#/consultation/records/banners/chooseBanner';
import { hiddenBanners } from '#/consultation/records/banners/hideBanner';
import { cancelConference } from '#/core/endpoints';
import { logoutAction } from '#/core/session/session';
import { momentOf } from '#/core/utils/moments';
import { pass, signIn, store } from '#/testing/app';
import { network, offline, status } from '#/testing/network';
import { cancelWait } from './closeConsultation';
import { giveUp, isGivenUp, leaveUnsent } from './giveUp';

beforeEach(() => signIn());

test('one that is left is cancelled, also when an earlier cancel turns out to have arrived', async () => {
  network.answer('PUT consultations/4/cancel', offline);
  network.answer('GET consultations/4', offline, { status: 'closed' });
  await cancelConference({ consultation_id: 4 });
  network.answer('PUT consultations/5/cancel', { consultation_id: 5 });
  giveUp(5);
  await pass(10_000);
  expect(network.sent('PUT consultations/5/cancel')).toHaveLength(1);
});

test.each([leaveUnsent, cancelWait])(
  'the home does not ask to go on with what was given up by word',
  async (end) => {
    const record = { consultation_id: 6, status: 'closed', date_added: momentOf(Date.now()) } as const;
    network.answer('PUT consultations/6/cancel', record);
    network.answer('GET consultations/6', record);
    network.answer('DELETE consultations/6', status(204));
    expect(chooseBanner(record, await hiddenBanners(6))).toBe('Call Completion');
    await end(6);
    expect(chooseBanner(record, await hiddenBanners(6))).toBeUndefined();
  },
);

test.each([
  ['goes from the list that the family reads', 1, null],
  ['stays there once another phone has sent it and a doctor came', 0, momentOf(0)],
])('a question that is left unsent %s', async (_, times, accepted_date) => {
  network.answer('PUT consultations/6/cancel', { consultation_id: 6 });
  network.answer('GET consultations/6', { consultation_id: 6, status: 'closed', accepted_date });
  network.answer('DELETE consultations/6', status(204));
  leaveUnsent(6);
  await pass();
  expect(network.sent('DELETE consultations/6')).toHaveLength(times);
});

test("a cancel that is still owed is not sent in the next member's name", async () => {
  network.answer('PUT consultations/5/cancel', status(500));
  network.answer('GET consultations/5', { status: 'in_progress' });
  giveUp(5);
  await pass();
  logoutAction(store.dispatch);
  await signIn({ userId: 8, member_id: 8 });
  await pass(30_000);
  expect([network.sent('PUT consultations/5/cancel').length, isGivenUp(5)]).toEqual([1, false]);
});
