import { act } from '@testing-library/react-native';

import { logoutFunction } from '#/core/session/tokens';
import { keyValue } from '#/platform/storage/keyValue';
import { push } from '#/platform/vendors/push';
import { pass, signIn } from '#/testing/app';
import { alertText, show } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { addLogoutSteps } from './logoutSteps';

test('after a forced logout nothing that is sent to the member reaches the phone', async () => {
  const unsubscribe = jest.spyOn(push, 'unsubscribe').mockResolvedValue();
  const ends = [jest.spyOn(push, 'deleteToken'), jest.spyOn(push, 'removeDelivered')];
  await signIn();
  addLogoutSteps();
  await keyValue.set('MemberInterests', '[{"sub_category_id":17},{"sub_category_id":39}]');
  logoutFunction();
  await pass();
  expect(unsubscribe.mock.calls).toEqual([['category_17'], ['category_39']]);
  for (const end of ends) expect(end).toHaveBeenCalled();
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
