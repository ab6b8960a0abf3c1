import { act, screen } from '@testing-library/react-native';

import { addUserInterests } from '#/core/endpoints/account';
import { isHalfFilled } from '#/core/navigation';
import { pass, signIn } from '#/testing/app';
import { network, status } from '#/testing/network';
import { fill, press, showScreen } from '#/testing/screen';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVTextField } from '#/ui/fields/QVTextField';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { useAction } from './useAction';

function Form() {
  const [save] = useAction(() => addUserInterests({}));
  return (
    <>
      <QVTextField testID="note" />
      <QVButton label="Save" onPress={save} />
    </>
  );
}

test('a form is half filled until it was saved, whatever is typed into a sheet', async () => {
  await signIn();
  network.answer('POST members/add-interests', status(422, {}), {});
  await showScreen(Form);
  act(() => QVActionSheet.show({ customView: <QVTextField testID="reason" /> }));
  await fill('reason', 'Too late');
  expect(isHalfFilled()).toBe(true);
  act(() => QVActionSheet.hide());
  await pass(1000);
  expect(screen.queryByTestId('reason')).toBeNull();
  expect(isHalfFilled()).toBe(false);

  await fill('note', 'A long night');
  await press('Save');
  expect(isHalfFilled()).toBe(true);
  act(() => QVActionSheet.show({ customView: <QVTextField testID="reason" /> }));
  await fill('reason', 'Too late');
  act(() => QVActionSheet.hide());
  await pass(1000);
  expect(isHalfFilled()).toBe(true);
  await press('Save');
  expect(isHalfFilled()).toBe(false);
});
