import { fireEvent, screen } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import { t } from '#/core/text/translate';
import { openScreens, startWith } from '#/testing/app';
import { network } from '#/testing/network';
import { press, pressBack, showScreen } from '#/testing/screen';
import { calculateOvulationInfo } from './ovulation';
import { QVOvulationCalculator } from './QVOvulationCalculator';

test.each([
  ['2024-03-01', 28, '2024-03-10', '2024-03-16', '2024-04-12', '2024-03-29', '2024-12-06'],
  ['2024-12-20', 30, '2024-12-31', '2025-01-06', '2025-02-04', '2025-01-19', '2025-09-26'],
])(
  'a period on %s with a cycle of %d days',
  (lastPeriod, cycleLength, start, end, ovulation, period, due) => {
    expect(calculateOvulationInfo(lastPeriod, cycleLength)).toEqual({
      cycleLength,
      fertilityWindowStart: start,
      fertilityWindowEnd: end,
      nextOvulationDate: ovulation,
      nextPeriodDate: period,
      estimatedDueDate: due,
    });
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
  await press('Get the result');
  expect(network.sent('GET banners')).toHaveLength(ads);
});

test('the way back from the second question leads to the first, which keeps its date, also by ear', async () => {
  const focusOn = jest.spyOn(AccessibilityInfo, 'sendAccessibilityEvent');
  const heard: unknown[] = [];
  const listen = () => heard.push(Object(focusOn.mock.lastCall?.[0]).props?.children);
  jest.setSystemTime(new Date(2025, 2, 15, 12));
  network.answer('GET banners', []);
  await showScreen(QVOvulationCalculator);
  await press('Next');
  listen();
  await pressBack();
  listen();
  expect(openScreens()).toHaveLength(1);
  await press('Next');
  await press('Get the result');
  listen();
  expect(heard).toEqual([
    t('Courselength'),
    t('select_last_date_of_last_period'),
    expect.arrayContaining([t('your_period_length_is')]),
  ]);
  expect(screen.getByText(/2025-12-20/)).toBeOnTheScreen();
});
