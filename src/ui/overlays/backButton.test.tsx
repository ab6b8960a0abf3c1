import { act } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';

import { goBack, navigate } from '#/core/navigation';
import { openScreens } from '#/testing/app';
import { alertText, press, pressBack, showScreen } from '#/testing/screen';
import { useBackButton } from './backButton';
import { QVActionSheet } from './QVActionSheet';
import { QVAlert } from './QVAlert';

let heard: string[] = [];

function Wizard() {
  const [step, setStep] = useState(1);
  useBackButton(true, () => heard.push(`step ${step}`));
  return <Text onPress={() => setStep(step + 1)}>Next</Text>;
}

beforeEach(() => {
  heard = [];
});

test('a screen gets the press with its current action, and not while another lies above it', async () => {
  await showScreen(Wizard);
  await press('Next');
  await pressBack();
  expect(heard).toEqual(['step 2']);

  act(() => navigate('QVPHRFamilyList'));
  await pressBack();
  expect(heard).toEqual(['step 2']);
  expect(openScreens()).toMatchObject([{ name: 'Wizard' }]);
});

test('the alert comes first and then the sheet, also before a screen that opened after them', async () => {
  await showScreen(Wizard, {}, { QVPHRFamilyList: Wizard });
  act(() => goBack());
  act(() => QVAlert.show({ title: 'Saved' }));
  act(() => QVActionSheet.show({ title: 'Choose' }));
  act(() => navigate('QVPHRFamilyList'));

  const state = () => [alertText(), QVActionSheet.isShowing(), heard];
  await pressBack();
  expect(state()).toEqual([undefined, true, []]);
  await pressBack();
  expect(state()).toEqual([undefined, false, []]);
  await pressBack();
  expect(heard).toEqual(['step 1']);
});
