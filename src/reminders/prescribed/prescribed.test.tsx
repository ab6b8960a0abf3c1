import { screen } from '@testing-library/react-native';

import { openScreens, signIn } from '#/testing/app';
import { network, offline } from '#/testing/network';
import { press, showScreen } from '#/testing/screen';
import { lastDayOf } from './Prescribed';
import { QVPhrRecommendationDrug } from './QVPhrRecommendationDrug';

const [FATHER, MOTHER] = [4, 5];
const drugs = [
  ['Metformin', 'Glucorid'],
  ['Amlodipine', 'Amlovar'],
  ['Atorvastatin', 'Lipovar'],
] as const;
const reminder = (name: string, phr_id: number | string, end_date: string | null = null) => ({
  qvo_drug_reminder_id: name.length,
  name,
  phr_id,
  end_date,
  frequency: 'daily',
  drugReminderTimes: [{ time: '08:00:00', quantity: '0.5' }],
});

beforeEach(async () => {
  jest.setSystemTime(new Date(2026, 2, 5, 0, 30));
  await signIn({ myPhr: { phr_id: 1 } });
  const tags = drugs.map(([generic_name, trade_name]) => ({
    fdaDrug: { generic_name, trade_name },
    frequency: 'Once daily',
  }));
  network.answer('GET consultations/9', { phr_id: FATHER, recommendationInfo: { fda_drugs: { tags } } });
});

test.each([
  ['Metformin', null],
  ['glucorid ', null],
  ['غلوكوريد', null],
  ['غلوكوريد', { name_en: 'Glucorid' }],
])('a drug of which the patient is reminded as %s gets no second reminder', async (name, drugCommercial) => {
  network.answer('GET drug-reminders', offline, [
    { ...reminder(name, String(FATHER), '2026-03-05'), drugCommercial },
    reminder('Amlovar', MOTHER),
    reminder('Atorvastatin', FATHER, '2026-03-04'),
  ]);
  network.answer('GET drug-commercials/search', [
    { id: 1, name_ar: 'غلوكوريد إكس آر', name_en: 'Amlovar' },
    { id: 2, name_ar: '<em>غلوكوريد</em>', name_en: 'Glucorid' },
  ]);
  await showScreen(QVPhrRecommendationDrug, { consultationId: 9 });
  expect(screen.queryByRole('checkbox')).toBeNull();
  await press('btn_connectionFailedRetry');

  expect(screen.getByRole('checkbox', { checked: true })).toHaveAccessibleName(
    /Metformin.*Has a reminder now 08:00 AM · 0.5 each time · Daily/,
  );
  for (const box of screen.getAllByRole('checkbox')) await press(box.props.accessibilityLabel);
  await press('Next');
  expect(openScreens().at(-1)?.params).toMatchObject({
    selectedList: ['Amlodipine', 'Atorvastatin'],
    phr_id: FATHER,
  });
});

test.each([
  ['five days, the first of them today', [5], '2026-03-09'],
  ['the longer of two brands', [5, 30], '2026-04-03'],
  ['no end, as long as one brand has none', [5, undefined], undefined],
])('a prescription for %s', (_, durations, lastDay) => {
  expect(lastDayOf(durations.map((duration) => ({ duration })))).toBe(lastDay);
});
