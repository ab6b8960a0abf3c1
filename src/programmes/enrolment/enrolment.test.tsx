/*
 * Walks the diabetes enrolment through its screen, pressing what a member would press and then
 * comparing the requests that went out. `beforeEach` prepares a server on which enrolment
 * succeeds; a test that needs a failure or a delay overrides that endpoint before the step that
 * uses it. Unmounting the screen and calling `begin` again stands for a restart, with the stored
 * progress kept in between. What `network.sent` returns tells which answers reached the server,
 * for whom and how often.
 */
import { act, screen } from '@testing-library/react-native';

import { goBack, navigate } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { openScreens, pass, signIn, speak, store } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { alertText, fill, press, pressBack, showScreen } from '#/testing/screen';
import { recordedValue } from './programmeQuestions';
import { QVHealthPlanProgramQuestions } from './QVHealthPlanProgramQuestions';

const ANSWERS = 'POST phr-entry-answers/{id}/create-multiple';
const saved = { phr_id: 3 };

const measured = { height: 164, weight: 60 };
const own = { phr_id: 1, phr_relation_type_id: 5, name: 'Amal', ...measured };
/**
 * A height of 0.5 does not count, so this person is asked for it, while the weight of 20 is
 * accepted.
 */
const son = { phr_id: 2, phr_relation_type_id: 6, name: 'Hani', height: '0.5', weight: 20 };
/**
 * His record lacks nothing, and he is not among the persons signed in with the member, so his data
 * must be read from GET phrs/3.
 */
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
/**
 * Questions 11 and 12 hang on the options Tablets and Insulin of question 10 and come up only when
 * theirs is ticked. The signature question gets no step: the follow-ups lead straight to question
 * 14.
 */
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
/**
 * For a person whose record is complete: confirm the person, say no to insurance, go on. Next
 * comes 'Treatment?'.
 */
const TO_THE_QUESTIONS = ['Continue', 'No', 'Continue'];

beforeEach(async () => {
  await signIn({ name: undefined, phrs: [own, son] });
  network.answer('GET phrs', [son, own, father]);
  network.answer('GET phrs/3', father);
  network.answer('GET tw-patient-categories/60', category);
  network.answer('GET locations/elastic-search', [{ id: 77, name: 'Aman' }]);
  // The server sends the names of relations in the member's language.
  const phrRelationTypes = [
    { phr_relation_type_id: 1, name: 'الأب' },
    { phr_relation_type_id: 3, name: 'الزوجة' },
  ];
  network.answer('GET members/current-info', { member_id: 7, phrRelationTypes });
  network.answer('PUT phrs/{id}', ({ data }) => ({ ...data }));
  network.answer('GET phr-entries', []);
  network.answer('GET cdm-user', []);
  network.answer(ANSWERS, saved);
  network.answer('POST cdm-users', saved);
});

test('follow-up questions come in the order ticked, and only answers that still stand are sent', async () => {
  await begin();
  await steps(...TO_THE_QUESTIONS, 'Insulin', 'Tablets', 'Continue');
  // Insulin was ticked first, so its follow-up comes before that of Tablets although its id is
  // higher.
  expect(shows('With a pen?')).toBe(true);
  await steps('No', 'Continue', 'Yes', 'Continue');
  network.answer(ANSWERS, status(500), saved);
  await fill('step_free_text', 'Dizzy');
  await press('Continue');
  await dismissAlert();
  expect(network.sent('POST cdm-users')).toEqual([]);

  // Three steps back lead from question 14 over 11 and 12 to 10. Pressing Tablets there unticks
  // it, which takes question 11 and its 'Yes' out of the second request; the emptied free text
  // sends no entry either.
  for (let count = 0; count < 3; count += 1) await pressBack();
  await steps('Tablets', 'Continue', 'No', 'Continue');
  await fill('step_free_text', '');
  await press('Continue');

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

// When the enrolment is answered after five seconds, the call page lies on top. The questionnaire
// beneath must give way to the dashboard without touching that page, and going back then reveals
// it.
test('a call that comes before the last answer is neither closed nor covered by it', async () => {
  network.answer('POST cdm-users', after(5000, saved));
  await begin();
  await steps(...TO_THE_QUESTIONS, 'Tablets', 'Continue', 'Yes', 'Continue', 'Continue');
  act(() => navigate('QVVoIPPage'));
  await pass(6000);
  expect(openScreens().at(-1)?.name).toBe('QVVoIPPage');
  act(goBack);
  await pass();
  expect(openScreens().map(({ name }) => name)).toEqual(['QVDashboard']);
});

// The answers are accepted at the first try and the enrolment is refused twice, so each further
// press must repeat the enrolment alone: one request against three. After the restart a single
// press is enough, because the questionnaire reopens at its last step.
test('accepted answers are not sent again after a refused enrolment, not even after a restart', async () => {
  network.answer('POST cdm-users', status(500), status(500), saved);
  await begin();
  await steps(...TO_THE_QUESTIONS, 'Tablets', 'Continue', 'Yes', 'Continue', 'Continue');
  await dismissAlert();
  await press('Continue');
  screen.unmount();
  await begin();
  await press('Continue');
  expect([network.sent(ANSWERS).length, network.sent('POST cdm-users').length]).toEqual([1, 3]);
});

// The last value says whether the second opening goes on at 'Treatment?' or starts over with the
// choice of a person.
test.each([
  ['the same person', 1, 'en', true],
  ['another person', 2, 'en', false],
  ['the other language', 1, 'ar', false],
] as const)('reopened for %s', async (_, phr_id, language, resumes) => {
  await begin();
  await steps(...TO_THE_QUESTIONS);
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
  await steps('Salem', ...TO_THE_QUESTIONS, 'Insulin', 'Continue');
  screen.unmount();
  await begin();
  await steps(...TO_THE_QUESTIONS, 'Tablets', 'Continue');
  expect(shows('Every day?')).toBe(true);
  screen.unmount();

  // Without a person in the route, choosing the father finds his unfinished questionnaire and goes
  // straight to its open follow-up. The Tablets ticked for the other person must not turn up in
  // his answers.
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
  // The first press fails on the programme's questions and adds no step at all, not even the one
  // for height. Only the second press moves on.
  await steps('Hani', 'Continue');
  await dismissAlert();
  await press('Continue');
  await fill('step_number', '١٢٠');
  await steps('Continue', 'Yes', 'Continue', 'Aman');
  expect(shows('Treatment?')).toBe(true);
  expect(network.sent('PUT phrs/2')).toEqual([{ height: '120' }, { insurance_location_id: 77 }]);
});

test('nothing that was answered about one person is sent for the next', async () => {
  await begin();
  await steps(...TO_THE_QUESTIONS, 'Insulin', 'Continue');
  // Back over question 10 and the insurance to the choice of a person. The next person's questions
  // are then passed unanswered, so no request for answers may go out.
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

  // The person is saved but reading the record back fails, so the next press must send a change to
  // person 9 in place of a second creation.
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
    // Two records share name and relation and differ in gender. The chosen relation implies male,
    // so person 3 must be taken though person 4 comes later in the list.
    network.answer('GET phrs', [son, own, father, { ...father, phr_id: 4, gender: 'female' }]);
    await begin();
    await press(t('addNewPerson'));
    await describePerson('Salem', 'الأب');
    await steps('No', 'Continue', 'Continue', 'Continue');
    expect(network.sent('POST cdm-users')).toMatchObject([{ phr_id: 3 }]);
  });
});

test('drugs are recorded by their names, in the order picked', () => {
  // Neither the ids nor the titles are in ascending order, so sorting by either would show.
  const autoCompleteSelected = [
    { id: 8, title: 'B' },
    { id: 7, title: 'A' },
  ];
  const answer = { items: [8, 7], autoCompleteSelected };
  expect(recordedValue({ type: 'drug_autocomplete', answer })).toEqual(['B', 'A']);
});
