import { screen } from '@testing-library/react-native';

import { pass, signIn } from '#/testing/app';
import { network, status } from '#/testing/network';
import { alertText, press, showScreen } from '#/testing/screen';
import { phrRecordKinds } from './phrRecordKinds';
import { QVPHRList } from './QVPHRList';

const alarm = (id: number, name: string) => ({ qvo_drug_reminder_id: id, phr_id: 4, name, end_date: null });

async function openList(list = 'drug') {
  const kind = phrRecordKinds.find(({ api_key2 }) => api_key2 === list);
  if (kind) await showScreen(QVPHRList, { ...kind, phrId: 4 });
  await pass(1000);
}

test.each([
  ['beside others', [{ phr_drug_id: 1, drug_name: 'Folina' }]],
  ['in an empty list', []],
])('medicines that have alarms stand %s as missing, until each was added', async (_, phrDrugs) => {
  await signIn({ myPhr: { phr_id: 3 }, phrs: [{ phr_id: 3 }, { phr_id: 4 }] });
  network.answer('GET phrs/4', { phr_id: 4, phrDrugs });
  network.answer('GET consultations', []);
  network.answer('GET drug-reminders', [
    alarm(1, 'Lipovar'),
    alarm(2, 'Warfar'),
    ...phrDrugs.map((one) => alarm(3, one.drug_name)),
  ]);
  network.answer('POST phr-drugs', ({ data }) => {
    network.answer('GET phrs/4', { phr_id: 4, phrDrugs: [...phrDrugs, { phr_drug_id: 2, ...data }] });
    return status(201, {});
  });
  await openList();
  expect(alertText()).toBeUndefined();
  expect(screen.queryByRole('button', { name: 'Folina' })).toBeNull();
  await press('Warfar');
  await pass(1000);
  expect(network.sent('POST phr-drugs')).toMatchObject([{ phr_id: 4, drug_name: 'Warfar' }]);
  expect(screen.getByRole('button', { name: 'Delete, Warfar' })).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: 'Warfar' })).toBeNull();
  expect(screen.getByRole('button', { name: 'Lipovar' })).toBeOnTheScreen();
});

test('a "no" that a hurried thumb has given stands on the page, where it can be put right', async () => {
  await signIn({ myPhr: { phr_id: 3 }, phrs: [{ phr_id: 3 }, { phr_id: 4 }] });
  network.answer('GET phrs/4', { phr_id: 4, phrAllergies: [] });
  network.answer('PUT phrs/4', () => {
    network.answer('GET phrs/4', { phr_id: 4, phrAllergies: [], having_allergy: 'no' });
    return { phr_id: 4 };
  });
  await openList('allergy');
  expect(screen.queryByText('No known allergies')).toBeNull();
  await press('No');
  await pass(1000);
  expect(screen.getByText('No known allergies')).toBeOnTheScreen();
});

test('an allergy that a doctor here has found is offered to the record, and not denied', async () => {
  const tags = [{ id: 31, name_ar: 'البنسلين', name_en: 'Penicillin' }];
  const row = { phr_allergy_id: 1, term_id: 31, allergy_name: 'Penicillin' };
  await signIn({ myPhr: { phr_id: 3 }, phrs: [{ phr_id: 3 }, { phr_id: 4 }] });
  network.answer('GET phrs/4', { phr_id: 4, name: 'Ali', phrAllergies: [] });
  network.answer('GET consultations', ({ data }) =>
    data?.['filter[phr_id]'] === '4' ? [{ recommendationInfo: { allergies: { tags } } }] : [],
  );
  network.answer('POST phr-allergies', row);
  await openList('allergy');
  await press('Penicillin');
  expect(network.sent('POST phr-allergies')).toMatchObject([{ phr_id: 4, term_id: 31 }]);
  expect(network.sent('PUT phrs/4')).toEqual([]);
});

test('an allergy that was just taken off the record is not offered to it at once', async () => {
  const tags = [31, 32].map((id) => ({ id, name_ar: `حساسية ${id}`, name_en: `Allergy ${id}` }));
  const phrAllergies = tags.map(({ id, name_en }) => ({
    ...{ phr_allergy_id: id - 30, term_id: id, allergy_name: name_en, term: { name: name_en } },
  }));
  await signIn({ myPhr: { phr_id: 3 }, phrs: [{ phr_id: 3 }, { phr_id: 4 }] });
  network.answer('GET phrs/4', { phr_id: 4, phrAllergies });
  network.answer('GET drug-reminders', []);
  network.answer('GET consultations', [{ recommendationInfo: { allergies: { tags } } }]);
  network.answer('DELETE phr-allergies/2', () => {
    network.answer('GET phrs/4', { phr_id: 4, phrAllergies: phrAllergies.slice(0, 1) });
    return status(204);
  });
  await openList('allergy');
  await press('Delete, Allergy 32');
  await press('Delete');
  await pass(1000);
  expect(screen.getByText('Allergy 31')).toBeOnTheScreen();
  expect(screen.queryByText('Allergy 32')).toBeNull();
});

test.each([
  ['J45', 'Asthma', [], 'Chronic.* · Asthma'],
  ['G40', 'Epilepsy', [], '^Epilepsy'],
  // It passes.
  ['J02', 'Acute pharyngitis', [], undefined],
  // A record has its own names.
  [
    'E03.9',
    'Hypothyroidism',
    [{ phr_disease_id: 1, term_id: 9, disease_name: 'Underactive thyroid' }],
    undefined,
  ],
  ['E11.9', 'Type 2 diabetes', [{ phr_disease_id: 1, disease_name: 'ارتفاع ضغط الدم' }], 'Diabetes · Type 2'],
  ['I10', 'Essential hypertension', [{ phr_disease_id: 1, disease_name: 'ارتفاع ضغط الدم' }], undefined],
])(
  '%s, %s, that a doctor here has diagnosed, stands beside the old "no"',
  async (icd_10_code, name_en, phrDiseases, label) => {
    const tags = [{ id: 5, icd_10_code, name_en }];
    await signIn({ myPhr: { phr_id: 3 }, phrs: [{ phr_id: 3 }, { phr_id: 4 }] });
    network.answer('GET phrs/4', { phr_id: 4, name: 'Ali', phrDiseases, having_disease: 'no' });
    network.answer('GET drug-reminders', []);
    network.answer('GET consultations', [{ recommendationInfo: { diagnosis: { tags } } }]);
    await openList('disease');
    if (label) expect(screen.getByText(new RegExp(`${label}.*`))).toBeOnTheScreen();
    expect(screen.queryAllByText(new RegExp(name_en))).toHaveLength(label ? 1 : 0);
  },
);
