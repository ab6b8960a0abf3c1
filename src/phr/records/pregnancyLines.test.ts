import '#/testing/app';
import dayjs from 'dayjs';
import type { Pregnancy } from '#/core/records/pregnancy';
import { t } from '#/core/text/translate';
import { pregnancyLines } from './pregnancyLines';

const past = {
  status: 'inactive',
  date_of_last_period_first_day: '2024-01-05',
  end_date: '2024-10-09',
} as const;
const dates = [
  t('pregnancy_state_inactive'),
  `${t('pregnancy_log_start')}  05-01-2024`,
  t('pregnancy_log_end', '09-10-2024'),
];

test.each([
  [
    'a running one',
    { status: 'active', date_of_last_period_first_day: '2024-01-05', end_date: null },
    [t('pregnancy_state_active'), `${t('pregnancy_log_start')}  05-01-2024`],
  ],
  ['one that came to nothing', { ...past, miscarriage: 0 }, [...dates, t('pregnancy_log_noPregnancy')]],
  [
    'a birth',
    { ...past, baby_gender: 'female', childbirth: 'cesarean', miscarriage: 0 },
    [
      ...dates,
      t('pregnancy_log_gender', t('female')),
      t('pregnancy_log_childbirth', t('delivery_method_caesarean')),
    ],
  ],
  ['a miscarriage', { ...past, miscarriage: 1 }, [...dates, t('pregnancy_log_miscarriage')]],
])('%s', (_, pregnancy, lines) => {
  const locale = dayjs.locale();
  const shown = pregnancyLines(pregnancy as Pregnancy).map((line) => line.replaceAll('\u200E', ''));
  expect(shown).toEqual(lines);
  expect(dayjs.locale()).toBe(locale);
});
