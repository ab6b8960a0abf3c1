import { act, screen } from '@testing-library/react-native';
import { Text } from 'react-native';

import { navigate, navigationReset } from '#/core/navigation';
import { openScreens, pass } from '#/testing/app';
import { alertText, fill, pressBack, showScreen } from '#/testing/screen';
import { QVTextField } from '#/ui/fields/QVTextField';
import { isLayerOpen } from './layers';
import { OwnWindow } from './OwnWindow';
import { openOver } from './openOver';
import { QVActionSheet } from './QVActionSheet';
import { QVAlert } from './QVAlert';
import { useCloseSheet } from './useCloseSheet';

const onClose = jest.fn();

/** A chat in which a picture has been enlarged. */
function Chat() {
  return (
    <OwnWindow onClose={onClose}>
      <Text>The rash</Text>
    </OwnWindow>
  );
}

/** A form that closes its sheet after a request. */
function Coupon({ onDraw }: { onDraw: (close: () => void) => void }) {
  onDraw(useCloseSheet());
  return null;
}

const showSheet = () => act(() => QVActionSheet.show({ customView: <QVTextField testID="reason" /> }));
/** What is in reach on the screen. */
const top = () =>
  [screen.queryByText('The rash'), screen.queryByTestId('reason'), screen.queryByText('Saved')].map(Boolean);
const [PICTURE, SHEET, ALERT, NOTHING] = [
  [true, false, false],
  [false, true, false],
  [false, false, true],
  [false, false, false],
];

test('a call lies over all that was open, which is there again afterwards, as it was', async () => {
  await showScreen(Chat);
  expect(top()).toEqual(PICTURE);
  showSheet();
  await fill('reason', 'Too late');
  expect(top()).toEqual(SHEET);
  await act(() => openOver(() => navigate('QVVoIPPage')));
  expect(top()).toEqual(NOTHING);

  // What the call itself opens lies over the call.
  act(() => QVAlert.show({ title: 'Saved' }));
  expect(top()).toEqual(ALERT);
  await pressBack();
  await pass(1000);
  expect(top()).toEqual(NOTHING);
  await pressBack();
  expect(openScreens()).toMatchObject([{ name: 'Chat' }]);
  expect(top()).toEqual(SHEET);
  expect(screen.getByTestId('reason')).toHaveProp('value', 'Too late');

  // The phone's back button reaches one after the other again.
  await pressBack();
  await pass(1000);
  expect(top()).toEqual(PICTURE);
  await pressBack();
  expect(onClose).toHaveBeenCalledTimes(1);
});

test('a call with a sheet and a question of its own takes neither from the screen below', async () => {
  await showScreen(Chat);
  act(() => QVActionSheet.show({ priority: 1, customView: <QVTextField testID="reason" /> }));
  await fill('reason', 'Too late');
  act(() => QVAlert.show({ title: 'Saved' }));
  await pass(1000);

  await act(() => openOver(() => navigate('QVVoIPPage')));
  expect(isLayerOpen('alert')).toBe(false);
  for (const title of ['Which camera?', 'Rate the call']) act(() => QVActionSheet.show({ title }));
  act(() => QVAlert.show({ title: 'End the call?' }));
  await pass(1000);
  expect([...top(), alertText()]).toEqual([...NOTHING, 'End the call?']);
  for (let press = 0; press < 3; press++) {
    await pressBack();
    await pass(1000);
  }

  expect(top()).toEqual(ALERT);
  await pressBack();
  await pass(1000);
  expect(top()).toEqual(SHEET);
  expect(screen.getByTestId('reason')).toHaveProp('value', 'Too late');
});

test('a sheet that is done during a call goes on to what follows it, and leaves the sheet of the call', async () => {
  const onDone = jest.fn();
  const close = jest.fn();
  await showScreen(Chat);
  act(() =>
    QVActionSheet.show({
      customView: <Coupon onDraw={(done) => close.mockImplementation(done)} />,
      callBackAction: onDone,
    }),
  );
  await act(() => openOver(() => navigate('QVVoIPPage')));
  showSheet();
  act(close);
  act(close);
  expect(onDone).toHaveBeenCalledTimes(1);
  expect(top()).toEqual(SHEET);
});

test('what leads away from the screen closes what was open there, and what opens nothing closes nothing', async () => {
  await showScreen(Chat);
  showSheet();
  act(() => QVAlert.show({ title: 'Saved' }));
  await act(() => openOver(() => {}));
  expect(top()).toEqual(ALERT);

  await act(() => openOver(() => navigationReset('QVMenuTab')));
  await pass(1000);
  expect(top()).toEqual(NOTHING);
  expect(QVActionSheet.isShowing()).toBe(false);
});
