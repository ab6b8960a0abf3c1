import type { Pregnancy } from '#/core/records/pregnancy';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { pass, signIn, startWith, store } from '#/testing/app';
import { network } from '#/testing/network';
import { alertText, press, show } from '#/testing/screen';
import { askAboutBirth } from './newborn';

const END = 'PUT pregnancies/end-pregnancy/70';
const CHILD = 6;

async function add(date_of_birth: string, more: object = {}) {
  jest.setSystemTime(new Date(2026, 9, 5, 9));
  network.answer(END, { id: 4 });
  network.answer('PUT phrs/72', {});
  const pregnancy: Pregnancy = { id: 4, date_of_last_period_first_day: '2026-01-10' };
  await signIn({ myPhr: { phr_id: 70, phrPregnancy: pregnancy } });
  startWith({ pregnancy });
  await show();
  askAboutBirth({ phr_id: 72, name: 'Layla', phr_relation_type_id: CHILD, date_of_birth, ...more });
  await pass(500);
}

test.each([
  ['agrees', 'caesarean', 'Yes'],
  ['says how', undefined, `Yes: ${t('delivery_method_caesarean')}`],
])(
  'a newborn who is added ends the pregnancy on the day of birth, once its mother %s',
  async (_, known, answer) => {
    await add('2026-10-02', { delivery_method: known });
    expect(alertText()).toContain("Layla's birth");
    await press('No');
    expect([network.sent(END), store.getState().pregnancy?.id]).toEqual([[], 4]);

    await add('2026-10-02', { delivery_method: known });
    await press(answer);
    expect(network.sent(END)).toMatchObject([{ phr_id: 70, childbirth: 'cesarean', end_date: '2026-10-02' }]);
    expect(store.getState().pregnancy).toBeNull();
    // Where its mother can correct it.
    expect(network.sent('PUT phrs/72')).toEqual(known ? [] : [{ delivery_method: 'caesarean' }]);
  },
);

test.each([
  ['2026-10-02', [{ having_pregnancy: 'no' }]],
  ['2026-04-02', [{ having_pregnancy: 'no' }]],
  ['2025-10-02', []],
])('who is pregnant without a date is asked about a child of %s too', async (date_of_birth, sent) => {
  jest.setSystemTime(new Date(2026, 9, 5, 9));
  network.answer('PUT phrs/70', {});
  await signIn({ gender: 'female', myPhr: { phr_id: 70, having_pregnancy: 'yes' } });
  await show();
  askAboutBirth({ name: 'Layla', phr_relation_type_id: CHILD, date_of_birth, delivery_method: 'normal' });
  await pass(500);
  if (alertText()) await press('Yes');
  await pass(500);
  expect([network.sent('PUT phrs/70'), network.sent(END)]).toEqual([sent, []]);
});

test.each([
  ['since when', { phrPregnancy: { id: 5, date_of_last_period_first_day: '2026-01-10' } }],
  ['not since when', { having_pregnancy: 'yes' }],
])("a newborn whom a father adds ends his wife's pregnancy too, where it is known %s", async (_, record) => {
  jest.setSystemTime(new Date(2026, 9, 5, 9));
  network.answer('PUT phrs/71', {});
  network.answer('PUT pregnancies/end-pregnancy/71', { id: 5 });
  const wife = { phr_id: 71, phr_relation_type_id: 3, gender: 'female', name: 'Reem Ali', ...record };
  await signIn({ gender: 'male', myPhr: { phr_id: 70, gender: 'male' }, phrs: [wife] });
  await show();
  askAboutBirth({ name: 'Layla', phr_relation_type_id: CHILD, date_of_birth: '2026-10-02' });
  await pass(500);
  expect(alertText()).toMatch(/Layla's birth.*Reem Ali/s);
  await press(`Yes: ${t('delivery_method_normal')}`);
  await pass(500);
  expect(store.getState().loggedUser?.phrs?.[0]).toMatchObject({ having_pregnancy: 'no' });
});

test('of two wives only one has given birth to a child', async () => {
  network.answer('PUT phrs/72', {});
  const wives = [71, 72, 73].map((phr_id) => ({
    ...{ phr_id, phr_relation_type_id: 3, gender: 'female', name: `Wife ${phr_id}`, having_pregnancy: 'yes' },
  }));
  await signIn({ gender: 'male', myPhr: { phr_id: 70, gender: 'male' }, phrs: wives });
  await show();
  askAboutBirth({
    name: 'Layla',
    phr_relation_type_id: CHILD,
    date_of_birth: isoDay(),
    delivery_method: 'normal',
  });
  await pass(500);
  await press('No');
  await pass(500);
  expect(alertText()).toContain('Wife 72');
  await press('Yes');
  await pass(500);
  expect([network.sent('PUT phrs/72').length, alertText()]).toEqual([1, undefined]);
  await pass(2000);
  expect(alertText()).toContain(`Wife 72\n${t('signsAfterBirth')}`);
});

test.each([
  ['an older sister', '2023-10-02', {}],
  ["a sister's baby", '2026-10-02', { phr_relation_type_id: 7 }],
])('%s has nothing to do with it', async (_, birth, more) => {
  await add(birth, more);
  expect(alertText()).toBeUndefined();
});
