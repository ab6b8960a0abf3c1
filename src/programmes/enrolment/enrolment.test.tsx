import { act, screen } from '@testing-library/react-native';

import { goBack, navigate } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { isListed } from '#/phr/shared/recordLists';
import { openScreens, pass, signIn, speak, store } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { alertText, fill, press, pressBack, showScreen } from '#/testing/screen';
import { recordedValue } from './programmeQuestions';
import type { Enrolment } from './progress';
import { QVHealthPlanProgramQuestions } from './QVHealthPlanProgramQuestions';
import { diabetesWith, medicineTold, toldOfHealth } from './toldOfHealth';

const ANSWERS = 'POST phr-entry-answers/{id}/create-multiple';
const saved = { phr_id: 3 };

const measured = { height: 164, weight: 60 };
const own = { phr_id: 1, phr_relation_type_id: 5, name: 'Amal', ...measured };
const son = { phr_id: 2, phr_relation_type_id: 6, name: 'Hani', height: '0.5', weight: 20 };
const father = {
  ...measured,
  phr_id: 3,
  phr_relation_type_id: 1,
  name: 'Salem',
  gender: 'male',
  date_of_birth: '1950-01-01',
  marital_status: 'married',
};

const option = (id: number, name: string) => ({
  tw_patient_category_question_options_id: id,
  option_en: name,
  option_value: name.toLowerCase(),
});
const question = (id: number, answer_type: string, text: string, more = {}) => ({
  tw_patient_category_question_id: id,
  question: text,
  answer_type,
  ...more,
});
const questions = [
  question(10, 'multiple choice', 'Treatment?', {
    patientCategoryQuestionOptions: [option(1, 'Tablets'), option(2, 'Insulin')],
  }),
  question(11, 'Yes - No', 'Every day?', { parent_option_id: 1 }),
  question(12, 'Yes - No', 'With a pen?', { parent_option_id: 2 }),
  question(13, 'signature', 'Sign here'),
  question(14, 'Free Text', 'Anything else?'),
];
const category = { patientSections: [{ twPatientCategoryQuestions: questions }] };

async function steps(...names: string[]): Promise<void> {
  for (const name of names) await press(name);
}
async function dismissAlert(): Promise<void> {
  expect(alertText()).toBeDefined();
  await press(t('OK'));
  await pass(1000);
}
const shows = (text: string) => screen.queryAllByText(text).length > 0;
const begin = (params = {}) =>
  showScreen(QVHealthPlanProgramQuestions, { phr_id: 1, isDiabetes: 1, ...params });
/** The record lacks the diabetes, and the last answer asks about that. */
const agree = () => press('alert_action_0');
const TO_THE_QUESTIONS = ['Continue', 'No', 'Continue'];

beforeEach(async () => {
  await signIn({ name: undefined, phrs: [own, son] });
  network.answer('GET phrs', [son, own, father]);
  const [phrDiseases, phrDrugs] = [[], []];
  network.answer('GET phrs/{id}', ({ operation }) => ({
    phr_id: Number(operation.split('/')[1]),
    phrDiseases,
    phrDrugs,
  }));
  network.answer('GET phrs/3', { ...father, having_drug: 'no', phrDiseases: [{ term_id: 20699 }], phrDrugs });
  network.answer('POST phr-diseases', { phr_disease_id: 1 });
  network.answer('POST phr-drugs', { phr_drug_id: 2 });
  network.answer('GET tw-patient-categories/60', category);
  network.answer('GET locations/elastic-search', [{ id: 77, name: 'Aman' }]);
  // The server sends the names of relations in the member's language.
  const phrRelationTypes = [
    { phr_relation_type_id: 1, name: 'الأب' },
    { phr_relation_type_id: 3, name: 'الزوجة' },
  ];
  network.answer('GET members/current-info', { member_id: 7, gender: 'male', phrRelationTypes });
  network.answer('PUT phrs/{id}', ({ data }) => ({ ...data }));
  network.answer('GET phr-entries', []);
  network.answer('GET cdm-user', []);
  network.answer(ANSWERS, saved);
  network.answer('POST cdm-users', saved);
});

test('follow-up questions come in the order ticked, and only answers that still stand are sent', async () => {
  await begin();
  await steps('Me', ...TO_THE_QUESTIONS, 'Insulin', 'Tablets', 'Continue');
  expect(shows('With a pen?')).toBe(true);
  await steps('No', 'Continue', 'Yes', 'Continue');
  network.answer(ANSWERS, status(500), saved);
  await fill('step_free_text', 'Dizzy');
  await press('Continue');
  await dismissAlert();
  expect(network.sent('POST cdm-users')).toEqual([]);

  for (let count = 0; count < 3; count += 1) await pressBack();
  await steps('Tablets', 'Continue', 'No', 'Continue');
  await fill('step_free_text', '');
  await press('Continue');
  await agree();

  expect(network.sent(ANSWERS)).toEqual([
    [
      { question_id: 10, answers: ['insulin', 'tablets'] },
      { question_id: 12, answers: 'NO' },
      { question_id: 11, answers: 'Yes' },
      { question_id: 14, answers: 'Dizzy' },
    ],
    [
      { question_id: 10, answers: ['insulin'] },
      { question_id: 12, answers: 'NO' },
    ],
  ]);
  expect(network.sent('POST cdm-users')).toEqual([{ phr_id: 1, tw_patient_category_id: 60 }]);
  expect(openScreens()).toEqual([
    { name: 'QVDashboard', params: { phr_id: 1, patientCategory: 60, firstTime: true } },
  ]);
  expect(store.getState().drafts).toEqual({});
});

test('a doctor reads no "I do not know"', () => {
  const notes = [
    ['لا أعرف', 'حبوب'],
    ['I do not know', 'Tablets'],
  ].map((choices) => diabetesWith(choices).note);
  expect(notes).toEqual(['حبوب', 'Tablets']);
});

test.each([
  ['by its brand', { drugCommercial: { name_en: 'Insuvar' }, drug: { name_en: 'Insulin glargine' } }, true],
  ['in other words', { drug_name: 'إبرة انسولين لانتوس' }, true],
  ['as a course that is over', { drug_name: 'Insulin Lantus · Until 5 March 2020' }, false],
  ['beside another medicine', { drug_name: 'Glucorid' }, false],
])('an insulin that is on record %s makes the plain one known: %s', (_, row, isKnown) => {
  expect(isListed([row], 'drug', medicineTold('Insulin'))).toBe(isKnown);
});

test.each([
  ['Lantus insulin pen', ['Lantus insulin pen']],
  ['Glucorid', ['Insulin', 'Glucorid']],
])('who has chosen "insulin" and names %s as well takes no second one', (title, drugs) => {
  const questions = [{ question_id: 1 }, { question_id: 2 }];
  const fullItems = [
    { question_id: 1, answerItem: [{ predefined_answer_id: 5, answer_en: 'Insulin' }] },
    { question_id: 2, answerItem: [{ title }] },
  ];
  const { drug } = toldOfHealth({ answers: fullItems, questions, fullItems } as unknown as Enrolment);
  expect(drug.map((one) => one.title)).toEqual(drugs);
});

test("what is told of one's health reaches the record, and answers for nothing else there", async () => {
  const recorded = () =>
    ['POST phr-diseases', 'POST phr-drugs', 'PUT phrs/{id}'].map((one) => network.sent(one));
  await begin();
  await steps('Me', ...TO_THE_QUESTIONS, 'Insulin', 'Continue', 'No', 'Continue', 'Continue');
  // Who puts the question away has said no "no", and is not enrolled before they have answered.
  await pressBack();
  expect([...recorded().flat(), ...network.sent('POST cdm-users')]).toEqual([]);
  await pass(500);
  await press('Continue');
  await agree();
  const disease_name = t('staticDiseaseDiabetic');
  const insulin = { phr_id: 1, drug_name: 'Insulin' };
  expect(recorded()).toEqual([[{ phr_id: 1, term_id: 20699, disease_name, note: 'Insulin' }], [insulin], []]);
  screen.unmount();

  await begin({ phr_id: undefined });
  await steps('Salem', ...TO_THE_QUESTIONS, 'Insulin', 'Continue', 'No', 'Continue', 'Continue');
  const [diseases, drugs, answers] = recorded();
  expect([diseases?.length, drugs?.at(-1), answers]).toEqual([
    1,
    { ...insulin, phr_id: 3 },
    [{ having_drug: 'yes' }],
  ]);
});

test('a diabetes of pregnancy is called so before every doctor, and her readings are judged by it', async () => {
  network.answer('GET phrs/1', { ...own, having_pregnancy: 'no' });
  network.answer('PUT phrs/1', status(500), saved);
  const kinds = { patientCategoryQuestionOptions: [option(1, 'Gestational diabetes')] };
  const asked = [question(10, 'multiple choice', 'Which kind?', kinds)];
  network.answer('GET tw-patient-categories/60', {
    patientSections: [{ twPatientCategoryQuestions: asked }],
  });
  await begin();
  await steps('Me', ...TO_THE_QUESTIONS, 'Gestational diabetes', 'Continue');
  await agree();
  // Her record says "no" since her last birth, and she joins no programme that would go on reading so.
  expect(alertText()).toMatch(/^Is the patient pregnant/);
  await press('Yes');
  await dismissAlert();
  expect(network.sent('POST cdm-users')).toEqual([]);
  await press('Continue');
  await agree();
  await press('Yes');
  await pass(500);
  expect(network.sent('PUT phrs/1').at(-1)).toEqual({ having_pregnancy: 'yes' });
  expect(network.sent('POST phr-diseases')).toEqual([{ phr_id: 1, disease_name: 'Gestational diabetes' }]);
});

test('the medicine that rings for somebody can be ticked among what they take', async () => {
  const [drugReminderTimes, frequency] = [[{ time: '20:00:00', quantity: '1' }], 'daily'];
  const ring = { qvo_drug_reminder_id: 5, frequency, drugReminderTimes };
  network.answer('GET drug-reminders', [
    { ...ring, phr_id: 1, name: 'Glucorid' },
    { ...ring, qvo_drug_reminder_id: 6, phr_id: 3, name: 'Concor' },
  ]);
  const patientSections = [{ twPatientCategoryQuestions: [question(15, 'drugs', 'Which tablets?')] }];
  network.answer('GET tw-patient-categories/60', { patientSections });
  await begin({ phr_id: undefined });
  await steps('Salem', 'Continue', 'No');
  await press('Continue');
  expect([shows('Concor'), shows('Glucorid')]).toEqual([true, false]);
  // What rings on is taken, and the programme's doctor has to know of it.
  await steps('Next', 'No');
  await pass(500);
  expect(alertText()).toContain('Delete the alarm of');
  await press('Still taken: keep the alarm');
  await pass(500);
  expect(screen.getByLabelText('Concor')).toBeChecked();
});

test('what is taken no longer is offered to be deleted where doctors read it', async () => {
  network.answer('GET phrs/3', { ...father, phrDrugs: [{ phr_drug_id: 9, drug_name: 'Concor' }] });
  const asked = [question(15, 'drugs', 'Which tablets?'), question(14, 'Free Text', 'Anything else?')];
  network.answer('GET tw-patient-categories/60', {
    patientSections: [{ twPatientCategoryQuestions: asked }],
  });
  await begin({ phr_id: undefined });
  await steps('Salem', 'Continue', 'No', 'Continue', t('pre_question_no_drug'), 'Next');
  expect(alertText()).toMatch(/Concor/);
  await press(t('no'));
  await pass(2000);
  expect(alertText()).toMatch(/^Delete .*Concor.*record/);
});

test('a call that comes before the last answer is neither closed nor covered by it', async () => {
  network.answer('POST cdm-users', after(5000, saved));
  await begin();
  await steps('Me', ...TO_THE_QUESTIONS, 'Tablets', 'Continue', 'Yes', 'Continue', 'Continue');
  await agree();
  act(() => navigate('QVVoIPPage'));
  await pass(6000);
  expect(openScreens().at(-1)?.name).toBe('QVVoIPPage');
  act(goBack);
  await pass();
  expect(openScreens().map(({ name }) => name)).toEqual(['QVDashboard']);
});

test('accepted answers are not sent again after a refused enrolment, not even after a restart', async () => {
  network.answer('POST cdm-users', status(500), status(500), saved);
  await begin();
  await steps('Me', ...TO_THE_QUESTIONS, 'Tablets', 'Continue', 'Yes', 'Continue', 'Continue');
  // Who has none joins all the same.
  await press('alert_action_1');
  await dismissAlert();
  await press('Continue');
  await press('alert_action_1');
  screen.unmount();
  await begin();
  await press('Continue');
  await press('alert_action_1');
  expect(network.sent('POST phr-diseases')).toEqual([]);
  expect([network.sent(ANSWERS).length, network.sent('POST cdm-users').length]).toEqual([1, 3]);
});

test.each([
  ['the same person', 1, 'en', true],
  ['another person', 2, 'en', false],
  ['the other language', 1, 'ar', false],
] as const)('reopened for %s', async (_, phr_id, language, resumes) => {
  await begin();
  await steps('Me', ...TO_THE_QUESTIONS);
  screen.unmount();
  speak(language);
  await begin({ phr_id });
  expect([shows('Treatment?'), shows(t('pre_question_select_patient_question_cdm'))]).toEqual([
    resumes,
    !resumes,
  ]);
});

test('each person has a questionnaire of their own, which goes on when they are chosen again', async () => {
  await begin();
  await press('Continue');
  expect(shows(t('pre_question_select_patient_question_cdm'))).toBe(true);
  await steps('Salem', ...TO_THE_QUESTIONS, 'Insulin', 'Continue');
  screen.unmount();
  await begin();
  await steps('Me', ...TO_THE_QUESTIONS, 'Tablets', 'Continue');
  expect(shows('Every day?')).toBe(true);
  screen.unmount();

  await begin({ phr_id: undefined });
  await steps('Salem', 'Continue');
  expect(shows('With a pen?')).toBe(true);
  await steps('No', 'Continue', 'Continue');
  expect(network.sent(ANSWERS)).toEqual([
    [
      { question_id: 10, answers: ['insulin'] },
      { question_id: 12, answers: 'NO' },
    ],
  ]);
  expect(network.sent('POST cdm-users')).toMatchObject([{ phr_id: 3 }]);
});

test('unreadable questions stop the questionnaire, and what a record lacks is saved for that person', async () => {
  network.answer('GET tw-patient-categories/60', status(500), category);
  await begin();
  await steps('Hani', 'Continue');
  await dismissAlert();
  await press('Continue');
  await fill('step_number', '٦٠');
  await press('Continue');
  expect(network.sent('PUT phrs/2')).toEqual([]);
  await press('No');
  await pass(500);
  await fill('step_number', '١٢٠');
  await steps('Continue', 'Yes', 'Continue', 'Aman');
  expect(shows('Treatment?')).toBe(true);
  expect(network.sent('PUT phrs/2')).toEqual([{ height: '120' }, { insurance_location_id: 77 }]);
});

test('nothing that was answered about one person is sent for the next', async () => {
  await begin();
  await steps('Me', ...TO_THE_QUESTIONS, 'Insulin', 'Continue');
  for (let count = 0; count < 3; count += 1) await pressBack();
  await steps('Salem', ...TO_THE_QUESTIONS, 'Continue', 'Continue');
  expect(network.sent(ANSWERS)).toEqual([]);
  expect(network.sent('POST cdm-users')).toMatchObject([{ phr_id: 3 }]);
});

test('who is in the programme is not offered', async () => {
  network.answer('GET phrs', [
    son,
    { ...own, twUser: { twPatientCategories: [{ tw_patient_category_id: 60 }] } },
  ]);
  await begin({ patientCategory: 60 });
  expect([shows('Me'), shows('Hani')]).toEqual([false, true]);
});

describe('a new person', () => {
  async function describePerson(name: string, relation: string): Promise<void> {
    await fill('patientName', name);
    await steps(relation, 'Continue');
  }

  test('is created once, and changed when the member comes back to the step', async () => {
    network.answer('POST phrs', { phr_id: 9 });
    network.answer('GET phrs/9', status(500), { phr_id: 9, name: 'Rim' });
    await begin();
    await press(t('addNewPerson'));
    await describePerson('Rim', 'الزوجة');
    await dismissAlert();
    await press('Continue');
    await pressBack();
    await describePerson('Rima', 'الزوجة');

    expect(shows(t('pre_question_define_basic_info'))).toBe(true);
    expect(network.sent('POST phrs')).toEqual([
      { first_name: 'Rim', last_name: '', gender: 'female', phr_relation_type_id: 3 },
    ]);
    expect(network.sent('PUT phrs/9').at(-1)).toMatchObject({ name: 'Rima' });
  });

  test('whom the record has already is not created, nor taken for a namesake', async () => {
    network.answer('GET phrs', [son, own, father, { ...father, phr_id: 4, gender: 'female' }]);
    await begin();
    await press(t('addNewPerson'));
    await describePerson('Salem', 'الأب');
    await steps('No', 'Continue', 'Continue', 'Continue');
    expect(network.sent('POST cdm-users')).toMatchObject([{ phr_id: 3 }]);
  });
});

test('drugs are recorded by their names, in the order picked', () => {
  const autoCompleteSelected = [
    { id: 8, title: 'B' },
    { id: 7, title: 'A' },
  ];
  const answer = { items: [8, 7], autoCompleteSelected };
  expect(recordedValue({ type: 'drug_autocomplete', answer })).toEqual(['B', 'A']);
});
