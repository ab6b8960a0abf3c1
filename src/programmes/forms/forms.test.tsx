import { screen } from '@testing-library/react-native';

import { t } from '#/core/text/translate';
import { openScreens, pass, signIn } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { alertText, fill, press, pressBack, showScreen } from '#/testing/screen';
import { QVAnsweredUpdate } from './QVAnsweredUpdate';
import { QVQuestionsAndAnswered } from './QVQuestionsAndAnswered';
import { QVQuestionsAndAnsweredDetails } from './QVQuestionsAndAnsweredDetails';

const SAVE = 'POST phr-entry-answers/3/create-multiple';

const row = (id: number, question: string, answer_type: string, answer: string) => ({
  tw_patient_category_question_id: id,
  answer,
  twPatientCategoryQuestion: {
    tw_patient_category_question_id: id,
    question,
    answer_type,
    patientCategoryQuestionOptions: [{ option: 'Tablets', option_value: 'tablets' }],
  },
});
const latest = {
  date: '2024-05-09 09:05:00',
  phrEntryAnswers: [
    row(1, 'Treatment?', 'multiple choice', 'tablets'),
    row(2, 'A meter?', 'Yes - No', 'Yes'),
    row(1, 'Treatment?', 'multiple choice', 'diet, walks'),
    row(3, 'Anything else?', 'Free Text', 'Dizzy'),
    row(4, 'Signed?', 'signature', 'A. Z.'),
  ],
};
const earlier = { date: '2024-01-01 10:00:00', phrEntryAnswers: [row(2, 'A meter?', 'Yes - No', 'NO')] };

async function open(forms: object[], questions: object[] = []): Promise<void> {
  await signIn({ phrs: ['Sara', 'Mahmoud'].map((name, place) => ({ phr_id: 2 + place, name })) });
  network.answer('GET phr-entries', forms);
  network.answer('GET tw-patient-categories/60', {
    patientSections: [{ twPatientCategoryQuestions: questions }],
  });
  await showScreen(
    QVQuestionsAndAnswered,
    { phr_id: 3 },
    { QVQuestionsAndAnsweredDetails, QVAnsweredUpdate },
  );
}

test('an update sends the whole form once, in its order, with unedited lists as they were', async () => {
  network.answer(SAVE, status(500), after(2000, [{ phr_id: 3 }]));
  await open([latest, earlier]);
  expect(network.sent('GET phr-entries')).toMatchObject([{ 'filter[phr_id]': '3' }]);
  expect(screen.getByText(/12:05/)).toBeTruthy();
  expect(screen.getByLabelText(/Mahmoud/)).toBeOnTheScreen();
  await press(t('updateData'));
  expect(screen.getByText('Tablets, diet, walks')).toBeTruthy();
  expect(screen.getByLabelText(/Mahmoud/)).toBeOnTheScreen();

  await press('Signed?');
  expect(openScreens()).toHaveLength(2);
  await press('Anything else?');
  await fill('step_free_text', 'Better');
  for (const name of ['Continue', 'A meter?', 'No', 'Continue', 'Treatment?', 'Continue']) await press(name);

  await press(t('saveUpdatedData'));
  expect(alertText()).toBeDefined();
  await press(t('OK'));
  await pass(1000);
  await press('btn_saveUpdatedData');
  await press('btn_saveUpdatedData');
  await pass(2000);

  const form = [
    { question_id: 1, answers: ['tablets', 'diet, walks'], updated: false },
    { question_id: 2, answers: 'NO', updated: true },
    { question_id: 3, answers: 'Better', updated: true },
    { question_id: 4, answers: 'A. Z.', updated: false },
  ];
  expect(network.sent(SAVE)).toEqual([form, form]);
  expect(openScreens()).toEqual([{ name: 'QVDashboard', params: { phr_id: 3, patientCategory: 60 } }]);
});

test('an answer starts as it is, and what hangs on one that was changed goes with it, or is asked', async () => {
  network.answer(SAVE, [{ phr_id: 3 }]);
  const options = ['tablets', 'insulin', 'diet'].map((name, place) => ({
    tw_patient_category_question_options_id: 70 + place,
    option: name,
    option_ar: name,
    option_en: name,
    option_value: name,
  }));
  const question = { question: 'Treatment?', answer_type: 'multiple choice' };
  const treatment = (answer: string) => ({
    tw_patient_category_question_id: 1,
    answer,
    twPatientCategoryQuestion: {
      ...question,
      tw_patient_category_question_id: 1,
      patientCategoryQuestionOptions: options,
    },
  });
  const brought = (id: number, parent_option_id: number, answer: string) => {
    const one = row(id, `Which ${answer}?`, 'Free Text', answer);
    return { ...one, twPatientCategoryQuestion: { ...one.twPatientCategoryQuestion, parent_option_id } };
  };
  const phrEntryAnswers = [
    treatment('tablets'),
    treatment('diet'),
    brought(2, 70, 'Metformin'),
    brought(3, 72, 'Low salt'),
  ];
  const injections = brought(4, 71, 'injections').twPatientCategoryQuestion;
  const pen = brought(5, 70, 'pen').twPatientCategoryQuestion;
  await open([{ ...latest, phrEntryAnswers }], [injections, pen]);
  for (const name of [t('updateData'), 'Treatment?', 'tablets', 'insulin', 'Continue']) await press(name);
  await fill('step_free_text', 'Two');
  await press('Continue');
  expect(openScreens()).toHaveLength(2);
  expect(screen.queryByText('Metformin')).toBeNull();
  await press(t('saveUpdatedData'));
  expect(network.sent(SAVE)).toEqual([
    [
      { question_id: 1, answers: ['diet', 'insulin'], updated: true },
      { question_id: 4, answers: 'Two', updated: true },
      { question_id: 3, answers: 'Low salt', updated: false },
    ],
  ]);
});

test('a changed answer is not left unsaved without a question, and outlasts a restart', async () => {
  await open([latest]);
  await press(t('updateData'));
  await pressBack();
  expect(openScreens()).toHaveLength(1);

  await press(t('updateData'));
  for (const name of ['A meter?', 'No', 'Continue']) await press(name);
  await pressBack();
  expect(alertText()).toBe(t('draftNotFinished'));
  expect(openScreens()).toHaveLength(2);

  screen.unmount();
  await open([latest]);
  await press(t('updateData'));
  expect(screen.getByText('No')).toBeTruthy();
  await pressBack();
  await press(t('draftDiscard'));
  expect(openScreens()).toHaveLength(1);
});

test('an earlier form can only be read', async () => {
  await open([latest, earlier]);
  await press('Update no. 1');
  await press('A meter?');
  expect(screen.getByText('No')).toBeTruthy();
  expect(screen.queryByText(t('saveUpdatedData'))).toBeNull();
  expect(openScreens()).toHaveLength(2);
});

test('without a form there is nothing to update', async () => {
  await open([]);
  expect(screen.getByText(t('noFilledForms'))).toBeTruthy();
  expect(screen.queryByText(t('updateData'))).toBeNull();
});
