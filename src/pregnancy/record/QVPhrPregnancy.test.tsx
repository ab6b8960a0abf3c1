import { fireEvent, screen } from '@testing-library/react-native';

import { pass, signIn, startWith, store } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { alertText, press, showScreen } from '#/testing/screen';
import { DateWheel } from '#/ui/fields/DateWheel';
import { QVPhrPregnancy } from './QVPhrPregnancy';

const RECORD = 'POST pregnancies';
const END = 'PUT pregnancies/end-pregnancy/70';
const myPhr = { phr_id: 70, marital_status: 'married', age: 30 };
const record = { id: 4, approximate_age_of_pregnancy: { weeks: 10, months: 3, days: 2 } };

const turnTo = (date: Date) => fireEvent(screen.UNSAFE_getByType(DateWheel), 'change', date);

beforeEach(() => void jest.setSystemTime(new Date(2025, 2, 3, 12)));

test('two presses on save record one pregnancy, which then shows', async () => {
  await signIn({ myPhr });
  network.answer(RECORD, after(2000, { phrPregnancy: record }));
  await showScreen(QVPhrPregnancy);
  await press('Yes');
  await press('phr_edit');
  turnTo(new Date(2025, 0, 3, 12));
  await press('phr_edit');
  await press('phr_edit');
  await pass(3000);

  expect(network.sent(RECORD)).toEqual([{ date_of_last_period_first_day: '2025-01-03', phr_id: 70 }]);
  expect(screen.getByText('You are in month 3')).toBeTruthy();
  expect(screen.getByText('Until the birth: 29 weeks and 5 days')).toBeTruthy();
});

test.each([
  ['a refusal keeps the entries', myPhr, 'Not possible', true],
  ['for a girl nothing is sent', { ...myPhr, age: 15 }, undefined, false],
])('%s', async (_, person, message, isEditing) => {
  await signIn({ myPhr: person });
  network.answer(RECORD, status(422, { message: 'Not possible' }));
  await showScreen(QVPhrPregnancy);
  await press('Yes');
  turnTo(new Date(2025, 0, 3, 12));
  await press('Calculate Now');
  await pass(500);
  expect(alertText()).toBe(message);
  expect(screen.queryByTestId('pregnancy_date', { includeHiddenElements: true }) !== null).toBe(isEditing);
});

test('a save without a change keeps the recorded date', async () => {
  const pregnancy = { ...record, date_of_last_period_first_day: '2024-12-21' };
  await signIn({ myPhr });
  startWith({ pregnancy });
  network.answer(RECORD, { phrPregnancy: pregnancy });
  await showScreen(QVPhrPregnancy);
  await press('phr_edit');
  await press('phr_edit');
  await pass(500);
  expect(network.sent(RECORD)).toEqual([{ date_of_last_period_first_day: '2024-12-21', phr_id: 70 }]);
});

const ended = { phr_id: 70, childbirth: null, miscarriage: 0, end_date: '2025-03-03' };

test.each([
  ['a record', record, [ended]],
  ['an estimate', { ...record, id: undefined, pregnancyType: 'fake' as const }, []],
])(
  '"no" asks how it ended, and one that never was leaves the question with "no": %s',
  async (_, pregnancy, sent) => {
    await signIn({ myPhr });
    startWith({ pregnancy });
    network.answer(END, { id: 4 });
    await showScreen(QVPhrPregnancy);
    await press('phr_edit');
    await press('No');
    await press('phr_edit');
    await press('btn_has_ended');
    expect(screen.queryByText('Birth')).toBeNull();
    await press('There is no pregnancy');
    await pass(2000);

    expect(network.sent(END)).toEqual(sent);
    expect(store.getState().pregnancy).toBeNull();
    expect(screen.getByRole('radio', { name: 'No', checked: true })).toBeTruthy();
    expect(screen.getByText('Modify')).toBeTruthy();
    expect(screen.queryByText('We wish you safety and good health')).toBeNull();
  },
);
