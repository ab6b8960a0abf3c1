import { act, fireEvent, screen } from '@testing-library/react-native';
import { events } from '#/core/events';
import type { PhrPerson } from '#/core/records/health';
import type { Pregnancy } from '#/core/records/pregnancy';
import { readMember } from '#/core/session/readMember';
import { removePregnancy } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { upward } from '#/core/upward';
import { keyValue } from '#/platform/storage/keyValue';
import { say } from '#/platform/views/screenReader';
import { openScreens, pass, signIn, speak, startWith, store, tracked } from '#/testing/app';
import { after, network, offline, status } from '#/testing/network';
import { alertText, pickStart, press, show, showScreen } from '#/testing/screen';
import { DateWheel } from '#/ui/fields/DateWheel';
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
async function calculate(daysAgo = 21): Promise<void> {
  await pickStart('last_period', -24 * daysAgo);
  await press(t('pregnancyCallNow'));
}
const steps = () => network.operations().filter((operation) => [MARRY, RECORD, ESTIMATE].includes(operation));

beforeEach(() => {
  jest.setSystemTime(new Date(2026, 2, 5, 12));
  speak('ar', 'pregnancy');
  upward.followMember = takePregnancy;
  network.answer('GET pregnancies', []);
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
  ['a woman not known as married', 'pregnancy', 'female', { age: '28' }, [MARRY, RECORD, MARRY]],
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
  await pass(1000);
  expect(jest.mocked(say).mock.lastCall?.[0]).toMatch(/أسبوع الحمل الحالي: 3\nموعد الولادة المتوقع .*2026/);
});

test('in the main edition, what was calculated by a tool is shown in her record', async () => {
  speak('ar', 'main');
  await signIn({ gender: 'female' });
  network.answer(MEMBER, wife);
  await showScreen(QVPregnancyCalculator, { isTool: true });
  await calculate();
  expect([steps(), openScreens().at(-1)?.name]).toEqual([[RECORD], 'QVPhrPregnancy']);
});

test.each(['widow', 'single', null])(
  'who counts her weeks is in her record what she was: %s',
  async (marital_status) => {
    await signIn({ gender: 'female' });
    network.answer(MEMBER, memberWith({ age: 30, marital_status }));
    await showScreen(QVPregnancyCalculator);
    await calculate();
    expect(steps()).toEqual([MARRY, RECORD, MARRY]);
    expect(network.sent(MARRY).at(-1)).toEqual({ marital_status });
  },
);

test('her own answer stands again once the line is back, and is not sent without end before', async () => {
  await signIn({ gender: 'female' });
  network.answer(MEMBER, memberWith({ age: 30, marital_status: 'widow' }));
  let isGone = false;
  network.answer(RECORD, () => {
    isGone = true;
    return { phrPregnancy: record };
  });
  network.answer(MARRY, () => (isGone ? status(500, {}) : {}));
  await showScreen(QVPregnancyCalculator);
  await calculate();
  const sent = () => network.sent(MARRY).length;
  const before = sent();
  for (const _ of ['a change', 'and another']) {
    await readMember();
    await pass(100);
  }
  const tried = sent();
  isGone = false;
  act(() => events.emit('lineIsBack'));
  await pass(100);
  await readMember();
  await pass(100);
  expect([tried - before, sent() - tried]).toEqual([1, 1]);
  expect(network.sent(MARRY).at(-1)).toEqual({ marital_status: 'widow' });
});

test.each([
  ['who takes the last period for the day on which she learnt of it', 0],
  ['who only hopes for a child and enters the last period that she had', 20],
])('%s is not recorded as pregnant since then', async (_, daysAgo) => {
  await signIn({ gender: 'female' });
  network.answer(MEMBER, memberWith({ marital_status: 'married', age: 22 }));
  await showScreen(QVPregnancyCalculator);
  await calculate(daysAgo);
  expect([alertText(), steps(), store.getState().pregnancy]).toEqual([t('pregnancyDateError'), [], null]);
});

test.each([
  ['a woman', 'female', null, true],
  ['a man', 'male', null, false],
  ['a pregnant woman', 'female', record, true],
] as const)(
  '%s who counts for a sister is told what is recorded, or not',
  async (_, gender, pregnancy, isTold) => {
    await signIn({ gender, myPhr: { phr_id: 70, age: 28 } });
    network.answer(MEMBER, {
      ...memberWith({ name: 'Dalia', age: 28, phrPregnancy: pregnancy ?? undefined }),
      gender,
    });
    startWith({ pregnancy });
    await showScreen(QVPregnancyCalculator);
    expect(Boolean(screen.queryByText(t('pregnancyGoesToRecord', 'Dalia')))).toBe(isTold);
    if (!isTold) return expect(screen.queryByText(t('isOthersPregnancy'))).toBeNull();
    await press(t('isOthersPregnancy'));
    expect([openScreens().at(-1)?.name, steps()]).toEqual(['QVPregnancyDueDateTool', []]);
  },
);

test.each([
  ['no', []],
  ['yes', [RECORD]],
] as const)(
  'a grandmother on whose phone somebody counts is asked whether it is she: %s',
  async (answer, sent) => {
    await signIn({ gender: 'female' });
    network.answer(MEMBER, memberWith({ name: 'Dalia', marital_status: 'married', age: 56 }));
    await showScreen(QVPregnancyCalculator);
    await calculate();
    expect(alertText()).toContain('Dalia');
    await press(t(answer));
    expect(steps()).toEqual(sent);
  },
);

test("a guest's estimate is of the day that was sent", async () => {
  await showScreen(QVPregnancyCalculator);
  await calculate();
  expect(store.getState().pregnancy).toEqual({
    pregnancyType: 'fake',
    isGuests: true,
    current_week: 9,
    approximate_age_of_pregnancy: age,
    date_of_last_period_first_day: '2026-02-12',
    expected_date_of_birth: '2026-10-06',
    baby_size_image: 'a',
    lastCheck: expect.stringMatching(/^\d{13}$/),
  });
});

const recorded = { id: 4, date_of_last_period_first_day: '2025-09-18' };

const expecting = { ...wife, gender: 'female', myPhr: { ...wife.myPhr, phrPregnancy: recorded } };

test.each([
  ['the phone has', recorded, 0],
  ['only the server has', null, 1000],
])('a calculation without a change keeps the last period that %s', async (_, pregnancy, wait) => {
  await signIn();
  startWith({ pregnancy });
  network.answer(MEMBER, after(1000, expecting));
  await showScreen(QVPregnancyCalculator);
  await pass(wait);
  await pass(1000);
  // It may have been reckoned from a due date.
  expect(screen.getByTestId('last_period_caption')).toHaveTextContent(t('pregnancyCountedSince'));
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
    network.answer(MEMBER, expecting);
    await showScreen(QVPregnancyCalculator);
    expect(screen.getByText(/18-09-2025/)).toBeTruthy();
    act(() => void store.dispatch(removePregnancy()));
    await pass(1000);
    expect(screen.queryByText(/-20\d\d/)).toBeNull();
    await press(t('pregnancyCallNow'));
    expect([store.getState().pregnancy, openScreens().length, steps()]).toEqual([null, 1, []]);
  },
);

test.each([
  ['no earlier one', [], 1],
  [
    'the last one over before',
    [{ id: 3, date_of_last_period_first_day: '2025-01-05', end_date: '2025-10-12' }],
    1,
  ],
  [
    'the last one over since',
    [{ id: 3, date_of_last_period_first_day: '2025-09-18', end_date: '2026-02-01' }],
    0,
  ],
  ['the last one without an end', [{ id: 3, date_of_last_period_first_day: '2025-12-01' }], 0],
])('with %s, weeks that she has counted as a guest reach her record, or not', async (_, past, times) => {
  await signIn({ gender: 'female', ...wife });
  const counted = { pregnancyType: 'fake' as const, date_of_last_period_first_day: '2025-12-01' };
  startWith({ pregnancy: counted });
  network.answer('GET pregnancies', past);
  takePregnancy({ gender: 'female', ...wife });
  await pass(1000);
  expect(network.sent(RECORD)).toHaveLength(times);
  expect(Boolean(store.getState().pregnancy)).toBe(times === 1);
});

test.each([
  ['yes', 1, '2025-12-01'],
  ['no', 0, '2025-12-02'],
] as const)(
  'whose are the weeks that a guest has counted on this phone is asked first: %s',
  async (answer, times, day) => {
    await signIn({ gender: 'female', ...wife });
    startWith({
      pregnancy: { pregnancyType: 'fake', isGuests: true, date_of_last_period_first_day: day },
    });
    await show();
    takePregnancy({ gender: 'female', ...wife });
    await pass(1000);
    expect([alertText(), network.sent(RECORD)]).toEqual([expect.stringContaining(t('isCountedHers')), []]);
    await press(t(answer));
    await pass(1000);
    expect(network.sent(RECORD)).toHaveLength(times);
    expect(Boolean(store.getState().pregnancy)).toBe(times === 1);
  },
);

const DUE = '2026-06-20';
const byUltrasound = '2025-09-13';

test.each([
  ["an ultrasound's date wins", { due_date: DUE, last_period: '2025-09-10' }, [], byUltrasound],
  ['unless it may be the day of a caesarean', { due_date: '2026-06-10' }, [0], '2025-09-18'],
  [
    'so late a day that she is also asked whether the former one is over',
    { last_period: '2026-01-05' },
    [1, 0],
    '2026-01-05',
  ],
  ['or it is from before the last birth', { due_date: '2026-03-20' }, [0], undefined],
  ['or it was a mistake', { due_date: DUE, clear_due_date: '' }, [], '2025-09-18'],
  ['of two due dates she chooses the new one', { last_period: '2025-09-01' }, [1], '2025-09-01'],
  ['or the old one', { last_period: '2025-09-01' }, [0], '2025-09-18'],
  ['a period before the last birth is looked at again', { last_period: '2025-06-05' }, [0], undefined],
  ['unless only a twin was lost', { last_period: '2025-06-05' }, [1, 1], '2025-06-05'],
  ['or there was no pregnancy', { last_period: '2025-06-05' }, [1], '2025-06-05', { miscarriage: 0 }],
  [
    'a year that has slipped is no beginning',
    { last_period: '2024-09-20' },
    [0],
    undefined,
    { miscarriage: 0 },
  ],
] as const)('%s', async (_, entered, answers, recordedDay, end: Pregnancy = { miscarriage: 1 }) => {
  await signIn({ gender: 'female' });
  startWith({ pregnancy: recorded, lastPregnancy: { end_date: '2025-07-01', ...end } });
  network.answer(MEMBER, expecting);
  await showScreen(QVPregnancyCalculator);
  for (const [field, day] of Object.entries(entered)) {
    await press(field);
    if (!day) continue;
    fireEvent(screen.UNSAFE_getByType(DateWheel), 'change', new Date(`${day}T12:00:00`));
    await press('save_date');
  }
  await press(t('pregnancyCallNow'));
  for (const answer of answers) await press(`alert_action_${answer}`);
  expect(network.sent(RECORD).map((sent) => Object(sent).date_of_last_period_first_day)).toEqual(
    recordedDay ? [recordedDay] : [],
  );
});

test('a correction does not begin a pregnancy again that has ended on another phone', async () => {
  await signIn({ gender: 'female' });
  startWith({ pregnancy: recorded });
  network.answer(MEMBER, expecting, { ...wife, gender: 'female' });
  await showScreen(QVPregnancyCalculator);
  await press(t('pregnancyCallNow'));
  expect([alertText(), steps()]).toEqual([t('endedOnAnotherPhone'), []]);
});

test('a calculation without a change keeps the day that another phone has corrected meanwhile', async () => {
  await signIn({ gender: 'female' });
  startWith({ pregnancy: recorded });
  const phrPregnancy = { id: 4, date_of_last_period_first_day: '2025-09-25' };
  network.answer(MEMBER, expecting, { ...expecting, myPhr: { ...wife.myPhr, phrPregnancy } });
  await showScreen(QVPregnancyCalculator);
  await press(t('pregnancyCallNow'));
  expect(network.sent(RECORD)).toMatchObject([{ date_of_last_period_first_day: '2025-09-25' }]);
});

test('a member who could not be read is read again, and gets no estimate in place of her record', async () => {
  await signIn();
  network.answer(MEMBER, offline, { member_id: 7 }, wife);
  await showScreen(QVPregnancyCalculator);
  await calculate();
  expect([Boolean(alertText()), steps()]).toEqual([true, []]);

  await press('alert_action_0');
  await press(t('pregnancyCallNow'));
  expect(network.sent(RECORD)).toEqual([{ date_of_last_period_first_day: '2026-02-12', phr_id: 70 }]);
});

test.each([
  [MARRY, [MARRY, MARRY]],
  [RECORD, [MARRY, RECORD, MARRY, MARRY, RECORD, MARRY]],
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
