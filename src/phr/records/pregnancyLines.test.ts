import dayjs from 'dayjs';

import type { Pregnancy } from '#/core/records/pregnancy';
import { pregnancyLines } from './pregnancyLines';

jest.mock('#/core/text/translate', () => ({
  t: (key: string, ...args: string[]) => [key, ...args].join(' '),
}));

const past = {
  status: 'inactive',
  date_of_last_period_first_day: '2024-01-05',
  end_date: '2024-10-09',
} as const;
const dates = ['pregnancy_state_inactive', 'pregnancy_log_start 05-01-2024', 'pregnancy_log_end 09-10-2024'];

test.each([
  [
    'a running one',
    { status: 'active', date_of_last_period_first_day: '2024-01-05', end_date: null },
    ['pregnancy_state_active', 'pregnancy_log_start 05-01-2024'],
  ],
  ['one that came to nothing', { ...past, miscarriage: 0 }, [...dates, 'pregnancy_log_noPregnancy']],
  [
    'a birth',
    { ...past, baby_gender: 'female', childbirth: 'cesarean', miscarriage: 0 },
    [...dates, 'pregnancy_log_gender female', 'pregnancy_log_childbirth delivery_method_caesarean'],
  ],
  ['a miscarriage', { ...past, miscarriage: 1 }, [...dates, 'pregnancy_log_miscarriage']],
])('%s', (_, pregnancy, lines) => {
  const locale = dayjs.locale();
  const shown = pregnancyLines(pregnancy as Pregnancy).map((line) => line.replaceAll('\u200E', ''));
  expect(shown).toEqual(lines);
  expect(dayjs.locale()).toBe(locale);
});
