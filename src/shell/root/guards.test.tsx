import { act, screen } from '@testing-library/react-native';
import { useLayoutEffect } from 'react';
import { Text } from 'react-native';

import type { ScreenProps } from '#/core/routes';
import { updatePopupView } from '#/core/store/actions';
import { crashReports } from '#/platform/vendors/crashReports';
import { ScreenGuard } from '#/shell/navigation/ScreenGuard';
import { openScreens, pass, store } from '#/testing/app';
import { alertText, press, show, showScreen } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { QVPopupManger } from './QVPopupManger';

const SORRY = 'Something went wrong. Please try again.';
const recordError = jest.spyOn(crashReports, 'recordError');

/** What a server may send in the place of a text. */
const notText = { ar: 'ليان' } as never;
const noRow = null as never;

beforeEach(() => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
});

test.each([
  {
    layer: 'sheet',
    open: (isBad: boolean) =>
      QVActionSheet.show({ priority: 1, buttons: [isBad ? noRow : { label: 'Lana' }] }),
    isOpen: QVActionSheet.isShowing,
  },
  {
    layer: 'alert',
    open: (isBad: boolean) => QVAlert.show({ title: 'Who?', buttons: [isBad ? noRow : { label: 'Lana' }] }),
    isOpen: () => alertText() !== undefined,
  },
  {
    layer: 'popup',
    open(isBad: boolean) {
      const phr = { first_name: isBad ? Object.create(null) : 'Lana' };
      store.dispatch(updatePopupView({ key: 'childAdded', props: { phr } }));
    },
    isOpen: () => store.getState().popup.popupView.key !== null,
  },
])(
  'a $layer that breaks closes and says so; the screen stays, and the next one shows',
  async ({ open, isOpen }) => {
    await show(
      <>
        <Text>The screen</Text>
        <QVPopupManger />
      </>,
    );
    act(() => open(true));
    await pass();
    expect(isOpen()).toBe(false);
    expect(screen.getByText('The screen', { includeHiddenElements: true })).toBeTruthy();
    expect(screen.getByText(SORRY, { includeHiddenElements: true })).toBeTruthy();
    expect(recordError).toHaveBeenCalledTimes(1);

    act(() => open(false));
    expect(screen.getByText(/Lana/)).toBeTruthy();
  },
);

let name: string;
const Name = () => <Text>{name.trim()}</Text>;

function WithoutHeader({ navigation }: ScreenProps) {
  useLayoutEffect(() => navigation.setOptions({ headerShown: false }), [navigation]);
  return (
    <ScreenGuard navigation={navigation}>
      <Name />
    </ScreenGuard>
  );
}

function WithNameInHeader({ navigation }: ScreenProps) {
  useLayoutEffect(() => navigation.setOptions({ headerTitle: () => <Text>{notText}</Text> }), [navigation]);
  return <Text>The screen</Text>;
}

test('a screen that breaks can be tried again', async () => {
  name = notText;
  await showScreen(WithoutHeader);
  expect(screen.getByText(SORRY)).toBeTruthy();
  expect(recordError).toHaveBeenCalledTimes(1);
  name = 'Lana';
  await press('Retry');
  expect(screen.getByText('Lana')).toBeTruthy();
});

test('a screen that breaks can be left without a header', async () => {
  name = notText;
  await showScreen(WithoutHeader);
  await press('Back');
  expect(openScreens()).toEqual([]);
});

test('a header that breaks keeps its way back', async () => {
  await showScreen(WithNameInHeader);
  expect(screen.getByText('The screen')).toBeTruthy();
  await press('touchable_ic_arrow_left_navi');
  expect(openScreens()).toEqual([]);
});
