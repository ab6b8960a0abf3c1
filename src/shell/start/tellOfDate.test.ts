import { act, screen } from '@testing-library/react-native';

import { learnServerTime } from '#/core/session/serverClock';
import { t } from '#/core/text/translate';
import { pass } from '#/testing/app';
import { show } from '#/testing/screen';
import { tellOfDate } from './tellOfDate';

jest.mock('#/platform/media/callAudio', () => ({ playLoop: () => () => {} }));

const HOUR = 3_600_000;

test('a phone whose date is wrong says so once, with the right one, until it is set', async () => {
  jest.setSystemTime(Date.UTC(2026, 2, 7, 9));
  await show();
  const ask = async (hoursBehind: number) => {
    learnServerTime(Date.now() + hoursBehind * HOUR);
    act(tellOfDate);
    await pass();
    return screen.queryAllByText(t('phoneDateIsWrong')).length;
  };
  expect(await ask(-5)).toBe(0);
  expect(await ask(-24)).toBe(1);
  expect(screen.getByText(/Friday 6\sMarch/)).toBeOnTheScreen();
  expect(await ask(-24)).toBe(1);
  expect(await ask(0)).toBe(0);
});
