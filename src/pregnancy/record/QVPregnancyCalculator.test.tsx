import { act, screen } from '@testing-library/react-native';

import type { PhrPerson } from '#/core/records/health';
import { removePregnancy } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { upward } from '#/core/upward';
import { keyValue } from '#/platform/storage/keyValue';
import { openScreens, pass, signIn, speak, startWith, store, tracked } from '#/testing/app';
import { after, network, offline, status } from '#/testing/network';
import { alertText, pickStart, press, showScreen } from '#/testing/screen';
import { takePregnancy } from '../shared/takePregnancy';
import { QVPregnancyCalculator } from './QVPregnancyCalculator';

const MEMBER = 'GET members/current-info';
const [MARRY, RECORD, ESTIMATE] = [
  'PUT phrs/70',
  'POST pregnancies',
  'GET pregnancies/calculate-pregnancy-age',
];
const age = { weeks: 9, months: 3, days: 2 };
const record = { id: 4, current_week: 9, approximate_age_of_pregnancy: age };
const refusal = status(422, [{ message: 'Not possible' }]);

const memberWith = (person: PhrPerson) => ({ member_id: 7, myPhr: { phr_id: 70, ...person } });
const wife = memberWith({ marital_status: 'married', age: 30 });
/** The wheels start at today. */
async function calculate(): Promise<void> {
  await pickStart('last_period');
  await press(t('pregnancyCallNow'));
}
const steps = () => network.operations().filter((operation) => [MARRY, RECORD, ESTIMATE].includes(operation));

beforeEach(() => {
  jest.setSystemTime(new Date(2026, 2, 5, 12));
  speak('ar', 'pregnancy');
  upward.followMember = takePregnancy;
  network.answer(MARRY, {});
  network.answer(RECORD, { phrPregnancy: record });
  network.answer(ESTIMATE, {
    approximate_age_of_pregnancy: age,
    expected_date_of_birth: '2026-10-06',
    size_image: 'a',
  });
});

test.each([
  ['a married woman', 'pregnancy', 'female', { marital_status: 'married', age: 16 }, [RECORD]],
  ['a woman not known as married', 'pregnancy', 'female', { age: '28' }, [MARRY, RECORD]],
  ['the same in the main edition', 'main', 'female', { age: '28' }, [ESTIMATE]],
  ['a girl', 'pregnancy', 'female', { age: 15 }, [ESTIMATE]],
  ['a man', 'pregnancy', 'male', { age: 30 }, [ESTIMATE]],
] as const)('%s', async (_, edition, gender, person, expected) => {
  speak('ar', edition);
  await signIn({ gender });
  await keyValue.set('timeOfPregnancyGender', '1');
  network.answer(MEMBER, memberWith(person));
  await showScreen(QVPregnancyCalculator);
  await calculate();

  expect(steps()).toEqual(expected);
  expect(store.getState().pregnancy?.pregnancyType).toBe(expected[0] === ESTIMATE ? 'fake' : undefined);
  expect(tracked('Gestational calculated')).toMatchObject([{ week: 9 }]);
  expect(await keyValue.get('timeOfPregnancyGender')).toBeNull();
  expect(openScreens()).toEqual([]);
});

test("a guest's estimate is of the day that was sent", async () => {
  await showScreen(QVPregnancyCalculator);
  await calculate();
  expect(store.getState().pregnancy).toEqual({
    pregnancyType: 'fake',
    current_week: 9,
    approximate_age_of_pregnancy: age,
    date_of_last_period_first_day: '2026-03-05',
    expected_date_of_birth: '2026-10-06',
    baby_size_image: 'a',
    lastCheck: expect.stringMatching(/^\d{13}$/),
  });
});

const recorded = { id: 4, date_of_last_period_first_day: '2025-09-18' };

test.each([
  ['the phone has', recorded, wife, 0],
  [
    'only the server has',
    null,
    { ...wife, gender: 'female', myPhr: { ...wife.myPhr, phrPregnancy: recorded } },
    1000,
  ],
])('a calculation without a change keeps the last period that %s', async (_, pregnancy, member, wait) => {
  await signIn();
  startWith({ pregnancy });
  network.answer(MEMBER, after(1000, member));
  await showScreen(QVPregnancyCalculator);
  await pass(wait);
  await press(t('pregnancyCallNow'));
  await pass(3000);
  expect(network.sent(RECORD)).toEqual([{ date_of_last_period_first_day: '2025-09-18', phr_id: 70 }]);
});

test.each([
  ['a guest', null, { ...recorded, id: undefined, pregnancyType: 'fake' as const }],
  ['a member', { gender: 'female' }, recorded],
])(
  'after the end of a pregnancy %s starts without a day, and nothing is calculated from none',
  async (_, member, pregnancy) => {
    if (member) await signIn(member);
    startWith({ pregnancy });
    network.answer(MEMBER, { ...wife, myPhr: { ...wife.myPhr, phrPregnancy: recorded } });
    await showScreen(QVPregnancyCalculator);
    expect(screen.getByText(/18-09-2025/)).toBeTruthy();
    act(() => void store.dispatch(removePregnancy()));
    await pass(1000);
    expect(screen.queryByText(/-20\d\d/)).toBeNull();
    await press(t('pregnancyCallNow'));
    expect([store.getState().pregnancy, openScreens().length, steps()]).toEqual([null, 1, []]);
  },
);

test('a member who could not be read is read again, and gets no estimate in place of her record', async () => {
  await signIn();
  network.answer(MEMBER, offline, { member_id: 7 }, wife);
  await showScreen(QVPregnancyCalculator);
  await calculate();
  expect([Boolean(alertText()), steps()]).toEqual([true, []]);

  await press('alert_action_0');
  await press(t('pregnancyCallNow'));
  expect(network.sent(RECORD)).toEqual([{ date_of_last_period_first_day: '2026-03-05', phr_id: 70 }]);
});

test.each([
  [MARRY, [MARRY, MARRY]],
  [RECORD, [MARRY, RECORD, RECORD]],
])('a refusal of %s is shown, and the next press goes on from there', async (refused, expected) => {
  await signIn();
  network.answer(MEMBER, memberWith({ age: 30 }));
  network.answer(refused, refusal);
  await showScreen(QVPregnancyCalculator);
  await calculate();
  expect(alertText()).toMatch('Not possible');
  await press('alert_action_0');
  await press(t('pregnancyCallNow'));
  expect([steps(), store.getState().pregnancy, openScreens().length]).toEqual([expected, null, 1]);
});
