import { fireEvent, screen } from '@testing-library/react-native';

import { t } from '#/core/text/translate';
import { openScreens, pass, signIn } from '#/testing/app';
import { network, status } from '#/testing/network';
import { alertText, fill, pickStart, press, showScreen } from '#/testing/screen';
import { phrRecordKinds } from './phrRecordKinds';
import { QVPHRAddEdit } from './QVPHRAddEdit';

const kindOf = (name: string) => phrRecordKinds.find(({ key }) => key === name) ?? Object(null);
const father = { ...kindOf('surgery'), phrId: 4, phr: { phr_id: 4, name: 'Salem' } };

test('what was chosen for a record is there again, for its person and kind', async () => {
  await signIn();
  network.answer('GET phrs/{id}', status(500));
  network.answer('GET terms/search', [{ id: 31, name_en: 'Knee surgery' }]);
  await showScreen(QVPHRAddEdit, father);
  await press('phr_add_surgeries_name');
  await fill('pre_question_surgeries_placeholder', 'knee');
  await pass(1000);
  await press('item_0');
  await pass(1000);
  expect(screen.getByText('Knee surgery')).toBeVisible();

  const reopen = async (params: object) => {
    screen.unmount();
    await showScreen(QVPHRAddEdit, { ...father, ...params });
    return screen.queryByText('Knee surgery') !== null;
  };
  expect([await reopen({ phrId: 5 }), await reopen(kindOf('allergy')), await reopen({})]).toEqual([
    false,
    false,
    true,
  ]);
});

test.each([
  ['a medicine that stands there is refused', 'drugs', 0, 0],
  ['a medicine that has only the id of an allergy', 'drugs', 1, 1],
  ['an allergy that stands there is refused', 'allergy', 1, 0],
  ['an allergy that stands there in the words of the member', 'allergy', 0, 0],
])('%s', async (_, name, place, sent) => {
  const phrDrugs = [{ phr_drug_id: 1, drug_id: '7002' }];
  const phrAllergies = [
    { phr_allergy_id: 1, term_id: 7003 },
    { phr_allergy_id: 2, allergy_name: 'glucorid' },
  ];
  const person = { phr_id: 4, name: 'Salem', phrDrugs, phrAllergies };
  await signIn({ phrs: [{ phr_id: 5 }, person] });
  const found = [
    { id: 7002, name_en: 'Glucorid' },
    { id: 7003, name_en: 'Amlovar' },
  ];
  network.answer('GET drug-commercials/search', found);
  network.answer('GET drugs/search', []);
  network.answer('GET terms/search', found);
  network.answer('GET phrs/4', person);
  network.answer('PUT phrs/4', {});
  network.answer('POST phr-{kind}', {});
  const kind = kindOf(name);
  await showScreen(QVPHRAddEdit, { ...kind, phrId: 4, phr: person });
  /** The last one: the sheet and the alert lie over the form. */
  const pressLast = async (label: string) => {
    fireEvent.press(screen.getAllByRole('button', { name: label }).at(-1) as never);
    await pass(1000);
  };
  await pressLast(t(`phr_add_${kind.api_key}_name`));
  const search = screen.getByPlaceholderText(t(`pre_question_${kind.api_key}_placeholder`));
  fireEvent.changeText(search, 'lo');
  await pass(1000);
  await press(`item_${place}`);
  await pass(1000);
  await pressLast(t('save'));
  expect(network.sent('POST phr-{kind}')).toHaveLength(sent);
});

test.each([
  ['Yes, instead of: Warfarin\n1 tablet at night', ['DELETE phr-drugs/3']],
  ['No, both are taken', []],
])('a medicine with a new dose takes the place of the dose that it replaces: %s', async (answer, gone) => {
  const phrDrugs = [
    { phr_drug_id: 1, drug_name: 'Folina', note: '1 tablet at night' },
    { phr_drug_id: 2, drug_name: 'Warfarin', note: '2 tablets in the morning' },
    { phr_drug_id: 3, drug_name: 'Warfarin', note: '1 tablet at night' },
  ];
  const person = { phr_id: 4, phrDrugs };
  await signIn({ phrs: [{ phr_id: 5 }, person] });
  for (const list of ['drug-commercials', 'drugs']) network.answer(`GET ${list}/search`, []);
  network.answer('GET phrs/4', person);
  network.answer('PUT phrs/4', {});
  const reminders = ['Folina', 'Warfarin'].map((name, id) => ({
    ...{ qvo_drug_reminder_id: id, phr_id: 4, name, frequency: 'daily' },
    drugReminderTimes: [{ qvo_drug_reminder_time_id: id, time: '21:00:00', quantity: '1' }],
  }));
  network.answer('GET drug-reminders', reminders);
  network.answer('POST phr-{kind}', { phr_drug_id: 6 });
  network.answer('DELETE phr-drugs/3', status(204));
  await showScreen(QVPHRAddEdit, { ...kindOf('drugs'), phrId: 4, phr: person });
  await press('phr_add_drugs_name');
  fireEvent.changeText(
    screen.getByPlaceholderText(t('pre_question_DrugsCommerical_placeholder')),
    'Warfarin',
  );
  await pass(1000);
  await press('add_as_written');
  await pass(1000);
  fireEvent.changeText(screen.getByLabelText(t('phr_add_DrugsCommerical_note')), 'Half a tablet at night');
  await press(t('save'));
  expect(network.sent('POST phr-{kind}')).toEqual([]);
  await press(answer);
  await pass(1000);
  expect(network.sent('POST phr-{kind}')).toMatchObject([
    { drug_name: 'Warfarin', note: 'Half a tablet at night' },
  ]);
  expect(network.operations().filter((one) => one.startsWith('DELETE'))).toEqual(gone);
  // Else the alarm would go on calling for a whole one.
  const change = screen.queryByText(/^Change its alarm: 09:00 PM/);
  expect(change !== null).toBe(gone.length > 0);
  if (!change) return;
  fireEvent.press(change);
  await pass(1000);
  expect(openScreens().at(-1)).toMatchObject({ name: 'QVDrugsAddEdit', params: { item: reminders[1] } });
});

test.each([
  ['Augmentin', /names an allergy: Penicillin\n/],
  ['Glucorid', undefined],
])('%s that she has bought is held against her allergy and her pregnancy', async (name, question) => {
  const phrAllergies = ['Dust', 'Penicillin'].map((allergy_name) => ({ allergy_name }));
  const gender = 'female' as const;
  const person = { phr_id: 4, gender, having_pregnancy: 'yes', phrDrugs: [], phrAllergies };
  await signIn({ phrs: [{ phr_id: 5 }, person] });
  for (const list of ['drug-commercials', 'drugs']) network.answer(`GET ${list}/search`, []);
  network.answer('GET phrs/4', person);
  network.answer('PUT phrs/4', {});
  network.answer('POST phr-{kind}', { phr_drug_id: 6 });
  await showScreen(QVPHRAddEdit, { ...kindOf('drugs'), phrId: 4, phr: person });
  await press('phr_add_drugs_name');
  fireEvent.changeText(screen.getByPlaceholderText(t('pre_question_DrugsCommerical_placeholder')), name);
  await pass(1000);
  await press('add_as_written');
  await pass(1000);
  await press(t('save'));
  if (question) {
    expect(alertText()).toMatch(question);
    expect(network.sent('POST phr-{kind}')).toEqual([]);
    await press('alert_action_1');
    await pass(1000);
  }
  expect(network.sent('POST phr-{kind}')).toMatchObject([{ drug_name: name }]);
  expect(alertText()).toContain(t('mayNotSuitMothers'));
});

test.each([
  ['A rash', 'Her face swells', 'A rash, Her face swells'],
  [null, 'A rash', 'A rash'],
  ['A rash', 'A rash', undefined],
])(
  'what an allergy does can be noted later, and stands there once: %s, %s',
  async (before, entered, note) => {
    const person = {
      phr_id: 4,
      phrAllergies: [{ phr_allergy_id: 2, term_id: 7003, note: before }],
    };
    await signIn({ phrs: [person] });
    network.answer('GET terms/search', [{ id: 7003, name_en: 'Penicillin' }]);
    network.answer('GET phrs/4', person);
    network.answer('POST phr-{kind}', { phr_allergy_id: 3 });
    network.answer('DELETE phr-allergies/2', status(204));
    await showScreen(QVPHRAddEdit, { ...kindOf('allergy'), phrId: 4, phr: person });
    await press('phr_add_allergies_name');
    fireEvent.changeText(screen.getByPlaceholderText(t('pre_question_allergies_placeholder')), 'penicillin');
    await pass(1000);
    await press('item_0');
    await pass(1000);
    await fill('phr_add_allergies_note', entered);
    await press(t('save'));
    expect(network.sent('POST phr-{kind}')).toMatchObject(note ? [{ note }] : []);
    expect(network.operations().includes('DELETE phr-allergies/2')).toBe(note !== undefined);
  },
);

async function enterResult(lab: { id: number; name_en: string }, result: string, trackers: object[] = []) {
  await signIn();
  network.answer('GET phrs/4', { phr_id: 4, phrLabs: [] });
  network.answer('GET labs/search', [lab]);
  network.answer('GET labs', trackers);
  network.answer('GET phr-lab-results', []);
  network.answer('PUT phrs/4', {});
  network.answer('POST phr-lab-results', { qvo_phr_lab_result_id: 9 });
  await showScreen(QVPHRAddEdit, { ...kindOf('labs'), phrId: 4 });
  await press('phr_add_labs_name');
  await fill('pre_question_labs_placeholder', 'bru');
  await pass(1000);
  await press('item_0');
  await pass(1000);
  await fill('phr_lab_result', result);
  await pickStart('phr_lab_date');
  await press(t('save'));
}

test('a dangerous blood pressure that is saved says so, as any other result', async () => {
  await enterResult({ id: 345, name_en: 'Blood pressure' }, '190/130');
  expect(alertText()).toMatch(/190\/130/);
  await press(t('ok'));
  await pass(1000);
  expect(network.sent('POST phr-lab-results')).toHaveLength(1);
  expect(screen.getByText(t('phrSuccessAlert'))).toBeOnTheScreen();
});

test('of a blood sugar the doctor reads whether it was taken before or after a meal', async () => {
  const conditionTags = [1, 2].map((tag_id) => ({
    tag_id,
    tag_name: ['Fasting', 'After eating'][tag_id - 1],
  }));
  const sugar = { qvo_lab_id: 302, labUnit: { unit: 'mg/dL' }, conditionTags };
  await enterResult({ id: 302, name_en: 'Blood sugar' }, '150', [sugar]);
  expect(network.sent('POST phr-lab-results')).toEqual([]);
  await press('After eating');
  await pass(1000);
  expect(network.sent('POST phr-lab-results')[0]).toMatchObject({ result: '150', condition_tag_id: 2 });
});

test('an antibody count of 1/160 is called no blood pressure', async () => {
  await enterResult({ id: 31, name_en: 'Brucella antibodies' }, '1/160');
  expect(alertText()).toBe(t('phrSuccessAlert'));
});
