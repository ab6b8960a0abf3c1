import { screen } from '@testing-library/react-native';

import { learnServerTime } from '#/core/session/serverClock';
import { momentOf } from '#/core/utils/moments';
import { keyValue } from '#/platform/storage/keyValue';
import { pass, tracked } from '#/testing/app';
import { show } from '#/testing/screen';
import { ProgressCard } from './ProgressCard';

const KEY = 'waitingRoomTimeStamp_9';
const bars = () =>
  screen
    .getAllByLabelText(/./, { includeHiddenElements: true })
    .flatMap(({ props }) => props['aria-valuenow'] ?? props.accessibilityValue?.now ?? []);

test.each([
  [-30, 'Your medical profile is being reviewed', [0, 0, 0]],
  [60, 'Your medical profile is being reviewed', [100, 0, 0]],
  [61, 'Your medical question is now being reviewed', [100, 2, 0]],
  [120, 'Your medical question is now being reviewed', [100, 100, 0]],
  [121, 'Connecting you with a doctor shortly', [100, 100, 2]],
  [180, 'Connecting you with a doctor shortly', [100, 100, 0]],
  [330, 'Connecting you with a doctor shortly', [100, 100, 50]],
  [4200, 'It takes longer than usual until a doctor is free', [100, 100, 0]],
])('opened again after %i seconds', async (seconds, title, filled) => {
  await keyValue.set(KEY, String(Date.now() - seconds * 1000));
  await show(<ProgressCard request={{ id: 9 }} />);
  expect(screen.getByText(title)).toBeOnTheScreen();
  expect(screen.getByText(/^In an emergency, don't wait here/)).toBeOnTheScreen();
  expect(bars()).toEqual(filled);
});

test('the count begins at the first showing, and stops when a doctor comes', async () => {
  const start = Date.now();
  await show(<ProgressCard request={{ id: 9, medium: 'GSM' }} />);
  await pass(130_000);
  expect(await keyValue.get(KEY)).toBe(String(start));

  screen.rerender(<ProgressCard request={{ id: 9, medium: 'GSM', doctor: { name: 'Dr Rana' } }} />);
  await pass(200_000);
  expect(screen.getByText('The doctor will call you shortly')).toBeOnTheScreen();
  // He has taken it into his queue, and the patient before takes long.
  const accepted = {
    id: 9,
    medium: 'GSM',
    doctor: {},
    status: 'in_queue',
    dateAdded: momentOf(start),
  } as const;
  screen.rerender(<ProgressCard request={accepted} />);
  await pass(10 * 60_000);
  screen.rerender(<ProgressCard request={{ ...accepted }} />);
  expect(screen.getByText(/^The doctor is held up/)).toBeOnTheScreen();
  expect([1, 2, 3].map((phase) => tracked(`app_waiting_room_ph_${phase}`).length)).toEqual([1, 1, 0]);
});

test('a phone whose clock is put right meanwhile has waited no longer', async () => {
  await show(<ProgressCard request={{ id: 9 }} />);
  await pass(10_000);
  const now = Date.now();
  jest.setSystemTime(now + 3 * 3_600_000);
  await pass(1000);
  learnServerTime(now + 1000);
  await pass(1000);
  expect(screen.getByText('Your medical profile is being reviewed')).toBeOnTheScreen();
});
