import type { PhrPerson } from '#/core/records/health';
import { today } from '#/core/utils/days';
import { momentOf } from '#/core/utils/moments';
import { storage } from '#/platform/storage/fastStore';
import { signIn, startWith } from '#/testing/app';
import { isJudgedAsPregnant, readingAdvice, sugarLimits } from './readingAdvice';

const minutesAgo = (minutes: number) => momentOf(new Date(Date.now() - minutes * 60_000));

test.each([
  ['179/119', 'mmHg', false, undefined],
  ['180/80', 'mmHg', false, 'warningReadingTracker'],
  ['130/120', 'mmHg', false, 'warningReadingTracker'],
  ['139/89', 'mmHg', true, undefined],
  ['140/80', 'mmHg', true, 'highPressureInPregnancy'],
  ['150/110', 'mmHg', true, 'warningReadingTracker'],
  ['70', 'mg/dL', false, undefined],
  ['69', 'mg/dL', false, 'lowSugarAdvice'],
  ['3.8', 'mmol/L', false, 'lowSugarAdvice'],
  ['54', 'mg/dL', false, 'lowSugarAdvice'],
  ['53', 'mg/dL', false, 'veryLowSugarAdvice'],
  ['299', 'mg/dL', false, undefined],
  ['199', 'mg/dL', true, undefined],
  ['200', 'mg/dL', true, 'veryHighSugarInPregnancy'],
  ['300', 'mg/dL', true, 'warningReadingTracker'],
  ['300', 'mg/dL', false, 'warningReadingTracker'],
] as const)('at the limits: %s %s, pregnant %s', (result, unit, isPregnant, advice) => {
  expect(readingAdvice({ result, unit }, {}, isPregnant)).toBe(advice);
});

test.each([
  [undefined, '89/60', 'lowPressureAdvice'],
  [40, '89/60', 'lowPressureAdvice'],
  [3, '85/50', undefined],
  [3, '74/40', 'lowPressureAdvice'],
  [0, '65/40', undefined],
  [0, '58', 'lowSugarOfBaby'],
  [1, '58', 'lowSugarAdvice'],
])('what is low hangs on the age: %s years, %s', (age, result, advice) => {
  const person = {
    date_of_birth: age === undefined ? age : today().subtract(age, 'year').format('YYYY-MM-DD'),
  };
  expect(readingAdvice({ result, unit: result.includes('/') ? 'mmHg' : 'mg/dL' }, person)).toBe(advice);
});

test('sugar is taken for an hour after a low reading, and a doctor called whenever a high one was', () => {
  const at = (minutes: number, result: string) =>
    readingAdvice({ result, unit: 'mg/dL', created_at: minutesAgo(minutes) });
  expect([at(59, '62'), at(61, '62')]).toEqual(['lowSugarAdvice', undefined]);
  // What has made it so low may come again with the next dose.
  expect([at(59, '48'), at(61, '48')]).toEqual(['veryLowSugarAdvice', 'lowSugarBefore']);
  expect(at(61, '320')).toBe('warningReadingTracker');
  // A phone whose clock is two hours ahead.
  storage.set('clockBehind', -120 * 60_000);
  expect([at(179, '62'), at(181, '62')]).toEqual(['lowSugarAdvice', undefined]);
  storage.delete('clockBehind');
});

test.each([
  ['23:50', '00:05', 'lowSugarAdvice'],
  // Entered after midnight for the evening before.
  ['00:30', '00:30', 'lowSugarAdvice'],
  ['08:00', '08:00', undefined],
])('a low sugar of the evening, entered at %s, is judged at %s', (entered, now, advice) => {
  const at = (time: string) => new Date(`2026-03-${time > '12' ? '04' : '05'}T${time}:00`);
  jest.useFakeTimers({ now: at(now) });
  const reading = { result: '62', unit: 'mg/dL', created_at: momentOf(at(entered)) };
  expect(readingAdvice({ ...reading, lab_date: '2026-03-04' })).toBe(advice);
});

test.each<[PhrPerson, boolean]>([
  [{ gender: 'female', having_pregnancy: 'yes' }, true],
  [{ gender: 'female', having_pregnancy: 'no' }, false],
  [{ gender: 'female', having_pregnancy: 'no', phr_relation_type_id: 5 }, true],
  [{ gender: 'male' }, false],
])(
  'who may be pregnant, or is the mother of a newborn, is warned as if she were: %j',
  async (person, expected) => {
    await signIn({
      phrs: [{ phr_relation_type_id: 6, date_of_birth: today().subtract(20, 'day').format() }],
    });
    expect(isJudgedAsPregnant(person)).toBe(expected);
  },
);

test('a wife is warned as a pregnant woman by the weeks that her husband counts, and his mother is not', async () => {
  const [wife, mother] = [
    { phr_id: 2, phr_relation_type_id: 3, gender: 'female' },
    { phr_id: 3, phr_relation_type_id: 2, gender: 'female' },
  ] as const;
  await signIn({ gender: 'male', phrs: [mother, wife] });
  const lastPeriod = today().subtract(30, 'week').format('YYYY-MM-DD');
  startWith({ pregnancy: { pregnancyType: 'fake', date_of_last_period_first_day: lastPeriod } });
  expect([wife, mother].map(isJudgedAsPregnant)).toEqual([true, false]);
  const sugarOf = ({ phr_id }: PhrPerson) => ({
    phr_id,
    result: '100',
    unit: 'mg/dL',
    created_at: minutesAgo(5),
  });
  expect([wife, mother].map((one) => sugarLimits(sugarOf(one))?.fasting)).toEqual([95, undefined]);
});
