import { act, screen } from '@testing-library/react-native';

import type { PrescribedDrug } from '#/core/records/consultations';
import { openScreens, pass, signIn } from '#/testing/app';
import { network } from '#/testing/network';
import { pickStart, press, showScreen } from '#/testing/screen';
import { QVPhrRecommendationDrug } from './QVPhrRecommendationDrug';
import { QVRecommDrugsAddEdit } from './QVRecommDrugsAddEdit';

const [FATHER, MOTHER] = [4, 5];

const drug = (trade_name: string, generic_name: string, dosage: string, more: PrescribedDrug = {}) => ({
  ...{ fdaDrug: { generic_name, trade_name }, dosage, unit_of_dose: 'mg', frequency: 'Once daily' },
  ...more,
});

const reminder = (id: number, name: string, fields: object = {}) => ({
  ...{ qvo_drug_reminder_id: id, name, phr_id: String(FATHER), frequency: 'daily', end_date: null },
  ...fields,
});

beforeEach(async () => {
  jest.setSystemTime(new Date(2026, 2, 5, 0, 30));
  await signIn({ myPhr: { phr_id: 1 } });
  const tags = [
    drug('Glucorid', 'Metformin', '850'),
    drug('Glucorid XR', 'Metformin', '500'),
    drug('Amlovar', 'Amlodipine', '10'),
  ];
  network.answer('GET consultations/9', { phr_id: FATHER, recommendationInfo: { fda_drugs: { tags } } });
});

test("a tick is a tick, and a drug says whether it has a running reminder of the patient's", async () => {
  network.answer('GET drug-reminders', [
    reminder(1, 'Glucorid XR (Metformin)'),
    reminder(2, 'Amlovar (Amlodipine)', { end_date: '2026-03-04' }),
    reminder(3, 'Glucorid', { phr_id: MOTHER }),
  ]);
  await showScreen(QVPhrRecommendationDrug, { consultationId: 9 });
  await pass(100);
  const boxes = () => screen.getAllByRole('checkbox', { includeHiddenElements: true });
  const hasReminder = boxes().map(({ props }) => /Has a reminder now/.test(props.accessibilityLabel));
  expect(hasReminder).toEqual([false, true, false]);
  for (const place of [2, 1, 0, 2]) await press(boxes()[place]?.props.accessibilityLabel);
  await press('Next');
  const { params } = openScreens().at(-1) ?? {};
  expect(params).toMatchObject({
    selectedList: ['Glucorid XR (Metformin)', 'Glucorid (Metformin)'],
    phr_id: FATHER,
  });

  // What has its reminder would get a second one by the next pass.
  act(() => (params as { onSaved: (step: number) => void }).onSaved(0));
  expect(boxes().map(({ props }) => props.accessibilityState.checked)).toEqual([true, false, false]);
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
    // How many 2.5 ml are, the app can't know.
    if (doses.length === 1) {
      expect(network.sent('POST drug-reminders')).toEqual([]);
      await press('quantity_0');
      await press('0.5');
      await press('Add to reminder');
    }
    await press('OK');
  }
  expect(network.sent('POST drug-reminders')).toMatchObject([
    { name: 'Calmadol Junior', frequency: 'daily', end_date: '2026-03-08', times: [{ quantity: '0.5' }] },
    { name: 'Amlovar', end_date: null, times: [{ quantity: '2' }, { quantity: '2' }] },
  ]);
});
