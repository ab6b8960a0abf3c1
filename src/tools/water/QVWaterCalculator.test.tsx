import { screen } from '@testing-library/react-native';

import { t } from '#/core/text/translate';
import { fill, press, showScreen } from '#/testing/screen';
import { QVWaterCalculator } from './QVWaterCalculator';

test.each([
  ['70', '2.1'],
  ['12', undefined],
])('of %s kg the rule for adults gives %s litres', async (kg, litres) => {
  await showScreen(QVWaterCalculator);
  await fill('water_weight', kg);
  await press('Not Active');
  await press('Calculate');
  expect(screen.queryByTestId('water_litres')?.props.children?.toString()).toBe(litres);
  expect(Boolean(screen.queryByText(t('waterForChildren')))).toBe(litres === undefined);
});
