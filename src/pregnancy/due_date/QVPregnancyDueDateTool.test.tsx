/*
 * Turns the wheels of the due date tool, presses Calculate, and checks the day that is asked for,
 * the result or message shown, and the number of ad requests. The clock stands at 28 February
 * 2025, where the wheels start, so a single step reaches a day that does not exist.
 */
import { fireEvent, screen } from '@testing-library/react-native';

import { signIn, store } from '#/testing/app';
import { network, status } from '#/testing/network';
import { alertText, press, showScreen } from '#/testing/screen';
import { QVPregnancyDueDateTool } from './QVPregnancyDueDateTool';

const CALCULATE = 'GET pregnancies/calculate-pregnancy-age';
const WARNING = 'please enter a valid date';
const result = {
  approximate_age_of_pregnancy: { weeks: 12, months: 3, days: 4 },
  expected_date_of_birth: '2026-03-05',
};

/**
 * Moves a wheel by one step through its accessibility action, finding it by its label.
 */
const turn = (wheel: string, actionName: 'increment' | 'decrement') =>
  fireEvent(screen.getByLabelText(wheel), 'accessibilityAction', { nativeEvent: { actionName } });
const askedDays = () => network.sent(CALCULATE).map((query) => query?.date_of_last_period_first_day);
/**
 * Counts every request other than the calculation as an ad, so a new request made by the tool
 * would upset these numbers.
 */
const adRequests = () => network.operations().filter((operation) => operation !== CALCULATE);

beforeEach(() => {
  jest.setSystemTime(new Date(2025, 1, 28, 12));
  network.answer(CALCULATE, result);
  network.answer('GET banners', []);
});

test('a day that no calendar has is not calculated, until another wheel makes it real', async () => {
  await showScreen(QVPregnancyDueDateTool);
  turn('Day', 'increment');
  expect(screen.getByText(WARNING)).toBeTruthy();
  await press('Calculate');
  expect(askedDays()).toEqual([]);

  // 29 February is missing in 2025 but exists in 2024, a leap year, so turning the year alone
  // makes the day real.
  turn('year', 'decrement');
  expect(screen.queryByText(WARNING)).toBeNull();
  await press('Calculate');
  expect(askedDays()).toEqual(['2024-02-29']);
  expect(screen.getByText(/^١٤٤٧\/٩\/١٦ هـ/)).toBeTruthy();
  expect(screen.getByText('Week 12 / Day 4')).toBeTruthy();
  // The result is only shown: calculating must not give the member a pregnancy in the store.
  expect(store.getState().pregnancy).toBeNull();

  await press('Calculate Again');
  await press('Calculate');
  // Calculating again starts from today, not from the 29 February 2024 that was asked before.
  expect(askedDays().at(-1)).toBe('2025-02-28');
});

// The second answer succeeds but holds no age, so it must be treated as a failure; any text in the
// alert will do.
test.each([
  ['a refusal', status(422, [{ message: 'Too long ago' }]), /Too long ago/],
  ['a success without an age', {}, /./],
])('%s is shown, and the wheels stay', async (_, answer, message) => {
  network.answer(CALCULATE, answer);
  await showScreen(QVPregnancyDueDateTool);
  turn('Month', 'decrement');
  await press('Calculate');
  expect(alertText()).toMatch(message);
  expect(screen.queryByText('Calculate Again')).toBeNull();
});

test.each([
  [22, 0],
  [31, 0],
  [11, 1],
])('who pays by method %i is offered %i ads', async (payment_type_id, ads) => {
  await signIn({ subscription: { subscriptionPlan: { payment_type_id } } } as never);
  await showScreen(QVPregnancyDueDateTool);
  turn('Month', 'decrement');
  await press('Calculate');
  expect(adRequests()).toHaveLength(ads);
});
