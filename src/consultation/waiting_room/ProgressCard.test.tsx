/*
 * Checks the progress card on a clock the test controls. The start of the wait lives in key-value
 * storage under the consultation's id, so one test plants a past start and reads the title and
 * bars, while the other lets the card write its own.
 */
import { screen } from '@testing-library/react-native';

import { keyValue } from '#/platform/storage/keyValue';
import { pass, tracked } from '#/testing/app';
import { show } from '#/testing/screen';
import { ProgressCard } from './ProgressCard';

const KEY = 'waitingRoomTimeStamp_9';
/**
 * The bars are hidden from screen readers, hence the option. Elements without a value yield an
 * empty list, which flatMap drops.
 */
const bars = () =>
  screen
    .getAllByLabelText(/./, { includeHiddenElements: true })
    .flatMap(({ props }) => props['aria-valuenow'] ?? props.accessibilityValue?.now ?? []);

// The third bar starts at 120 seconds and wraps each minute: at 180 it is 60 % 60 = 0, at 330 it
// is 210 % 60 = 30, so half full.
test.each([
  [-30, 'Your medical profile is being reviewed', [0, 0, 0]],
  [60, 'Your medical profile is being reviewed', [100, 0, 0]],
  [61, 'Your medical question is now being reviewed', [100, 2, 0]],
  [120, 'Your medical question is now being reviewed', [100, 100, 0]],
  [121, 'Connecting you with a doctor shortly', [100, 100, 2]],
  [180, 'Connecting you with a doctor shortly', [100, 100, 0]],
  [330, 'Connecting you with a doctor shortly', [100, 100, 50]],
])('opened again after %i seconds', async (seconds, title, filled) => {
  await keyValue.set(KEY, String(Date.now() - seconds * 1000));
  await show(<ProgressCard id={9} />);
  expect(screen.getByText(title)).toBeOnTheScreen();
  expect(bars()).toEqual(filled);
});

test('the count begins at the first showing, and stops when a doctor comes', async () => {
  const start = Date.now();
  await show(<ProgressCard id={9} medium="GSM" />);
  await pass(130_000);
  expect(await keyValue.get(KEY)).toBe(String(start));

  screen.rerender(<ProgressCard id={9} medium="GSM" doctor={{ name: 'Dr Rana' }} />);
  await pass(200_000);
  expect(screen.getByText('The doctor will call you shortly')).toBeOnTheScreen();
  // The wait passed 60 and 120 seconds before the doctor came; 240 falls after, so its event must
  // not be sent.
  expect([1, 2, 3].map((phase) => tracked(`app_waiting_room_ph_${phase}`).length)).toEqual([1, 1, 0]);
});
