import { screen } from '@testing-library/react-native';

import { Constants } from '#/core/settings/constants';
import { openScreens, tracked } from '#/testing/app';
import { press, showScreen } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVMentalHealth } from './QVMentalHealth';

test.each([
  [['Absolutely no', 'Absolutely no'], 0, 'B', undefined],
  [['Several days', 'Several days'], 2, 'B', undefined],
  [['Several days', 'More than 7 days'], 3, 'B', /landing-pages\/psychology$/],
  [['Almost daily', 'Almost daily'], 6, '', /\/chat\//],
])('%j score %d, and with variant "%s" lead to %s', async (answers, total, variant, page) => {
  Constants.MENTAL_HEALTH_VARIANT = variant;
  await showScreen(QVMentalHealth);
  await press('Start');
  for (const [place, answer] of answers.entries()) {
    const button = place === 0 ? 'Next' : 'Result';
    expect(screen.getByRole('button', { name: button })).toBeDisabled();
    expect(screen.queryByRole('radio', { checked: true })).toBeNull();
    await press('Almost daily');
    await press(answer);
    await press(button);
  }
  expect(screen.getByText(`${total} points`)).toBeOnTheScreen();

  await press('Call a doctor');
  expect(tracked('Consult Doctor Clicked')).toMatchObject([{ result: total }]);
  expect(QVActionSheet.isShowing()).toBe(!page);
  expect(openScreens()[1]?.params).toEqual(page && { url: expect.stringMatching(page) });
});
