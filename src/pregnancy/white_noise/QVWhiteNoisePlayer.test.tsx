import { act, screen } from '@testing-library/react-native';
import { createAudioPlayer } from 'expo-audio';

import { events } from '#/core/events';
import { pass } from '#/testing/app';
import { press, pressBack, showScreen } from '#/testing/screen';
import { QVWhiteNoisePlayer } from './QVWhiteNoisePlayer';

const item = { id: 1, title: 'Rain', audioMedia: { url: 'https://cdn.example.com/rain.wav' } };
const MINUTE = 60_000;

const listeners = new Set<() => void>();
const player = {
  isSounding: false,
  loop: false,
  play: () => Object.assign(player, { isSounding: true }),
  pause: () => Object.assign(player, { isSounding: false }),
  replace: jest.fn(),
  setActiveForLockScreen: jest.fn(),
  addListener(_: string, listener: () => void) {
    listeners.add(listener);
    return { remove: () => listeners.delete(listener) };
  },
};

beforeEach(() => jest.mocked(createAudioPlayer).mockReturnValue(player as never));

test('it loops without end until the screen closes, also after a second press on "continuous"', async () => {
  await showScreen(QVWhiteNoisePlayer, { item });
  expect([player.isSounding, player.setActiveForLockScreen.mock.lastCall[1].title]).toEqual([false, 'Rain']);
  await press('Continuous');
  await press('play_pause');
  await pass(90 * MINUTE);
  expect(player).toMatchObject({ isSounding: true, loop: true });
  await pressBack();
  expect(player.isSounding).toBe(false);
});

test('a choice stops the sound and the count; the count goes on through a pause, and stops it after 902 seconds', async () => {
  await showScreen(QVWhiteNoisePlayer, { item });
  await press('30 minutes');
  await press('play_pause');
  await pass(5000);
  await press('15 minutes');
  expect(player.isSounding).toBe(false);

  await press('play_pause');
  const end = Date.now() + 902_000;
  await press('play_pause');
  await pass(20_000);
  await press('play_pause');
  await pass(end - Date.now() - 1);
  expect(player.isSounding).toBe(true);
  await pass(1);
  expect(player.isSounding).toBe(false);
  expect(screen.getByLabelText('Play the sound')).toBeTruthy();
  expect(screen.getByRole('radio', { name: '15 minutes', checked: true })).toBeTruthy();
});

test('it stops in time on a locked phone, where no timer runs', async () => {
  await showScreen(QVWhiteNoisePlayer, { item });
  await press('15 minutes');
  await press('play_pause');
  jest.spyOn(performance, 'now').mockReturnValue(performance.now() + 902_000);
  act(() => {
    for (const listener of listeners) listener();
  });
  expect([player.isSounding, listeners.size]).toEqual([false, 0]);
});

test("it is silent once a doctor's call sounds", async () => {
  await showScreen(QVWhiteNoisePlayer, { item });
  await press('play_pause');
  act(() => events.emit('callSounds'));
  expect(player.isSounding).toBe(false);
  expect(screen.getByLabelText('Play the sound')).toBeTruthy();
});

test('a track without a sound does not play the last one', async () => {
  await showScreen(QVWhiteNoisePlayer, { item: { ...item, audioMedia: null } });
  await press('play_pause');
  expect(player.isSounding).toBe(false);
  expect(screen.getByText("This sound can't be played now")).toBeTruthy();
});
