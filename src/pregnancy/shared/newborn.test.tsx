import type { Pregnancy } from '#/core/records/pregnancy';
import { pass, signIn, startWith, store } from '#/testing/app';
import { network } from '#/testing/network';
import { alertText, press, show } from '#/testing/screen';
import { askAboutBirth } from './newborn';

const END = 'PUT pregnancies/end-pregnancy/70';
const CHILD = 6;

async function add(date_of_birth: string, more: object = {}) {
  jest.setSystemTime(new Date(2026, 9, 5, 9));
  network.answer(END, { id: 4 });
  await signIn({ myPhr: { phr_id: 70 } });
  startWith({ pregnancy: { id: 4, date_of_last_period_first_day: '2026-01-10' } satisfies Pregnancy });
  await show();
  askAboutBirth({ name: 'Layla', phr_relation_type_id: CHILD, date_of_birth, ...more });
  await pass(500);
}

test('a newborn who is added as a new child ends the pregnancy on the day of birth, once its mother agrees', async () => {
  await add('2026-10-02', { delivery_method: 'caesarean' });
  expect(alertText()).toContain("Layla's birth");
  await press('No');
  expect([network.sent(END), store.getState().pregnancy?.id]).toEqual([[], 4]);

  await add('2026-10-02', { delivery_method: 'caesarean' });
  await press('Yes');
  expect(network.sent(END)).toMatchObject([{ phr_id: 70, childbirth: 'cesarean', end_date: '2026-10-02' }]);
  expect(store.getState().pregnancy).toBeNull();
});

test.each([
  ['an older sister', '2023-10-02', {}],
  ["a sister's baby", '2026-10-02', { phr_relation_type_id: 7 }],
])('%s has nothing to do with it', async (_, birth, more) => {
  await add(birth, more);
  expect(alertText()).toBeUndefined();
});
