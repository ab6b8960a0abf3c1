import { act } from '@testing-library/react-native';

import { logoutFunction } from '#/core/session/tokens';
import { pass, signIn } from '#/testing/app';
import { alertText, show } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { addLogoutSteps } from './logoutSteps';

test.each([-1, 1])(
  'a logout takes away the alert and a sheet of priority %i, and nothing follows it',
  async (priority) => {
    await signIn();
    addLogoutSteps();
    await show();
    const goOn = jest.fn();
    act(() => {
      QVActionSheet.show({ title: 'Is the patient 36?', priority, callBackAction: goOn });
      QVAlert.show({ title: 'Delete Metformin?' });
    });
    await pass(1000);

    act(logoutFunction);
    await pass(1000);
    expect([alertText(), QVActionSheet.isShowing()]).toEqual([undefined, false]);
    expect(goOn).not.toHaveBeenCalled();
  },
);
