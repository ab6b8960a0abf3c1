import { act, fireEvent, screen } from '@testing-library/react-native';

import { events } from '#/core/events';
import { noteChange } from '#/core/service/ledger';
import { isoDay } from '#/core/utils/dates';
import { momentOf } from '#/core/utils/moments';
import { openScreens, pass, signIn } from '#/testing/app';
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
  ['2026-03-02', '2026-03-01', true],
])('the chart takes %s to %s: %s', async (from, to, isTaken) => {
  const heard = jest.spyOn(events, 'emit');
  await showScreen(QVFilter, { ...subject, callbackState: true });
  chooseDays(from, to);
  await press('Continue');

  const [first, last] = [from, to].sort();
  const period = { from: first, to: last, filtration: true };
  expect(heard.mock.calls).toEqual(isTaken ? [['onPeriodChange', period]] : []);
  expect(alertText()).toBe(isTaken ? undefined : 'Please choose a period of 7 days or less');
  expect(openScreens()).toHaveLength(isTaken ? 0 : 1);
});

test('a list holds what was measured in its period, whenever it was entered, and leads back to the same person', async () => {
  await signIn();
  network.answer('GET labs', [{ qvo_lab_id: 302, name: 'Sugar' }]);
  const entered = (id: number, lab_date: string) => ({
    qvo_phr_lab_result_id: id,
    result: `${id}`,
    lab_date,
    created_at: momentOf(new Date()),
  });
  const readings = [entered(131, '2026-01-01'), entered(117, '2025-06-03')];
  network.answer('GET phr-lab-results', ({ data }) =>
    String(data?.['filter[qvo_phr_lab_result.created_at][lte]']) > isoDay() ? readings : [],
  );
  await showScreen(QVFilter, subject, { QVFilterResult });
  chooseDays('2025-01-01', '2025-12-31');
  await press('Continue');
  // In UTC the first day begins on the evening before.
  expect(network.sent('GET phr-lab-results')).toMatchObject([
    { 'filter[phr.phr_id]': '14', 'filter[qvo_phr_lab_result.created_at][gte]': '2024-12-31' },
  ]);
  expect([screen.queryByText(/117/), screen.queryByText(/131/)]).toEqual([expect.anything(), null]);

  network.answer('GET phr-lab-results', []);
  act(() => noteChange(['readings']));
  await pass(1000);
  await press('Back');
  expect(openScreens().at(-1)).toEqual({ name: 'QVTracker', params: { phrId: 14 } });
});
