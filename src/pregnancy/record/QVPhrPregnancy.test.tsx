import { screen } from '@testing-library/react-native';

import { pass, signIn, startWith, store } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { alertText, press, showScreen } from '#/testing/screen';
import { QVPhrPregnancy } from './QVPhrPregnancy';

const RECORD = 'POST pregnancies';
const myPhr = { phr_id: 70, marital_status: 'married', age: 30 };
const record = { id: 4, approximate_age_of_pregnancy: { weeks: 10, months: 3, days: 2 } };

beforeEach(() => {
  jest.setSystemTime(new Date(2025, 2, 3, 12));
  network.answer('GET members/current-info', { member_id: 7, myPhr });
});

test('two presses on save record one pregnancy, which then shows', async () => {
  await signIn({ myPhr });
  network.answer(RECORD, after(2000, { phrPregnancy: record }));
  await showScreen(QVPhrPregnancy);
  await press('Yes');
  await press('phr_edit');
  await press('phr_edit');
  await pass(3000);

  expect(network.sent(RECORD)).toEqual([{ date_of_last_period_first_day: '2025-03-03', phr_id: 70 }]);
  expect(screen.getByText('You are in month الثالث')).toBeTruthy();
  expect(screen.getByText(/29 أسبوع و 5 يوم/)).toBeTruthy();
});

test.each([
  ['a refusal keeps the entries', myPhr, 'Not possible', true],
  ['for a girl nothing is sent', { ...myPhr, age: 15 }, undefined, false],
])('%s', async (_, person, message, isEditing) => {
  await signIn({ myPhr: person });
  network.answer(RECORD, status(422, { message: 'Not possible' }));
  await showScreen(QVPhrPregnancy);
  await press('Yes');
  await press('Calculate Now');
  await pass(500);
  expect(alertText()).toBe(message);
  expect(screen.queryByTestId('pregnancy_date', { includeHiddenElements: true }) !== null).toBe(isEditing);
});

test('"no" asks how it ended, and a pregnancy that never was leaves the question with "no"', async () => {
  await signIn({ myPhr });
  startWith({ pregnancy: record });
  network.answer('PUT pregnancies/end-pregnancy/70', {});
  await showScreen(QVPhrPregnancy);
  await press('phr_edit');
  await press('No');
  await press('phr_edit');
  await press('btn_has_ended');
  expect(screen.queryByText('Birth')).toBeNull();
  await press('There is no pregnancy');
  await pass(2000);

  expect(network.sent('PUT pregnancies/end-pregnancy/70')).toEqual([
    { phr_id: 70, childbirth: null, miscarriage: 0, end_date: '2025-03-03' },
  ]);
  expect(store.getState().pregnancy).toBeNull();
  expect(screen.getByRole('radio', { name: 'No', checked: true })).toBeTruthy();
  expect(screen.getByText('Modify')).toBeTruthy();
  expect(screen.queryByText('We wish you safety and good health')).toBeNull();
});
