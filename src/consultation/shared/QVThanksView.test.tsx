/*
 * Checks when the thanks close and which button they offer. Each test opens them through the
 * static `show`, which puts the element in the store, and reads the screen through a small host
 * that renders whatever the store holds.
 */
import { act, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { Linking, Share } from 'react-native';

import { useAppSelector } from '#/core/store/store';
import { keyValue } from '#/platform/storage/keyValue';
import { pass } from '#/testing/app';
import { press, show } from '#/testing/screen';
import { Text } from '#/ui/text/Text';
import { QVThanksView } from './QVThanksView';

const Modal = () => useAppSelector((state) => state.general.modalView) as ReactElement;

beforeEach(() => show(<Modal />));

test('a splash leaves after three seconds, and takes nothing else with it', async () => {
  act(() => QVThanksView.show({ mode: 'splash' }));
  await pass(2000);
  // Replaces the first splash 2000 ms in. Had its timer carried over, the new one would close
  // after 1000 ms; it is still there at 2999 and gone at 3000.
  act(() => QVThanksView.show({ mode: 'splash', type: 'rateApp' }));
  await pass(2999);
  expect(screen.getByText('Well done, thank you for using Qelvora app')).toBeTruthy();
  await pass(1);
  expect(screen.queryByText('Thank you!')).toBeNull();

  act(() => QVThanksView.show({ mode: 'splash' }));
  // Taking the splash's place unmounts it, which clears its timer. Otherwise this view would be
  // closed too.
  act(() => QVThanksView.toggleModal(<Text>Short call?</Text>));
  await pass(3000);
  expect(screen.getByText('Short call?')).toBeTruthy();
});

test('offers the store once, and from then on to share the app', async () => {
  jest.spyOn(Linking, 'canOpenURL').mockResolvedValue(true);
  const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  const share = jest.spyOn(Share, 'share').mockResolvedValue({ action: 'sharedAction' });
  act(() => QVThanksView.show({ mode: 'view' }));
  await press('Rate Our App');
  expect(openURL.mock.calls).toEqual([['itms-apps://apps.apple.com/app/id1000000001']]);
  expect(await keyValue.get('rateShow')).toBe('0');

  // The first visit stored the mark that rating was offered, so the same button now reads "Share".
  act(() => QVThanksView.show({ mode: 'view' }));
  await press('Share');
  expect(share.mock.calls[0]?.[0]).toMatchObject({ message: 'https://go.example.com/app' });
  expect(screen.queryByText('Thank you!')).toBeNull();
});
