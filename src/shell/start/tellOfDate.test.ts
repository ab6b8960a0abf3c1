import { renderHook, screen } from '@testing-library/react-native';
import { learnServerTime } from '#/core/session/serverClock';
import { t } from '#/core/text/translate';
import { pass } from '#/testing/app';
import { Hosts } from '#/testing/screen';
import { useTellOfDate } from './tellOfDate';

jest.mock('#/platform/media/callAudio', () => ({ playLoop: () => () => {} }));

const HOUR = 3_600_000;

test('a phone whose date is wrong says so, with the right one, until somebody sets it', async () => {
  const now = Date.UTC(2026, 2, 7, 9);
  jest.setSystemTime(now + 5 * HOUR);
  renderHook(() => useTellOfDate(true), { wrapper: Hosts });
  const told = () => screen.queryAllByText(t('phoneDateIsWrong')).length;
  learnServerTime(now);
  await pass(HOUR);
  expect(told()).toBe(0);
  jest.setSystemTime(now + 25 * HOUR);
  await pass(HOUR);
  expect(told()).toBe(1);
  expect(screen.getByText(/Saturday 7\sMarch.*2:00/)).toBeOnTheScreen();
  jest.setSystemTime(now + 2 * HOUR);
  await pass(HOUR / 60);
  expect(told()).toBe(0);
});
