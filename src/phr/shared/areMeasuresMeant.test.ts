import { t } from '#/core/text/translate';
import { pass, signIn } from '#/testing/app';
import { alertText, show } from '#/testing/screen';
import { areMeasuresMeant } from './areMeasuresMeant';

test.each([
  ['usual', {}, { height: 170, weight: 70 }, ''],
  ['swapped', {}, { height: 70, weight: 170 }, t('isHeightMeant', 70)],
  ['unusual, as always', { weight: 190 }, { weight: 195 }, ''],
  ['unusual, and higher than before', { weight: 190 }, { weight: 205 }, t('isWeightMeant', 205)],
  ['usual for others', { weight: 50 }, { weight: 66 }, t('isWeightMeant', 66)],
])("an adult's measures that are %s are asked about: %j, %j", async (_, known, measured, asked) => {
  await signIn();
  await show();
  areMeasuresMeant({ age: 40, ...known }, measured);
  await pass();
  expect(alertText() ?? '').toContain(asked);
  expect(Boolean(alertText())).toBe(Boolean(asked));
});

test('the question names whoever is the only person of the account: a relative may be using it', async () => {
  await signIn({ phrs: [{ phr_id: 3, name: 'Lina Odeh', phr_relation_type_id: 5 }] });
  await show();
  areMeasuresMeant({ phr_id: 3, age: 24, weight: 60 }, { weight: 95 });
  await pass();
  expect(alertText()).toContain('Lina');
});
