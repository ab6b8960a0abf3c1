/*
 * Checks when the join slider moves on by itself and when it must not, by letting time pass and
 * reading the one step that is exposed to assistive technology.
 */
import { fireEvent, screen, within } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';

import { pass } from '#/testing/app';
import { showScreen } from '#/testing/screen';
import { isUncovered } from './laterParts';
import { QVJoinSlider } from './QVJoinSlider';

/**
 * Slides out of sight are aria-hidden, so leaving hidden elements out finds exactly one button.
 * With them included, getByRole would throw on several matches.
 */
const step = () =>
  within(screen.getByTestId('join_slider')).getByRole('button', { includeHiddenElements: false });
const Home = () => <QVJoinSlider onPress={jest.fn()} />;
const FIRST = /Create your account/;
const SECOND = /Choose the package/;

// The slider stands still under the splash, so without this the first test could never see it
// move.
beforeEach(() => {
  isUncovered.set(true);
  jest.spyOn(AccessibilityInfo, 'isReduceMotionEnabled').mockResolvedValue(false);
});

test.each(['touch', 'focus'] as const)(
  'the steps stand still for as long as a %s is on them',
  async (way) => {
    const [begins, ends] = { touch: ['touchStart', 'touchEnd'], focus: ['focus', 'blur'] }[way] as [
      string,
      string,
    ];
    await showScreen(Home);
    const target = way === 'touch' ? screen.getByTestId('join_slider') : step();
    fireEvent(target, begins);
    // Three periods of 3000 ms, in which a free slider would have moved on. After the release a
    // full period starts anew.
    await pass(9000);
    expect(step()).toHaveTextContent(FIRST);
    fireEvent(target, ends);
    await pass(3000);
    expect(step()).toHaveTextContent(SECOND);
  },
);

test.each(['isScreenReaderEnabled', 'isReduceMotionEnabled'] as const)(
  'they never move by themselves where the phone answers %s, and one name has them all',
  async (setting) => {
    jest.spyOn(AccessibilityInfo, setting).mockResolvedValue(true);
    await showScreen(Home);
    await pass(9000);
    expect(step()).toHaveTextContent(FIRST);
    expect(step()).toHaveAccessibleName(/1: Create .*4: Talk to your doctor/);
  },
);
