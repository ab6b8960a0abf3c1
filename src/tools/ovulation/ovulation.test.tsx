import { fireEvent, screen } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import { t } from '#/core/text/translate';
import { dayOf } from '#/core/utils/days';
import { openScreens, signIn, startWith } from '#/testing/app';
import { network } from '#/testing/network';
import { press, pressBack, showScreen } from '#/testing/screen';
import { calculateOvulationInfo } from './ovulation';
import { QVOvulationCalculator } from './QVOvulationCalculator';

test.each([
  ['2024-03-01', 28, 14, '2024-03-10', '2024-03-16', '2024-03-15', '2024-03-29', '2024-12-06'],
  ['2024-03-01', 28, 15, '2024-03-10', '2024-03-16', '2024-03-15', '2024-03-29', '2024-12-06'],
  ['2024-12-20', 30, 3, '2024-12-31', '2025-01-06', '2025-01-05', '2025-01-19', '2025-09-26'],
  ['2024-03-01', 28, 16, '2024-04-07', '2024-04-13', '2024-04-12', '2024-03-29', '2025-01-03'],
  ['2024-03-01', 28, 28, '2024-04-07', '2024-04-13', '2024-04-12', '2024-03-29', '2025-01-03'],
])(
  'a period on %s with a cycle of %d days, %d days later',
  (lastPeriod, cycleLength, daysLater, start, end, ovulation, period, due) => {
    jest.setSystemTime(dayOf(lastPeriod).add(daysLater, 'day').toDate());
    expect(calculateOvulationInfo(lastPeriod, cycleLength)).toEqual({
      cycleLength,
      isLate: false,
      fertilityWindowStart: start,
      fertilityWindowEnd: end,
      nextOvulationDate: ovulation,
      nextPeriodDate: period,
      estimatedDueDate: due,
    });
  },
);

test.each([
  [t('monthly-single'), true, null],
  [t('year'), false, null],
  // One came in the sixth week after a birth.
  [t('monthly-single'), true, { childbirth: 'normal', end_date: '2025-03-25' }],
])(
  'who waits for her period hears of a test, and of no further cycles or old due date',
  async (part, isDue, lastPregnancy) => {
    jest.setSystemTime(new Date(2025, 4, 30, 12));
    startWith({ lastPregnancy });
    network.answer('GET banners', []);
    await showScreen(QVOvulationCalculator);
    fireEvent(screen.getByLabelText(part), 'accessibilityAction', {
      nativeEvent: { actionName: 'decrement' },
    });
    await press('Next');
    await press('Get the result (28 days)');
    expect(screen.getByTestId('late_period')).toHaveTextContent(/due on .*pregnancy test/);
    expect(screen.queryByTestId('ovulation_date')).toBeNull();
    // 30 April and 280 days.
    expect(screen.queryByText(/04-02-2026/) !== null).toBe(isDue);
    expect(screen.queryByText(t('estimated_due_date')) !== null).toBe(isDue);
  },
);

test('who is pregnant is not told when her next period comes after a bleeding', async () => {
  jest.setSystemTime(new Date(2025, 4, 30, 12));
  startWith({ pregnancy: { date_of_last_period_first_day: '2025-03-20' } });
  await showScreen(QVOvulationCalculator);
  fireEvent(screen.getByLabelText(t('monthly-single')), 'accessibilityAction', {
    nativeEvent: { actionName: 'decrement' },
  });
  await press('Next');
  await press('Get the result (28 days)');
  expect(screen.getByText(t('bleedingInPregnancy'))).toBeVisible();
  expect(screen.queryByTestId('ovulation_date')).toBeNull();
});

test('who once said that she was pregnant, and not since when, can say here that it is over', async () => {
  jest.setSystemTime(new Date(2025, 4, 30, 12));
  await signIn({ gender: 'female', myPhr: { phr_id: 70, having_pregnancy: 'yes' } });
  network.answer('GET banners', []);
  network.answer('PUT phrs/70', {});
  await showScreen(QVOvulationCalculator);
  fireEvent(screen.getByLabelText(t('monthly-single')), 'accessibilityAction', {
    nativeEvent: { actionName: 'decrement' },
  });
  await press('Next');
  await press('Get the result (28 days)');
  await press(t('Pregnancy_over'));
  await press(t('wasNeverPregnant'));
  expect(network.sent('PUT phrs/70')).toEqual([{ having_pregnancy: 'no' }]);
  expect(screen.queryByText(t('bleedingInPregnancy'))).toBeNull();
});

test.each([
  ['before a loss', '2025-05-20'],
  ['the day of a loss', '2025-04-30'],
])(
  'who counts from %s reads of no test, which would still show it, and of no due date',
  async (_, end_date) => {
    jest.setSystemTime(new Date(2025, 4, 30, 12));
    startWith({ lastPregnancy: { miscarriage: 1, end_date } });
    network.answer('GET banners', []);
    await showScreen(QVOvulationCalculator);
    fireEvent(screen.getByLabelText(t('monthly-single')), 'accessibilityAction', {
      nativeEvent: { actionName: 'decrement' },
    });
    await press('Next');
    await press('Get the result (28 days)');
    expect(screen.getByText(/last pregnancy ended on/)).toBeOnTheScreen();
    for (const text of [/pregnancy test/, /04-02-2026/]) expect(screen.queryByText(text)).toBeNull();
  },
);

test.each([
  [22, 0],
  [31, 0],
  [1, 1],
])('a plan that is paid by method %d asks for %d ads beside the result', async (payment_type_id, ads) => {
  startWith({ loggedUser: { subscription: { subscriptionPlan: { payment_type_id } } } });
  network.answer('GET banners', []);
  jest.setSystemTime(new Date(2025, 2, 15, 12));
  await showScreen(QVOvulationCalculator);
  fireEvent(screen.getByLabelText('Month'), 'accessibilityAction', {
    nativeEvent: { actionName: 'decrement' },
  });
  await press('Next');
  await press('Get the result (28 days)');
  expect(network.sent('GET banners')).toHaveLength(ads);
});

test('the way back from the second question leads to the first, which keeps its date, also by ear', async () => {
  const focusOn = jest.spyOn(AccessibilityInfo, 'sendAccessibilityEvent');
  const heard: unknown[] = [];
  const listen = () => heard.push(Object(focusOn.mock.lastCall?.[0]).props?.children);
  jest.setSystemTime(new Date(2025, 2, 15, 12));
  network.answer('GET banners', []);
  await showScreen(QVOvulationCalculator);
  await press('btn_today');
  await press('Next');
  listen();
  await pressBack();
  listen();
  expect(openScreens()).toHaveLength(1);
  await press('Next');
  await press('Get the result (28 days)');
  listen();
  expect(heard).toEqual([
    t('Courselength'),
    t('select_last_date_of_last_period'),
    expect.arrayContaining([t('your_period_length_is')]),
  ]);
  expect(screen.getByText(/20-12-2025/)).toBeOnTheScreen();
  expect(screen.getByText(/prevent pregnancy/)).toBeOnTheScreen();
});
