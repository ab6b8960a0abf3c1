import { screen } from '@testing-library/react-native';

import type { PrescribedDrug } from '#/core/records/consultations';
import { openScreens, pass, signIn } from '#/testing/app';
import { network, offline } from '#/testing/network';
import { pickStart, press, showScreen } from '#/testing/screen';
import { QVPhrRecommendationDrug } from './QVPhrRecommendationDrug';
import { QVRecommDrugsAddEdit } from './QVRecommDrugsAddEdit';

const [FATHER, MOTHER] = [4, 5];

const drug = (trade_name: string, generic_name: string, dosage: string, more: PrescribedDrug = {}) => ({
  ...{ fdaDrug: { generic_name, trade_name }, dosage, unit_of_dose: 'mg', frequency: 'Once daily' },
  ...more,
});

const reminder = (id: number, name: string, quantity: string, fields: object = {}) => ({
  ...{ qvo_drug_reminder_id: id, name, phr_id: String(FATHER), frequency: 'daily', end_date: null },
  drugReminderTimes: [{ qvo_drug_reminder_time_id: id * 10, time: '08:00:00', quantity }],
  ...fields,
});

const box = (name: string) => screen.getByRole('checkbox', { name: new RegExp(`^${name},`) });

beforeEach(async () => {
  jest.setSystemTime(new Date(2026, 2, 5, 0, 30));
  await signIn({ myPhr: { phr_id: 1 } });
  const tags = [
    drug('Glucorid', 'Metformin', '850'),
    drug('Glucorid XR', 'Metformin', '500'),
    drug('Amlovar', 'Amlodipine', '10'),
    drug('Lipovar', 'Atorvastatin 20 mg', '20'),
    drug('Calmadol', 'Paracetamol 500 mg', '2', { unit_of_dose: 'tablets', frequency: 'Two times daily' }),
    drug('Omecap', 'Omeprazole', '2', { unit_of_dose: 'capsules' }),
  ];
  network.answer('GET consultations/9', { phr_id: FATHER, recommendationInfo: { fda_drugs: { tags } } });
  // Doctors prescribe by English names, and most reminders have the Arabic one.
  network.answer('GET drug-commercials/search', [
    { id: 1, name_ar: 'غلوكوريد إكس آر', name_en: 'Glucorid XR', drug: { id: 502 } },
    { id: 2, name_ar: '<em>غلوكوريد</em>', name_en: 'Glucorid', drug: { id: 502 } },
    { id: 3, name_ar: 'ستاتور', name_en: 'Stator', drug: { id: 503 } },
  ]);
  network.answer('GET drugs/502', { name_en: 'Metformin' });
  network.answer('GET drugs/503', { name_en: 'Atorvastatin' });
});

test('a prescribed drug is told from another brand, strength or person, and from what has ended', async () => {
  const amlovar = reminder(2, 'Amlovar (Amlodipine)', '5 mg');
  network.answer('GET drug-reminders', offline, [
    reminder(1, 'غلوكوريد', '1'),
    amlovar,
    reminder(3, 'ستاتور', '1'),
    reminder(4, 'Calmadol', '2', { end_date: '2026-03-04' }),
    reminder(5, 'Glucorid XR', '500 mg', { phr_id: MOTHER }),
  ]);
  await showScreen(QVPhrRecommendationDrug, { consultationId: 9 });
  expect(screen.queryByRole('checkbox')).toBeNull();
  await press('btn_connectionFailedRetry');
  await pass(100);

  expect(box('Glucorid')).toHaveAccessibleName(/Has a reminder now\s08:00 AM · 1 each time · Daily/);
  for (const name of ['Glucorid', 'Glucorid XR', 'Calmadol']) await press(box(name).props.accessibilityLabel);
  expect(box('Lipovar')).toHaveAccessibleName(/ستاتور has a reminder, and contains the same substance/);
  await press(box('Lipovar').props.accessibilityLabel);
  await press('No');
  await pass(500);
  expect(box('Lipovar')).not.toBeChecked();
  await press(box('Lipovar').props.accessibilityLabel);
  await press('Yes');
  await pass(500);
  await press('Next');
  expect(openScreens().at(-1)?.params).toMatchObject({
    selectedList: [
      'Glucorid XR (Metformin)',
      'Calmadol (Paracetamol 500 mg)',
      'Lipovar (Atorvastatin 20 mg)',
    ],
    phr_id: FATHER,
  });
});

test('a dose that the doctor has changed leads to the reminder', async () => {
  const amlovar = reminder(2, 'Amlovar (Amlodipine)', '5 mg');
  network.answer('GET drug-reminders', [amlovar, reminder(6, 'Omecap', '1')]);
  await showScreen(QVPhrRecommendationDrug, { consultationId: 9 });
  await pass(100);
  for (const name of ['Amlovar', 'Omecap'])
    expect(box(name)).toHaveAccessibleName(/differs from this prescription/);
  await press(box('Amlovar').props.accessibilityLabel);
  expect(openScreens().at(-1)).toMatchObject({
    name: 'QVDrugsAddEdit',
    params: { mode: 'edit', item: amlovar },
  });
});

test('each drug begins with as many tablets and days as were prescribed, but does not end with its box', async () => {
  network.answer('POST drug-reminders', { qvo_drug_reminder_id: 1 });
  const syrup = drug('Calmadol Junior', 'Paracetamol', '2.5', { unit_of_dose: 'ml', duration: 3 });
  const tablets = drug('Amlovar', 'Amlodipine', '2', {
    unit_of_dose: 'tablets',
    frequency: 'Two times daily',
    duration: 30,
  });
  await showScreen(QVRecommDrugsAddEdit, {
    ...{ selectedList: ['Calmadol Junior', 'Amlovar'], stepper: 2, phr_id: FATHER, consultationId: 9 },
    prescription: [syrup, tablets],
    consultation: { consultation_id: 9, recommended_at: '2026-03-03 12:00:00' } as never,
  });
  for (const doses of [[0], [0, 1]]) {
    for (const row of doses) await pickStart(`time_${row}`);
    await press('Add to reminder');
    await press('OK');
  }
  expect(network.sent('POST drug-reminders')).toMatchObject([
    { name: 'Calmadol Junior', frequency: 'daily', end_date: '2026-03-08', times: [{ quantity: '1' }] },
    { name: 'Amlovar', end_date: null, times: [{ quantity: '2' }, { quantity: '2' }] },
  ]);
});
