import { act } from '@testing-library/react-native';

import { loginAction, logoutAction } from '#/core/session/session';
import { logoutFunction } from '#/core/session/tokens';
import { keyValue } from '#/platform/storage/keyValue';
import { push } from '#/platform/vendors/push';
import { pass, signIn, store } from '#/testing/app';
import { alertText, show } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { addLogoutSteps } from './logoutSteps';

const comesBack = (userId: number) => act(async () => loginAction(store.dispatch, { userId }));

test('who takes medicines by the reminders keeps them when the session runs out, until somebody else is here', async () => {
  const end = jest.spyOn(push, 'deleteToken');
  await signIn({ userId: 7 });
  addLogoutSteps();
  logoutFunction();
  await comesBack(7);
  expect(end).not.toHaveBeenCalled();
  logoutFunction();
  await comesBack(8);
  expect(end).toHaveBeenCalledTimes(1);
});

test('after a logout nothing that is sent to the member reaches the phone', async () => {
  const unsubscribe = jest.spyOn(push, 'unsubscribe').mockResolvedValue();
  const end = jest.spyOn(push, 'deleteToken');
  await signIn();
  addLogoutSteps();
  await keyValue.set('MemberInterests', '[{"sub_category_id":17},{"sub_category_id":39}]');
  logoutAction(store.dispatch);
  await pass();
  expect(unsubscribe.mock.calls).toEqual([['category_17'], ['category_39']]);
  expect(end).toHaveBeenCalled();
});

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
