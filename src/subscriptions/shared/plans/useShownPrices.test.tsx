/*
 * Checks when a screen that shows a price gives way to the plans after the coupon has changed.
 * Each case builds a stack, opens the plans above the form, sets the coupon and goes back.
 */
import { act } from '@testing-library/react-native';

import { goBack, pushScreen } from '#/core/navigation';
import type { RouteName, ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { openScreens, pass } from '#/testing/app';
import { showScreen } from '#/testing/screen';
import { useShownPrices } from './useShownPrices';

const ENTRY = 'QVSubscriptionOverview';
const FORM = 'QVCreditCardVariantB';

function Form({ navigation }: ScreenProps) {
  useShownPrices(navigation);
  return null;
}

test.each<[string, string | null, RouteName[], RouteName[]]>([
  ['stays while the coupon does', 'HALF', [ENTRY, FORM], [ENTRY, FORM]],
  ['gives way to the plans once the coupon is gone', null, [ENTRY, FORM], [ENTRY]],
  ['stays where no plans were chosen from', null, [FORM], [FORM]],
])('a price %s', async (_, left, below, shown) => {
  // Set before the form is mounted, because the hook keeps the code of its first render.
  Constants.couponCode = 'HALF';
  await showScreen(Form, undefined, { [FORM]: Form });
  const routes = (['HomePage', ...below] as const).map((name) => ({ name }));
  act(() => Constants.navigator?.dispatch({ type: 'RESET', payload: { routes } }));
  // A link opens the plans above.
  act(() => pushScreen(ENTRY));
  await pass();
  // Changed while the form is covered: the codes are compared only on the return to it.
  Constants.couponCode = left;
  act(() => goBack());
  await pass(500);
  expect(openScreens().map(({ name }) => name)).toEqual(shown);
});
