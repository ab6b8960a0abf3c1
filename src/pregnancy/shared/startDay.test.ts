import { screen } from '@testing-library/react-native';

import { t } from '#/core/text/translate';
import { pass, signIn, startWith } from '#/testing/app';
import { alertText, press, show } from '#/testing/screen';
import { dayText } from '#/ui/text/dayText';
import { settleDueDate, settleStart } from './startDay';
import { dueDay } from './weeks';

const BIRTH = '2026-01-20';
const family = [
  { phr_id: 2, phr_relation_type_id: 2 },
  { phr_id: 3, phr_relation_type_id: 6, date_of_birth: '2020-05-01' },
  { phr_id: 4, phr_relation_type_id: 6, date_of_birth: BIRTH },
];

test.each([
  ['a period that came six weeks later', '', () => settleStart('2026-03-03')],
  ['bleeding of the weeks until then', t('noPeriodSoSoon'), () => settleStart('2026-03-02')],
  ['one from before it', t('noPeriodSince', dayText(BIRTH)), () => settleStart('2026-01-19')],
  ["her sister's", '', () => settleStart('2026-01-19', '', family[0])],
  ['an ultrasound that can be right', '', () => settleDueDate(dueDay('2026-01-06'))],
  ['one that can hardly be', t('dueBeforeLastEnd'), () => settleDueDate(dueDay('2026-01-05'))],
])('after a birth, %s is asked about: "%s"', async (_, asked, settle) => {
  jest.setSystemTime(new Date(2026, 3, 5, 12));
  await signIn({ myPhr: { phr_id: 1 }, phrs: family });
  await show();
  settle();
  await pass();
  expect(alertText() ?? '').toContain(asked);
  expect(Boolean(alertText())).toBe(Boolean(asked));
});

test('a period in the sixth week after a birth begins a pregnancy once she has said that it was one', async () => {
  jest.setSystemTime(new Date(2026, 3, 5, 12));
  await signIn({ myPhr: { phr_id: 1 }, phrs: family });
  await show();
  const settled = settleStart('2026-02-27');
  await pass();
  await press(t('wasPeriod'));
  expect(await settled).toBe('2026-02-27');
});

test('bleeding of the weeks after a loss begins no pregnancy, and the first period after it does', async () => {
  jest.setSystemTime(new Date(2026, 3, 5, 12));
  await signIn({ myPhr: { phr_id: 1 } });
  startWith({ lastPregnancy: { miscarriage: 1, end_date: '2026-02-01' } });
  await show();
  expect(await settleStart('2026-02-22')).toBe('2026-02-22');
  settleStart('2026-02-21');
  await pass();
  expect(alertText()).toContain(t('noPeriodSoSoon'));
  expect(screen.queryByText(t('wasPeriod'))).toBeNull();
});

test('a loss that was told too late a day for does not stand before the next pregnancy', async () => {
  jest.setSystemTime(new Date(2026, 2, 5, 12));
  await signIn({ myPhr: { phr_id: 1 } });
  startWith({ lastPregnancy: { miscarriage: 1, end_date: '2026-03-05' } });
  await show();
  const settled = settleStart('2026-01-10');
  await pass();
  await press(t('lossWasEarlier'));
  expect(await settled).toBe('2026-01-10');
});

const [EARLY, LATE] = ['2026-01-11', '2025-10-05'];

test.each([
  ['a remembered period', true, () => settleStart('2026-01-12', EARLY)],
  ["an ultrasound's correction", false, () => settleDueDate(dueDay('2026-02-01'), EARLY)],
  ['a month that has slipped', true, () => settleDueDate(dueDay('2026-02-02'), EARLY)],
  ['a late correction', false, () => settleDueDate(dueDay('2025-09-28'), LATE)],
  ['the day of a caesarean', true, () => settleDueDate(dueDay('2025-09-27'), LATE)],
])('%s replaces a recorded due date only by her word: %s', async (_, isAsked, settle) => {
  jest.setSystemTime(new Date(2026, 3, 5, 12));
  await signIn({ myPhr: { phr_id: 1, name: 'Mona' } });
  await show();
  settle();
  await pass();
  const names = [t('whichDueDate'), 'Mona'];
  expect(names.map((one) => alertText()?.includes(one) ?? false)).toEqual([isAsked, isAsked]);
});

test('a pregnancy whose guessed day was months too early goes on with that of an ultrasound, also in "week 43"', async () => {
  jest.setSystemTime(new Date(2026, 3, 5, 12));
  const guessed = '2025-06-06';
  const phrPregnancy = { id: 4, date_of_last_period_first_day: guessed };
  await signIn({ gender: 'female', myPhr: { phr_id: 1, gender: 'female', phrPregnancy } });
  await show();
  const settled = settleDueDate('2026-06-14', guessed);
  for (const answer of ['alert_action_1', t('stillPregnant')]) {
    await pass(500);
    await press(answer);
  }
  expect(dueDay((await settled) ?? '')).toBe('2026-06-14');
});
