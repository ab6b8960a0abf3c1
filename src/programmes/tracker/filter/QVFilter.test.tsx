import { fireEvent, screen } from '@testing-library/react-native';

import { events } from '#/core/events';
import { openScreens, signIn } from '#/testing/app';
import { network } from '#/testing/network';
import { alertText, press, showScreen } from '#/testing/screen';
import { QVTextField } from '#/ui/fields/QVTextField';
import { QVFilter } from './QVFilter';
import { QVFilterResult } from './QVFilterResult';

const subject = { phrId: 14, qvo_lab_id: 302, tags: [] };

function chooseDays(...days: (string | undefined)[]): void {
  screen.UNSAFE_getAllByType(QVTextField).forEach((field, place) => {
    if (days[place]) fireEvent(field, 'changeText', days[place]);
  });
}

test.each([
  ['2026-03-01', '2026-03-08', true],
  ['2026-02-28', '2026-03-03', true],
  ['2025-01-01', undefined, true],
  ['2026-03-01', '2026-03-09', false],
  ['2026-03-02', '2026-03-01', false],
])('the chart takes %s to %s: %s', async (from, to, isTaken) => {
  const heard = jest.spyOn(events, 'emit');
  await showScreen(QVFilter, { ...subject, callbackState: true });
  chooseDays(from, to);
  await press('Continue');

  expect(heard.mock.calls).toEqual(isTaken ? [['onPeriodChange', { from, to, filtration: true }]] : []);
  expect(alertText()).toBe(isTaken ? undefined : 'Please choose a period of 7 days or less');
  expect(openScreens()).toHaveLength(isTaken ? 0 : 1);
});

test('a list may span any period, its last day included, and leads back to the same person', async () => {
  await signIn();
  network.answer('GET labs', [{ qvo_lab_id: 302, name: 'Sugar' }]);
  network.answer('GET phr-lab-results', []);
  await showScreen(QVFilter, subject, { QVFilterResult });
  chooseDays('2025-01-01', '2025-12-31');
  await press('Continue');
  expect(network.sent('GET phr-lab-results')).toMatchObject([
    {
      'filter[phr.phr_id]': '14',
      // In UTC the first day begins on the evening before.
      'filter[qvo_phr_lab_result.created_at][gte]': '2024-12-31',
      'filter[qvo_phr_lab_result.created_at][lte]': '2026-01-01',
    },
  ]);

  await press('Back');
  expect(openScreens().at(-1)).toEqual({ name: 'QVTracker', params: { phrId: 14 } });
});
