import { act, fireEvent, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';

import { signIn } from '#/testing/app';
import { show } from '#/testing/screen';
import { endAlarms, showAlarm } from '#/ui/overlays/alarms';
import { QVHomeHeader } from './QVHomeHeader';

jest.mock('#/platform/media/callAudio', () => ({ playLoop: () => () => {} }));

test('the ways to a doctor make room for the notices, and come back up when those are gone', async () => {
  await signIn();
  await show(<QVHomeHeader isShort />);
  const room = () => {
    const band = screen.getByTestId('home_band');
    return Number(StyleSheet.flatten(band.props.style).paddingBottom);
  };
  const before = room();
  act(() => showAlarm({ kind: 'dose', say: () => ({ text: 'Folina' }), onPress() {} }));
  fireEvent(screen.getByTestId('alarm_notices'), 'layout', { nativeEvent: { layout: { height: 90 } } });
  expect(room()).toBe(before + 90);
  act(() => endAlarms('dose'));
  expect(room()).toBe(before);
});
