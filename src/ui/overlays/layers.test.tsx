import { act, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { AccessibilityInfo } from 'react-native';

import { pass } from '#/testing/app';
import { press, pressBack, showScreen } from '#/testing/screen';
import { QVButton } from '#/ui/buttons/QVButton';
import { Text } from '#/ui/text/Text';
import { LAYERS, useChangeInPlace } from './layers';
import { OwnWindow } from './OwnWindow';
import { QVActionSheet } from './QVActionSheet';
import { QVAlert } from './QVAlert';

let enlarge: () => void;

/** A chat with a picture that can be enlarged. */
function Chat() {
  const [isEnlarged, setIsEnlarged] = useState(false);
  enlarge = () => setIsEnlarged(true);
  return (
    isEnlarged && (
      <OwnWindow onClose={() => setIsEnlarged(false)}>
        <Text accessibilityRole="header">window</Text>
      </OwnWindow>
    )
  );
}

const open = {
  window: () => enlarge(),
  sheet: () => QVActionSheet.show({ title: 'sheet' }),
  alert: () => QVAlert.show({ title: 'alert' }),
};
const focusOn = jest.spyOn(AccessibilityInfo, 'sendAccessibilityEvent');
const inReach = () => screen.queryAllByText(/^(window|sheet|alert)$/).map(({ props }) => props.children);
/** Where a screen reader was led last. */
const focus = () => (focusOn.mock.lastCall?.[0] as { props?: { children?: string } })?.props?.children;

function Questions() {
  const [index, setIndex] = useState(0);
  return (
    <>
      <Text ref={useChangeInPlace(index)} accessibilityRole="header">{`question ${index}`}</Text>
      <QVButton key={index} label="next" onPress={() => setIndex(index + 1)} />
    </>
  );
}

test('a sheet that asks the next question leads a screen reader to it', async () => {
  await showScreen(Chat);
  act(() => QVActionSheet.show({ customView: <Questions /> }));
  await pass(1000);
  expect(focus()).toBe('question 0');
  await press('next');
  expect(focus()).toBe('question 1');
});

test.each([
  ['window', 'sheet'],
  ['sheet', 'window'],
  ['window', 'alert'],
  ['alert', 'window'],
  ['sheet', 'alert'],
  ['alert', 'sheet'],
] as const)('first a(n) %s, then a(n) %s: the higher one is used and heard first', async (first, second) => {
  const [lower, higher] = [first, second].sort((a, b) => LAYERS.indexOf(a) - LAYERS.indexOf(b));
  await showScreen(Chat);
  for (const layer of [first, second]) {
    act(open[layer]);
    await pass(1000);
  }
  expect([inReach(), focus()]).toEqual([[higher], higher]);
  await pressBack();
  await pass(1000);
  expect([inReach(), focus()]).toEqual([[lower], lower]);
  await pressBack();
  await pass(1000);
  expect(inReach()).toEqual([]);
});
