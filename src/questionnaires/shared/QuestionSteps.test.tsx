/*
 * Shows single steps of a questionnaire, each on its own, and checks which answers they hand over
 * and which requests they send. A small host passes the props on, and a helper collects each
 * answer in an array that the tests compare after their presses. Tables cover the short cases,
 * where an empty expectation means that the step held the answer back. Steps that write to the
 * server are tested with a failure or a changed answer in between, to see that nothing is handed
 * over too early.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';

import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { pass, signIn, store } from '#/testing/app';
import { network, status } from '#/testing/network';
import { alertText, fill, press, showScreen } from '#/testing/screen';
import { DateWheel } from '#/ui/fields/DateWheel';
import { QVTextField } from '#/ui/fields/QVTextField';
import type { PreQuestion } from './preQuestions';
import { QuestionSteps } from './QuestionSteps';
import type { StepSetting } from './stepContract';

/**
 * The steps are no screen of their own, so their props travel as route parameters.
 */
const Host = ({ route }: ScreenProps<ComponentProps<typeof QuestionSteps>>) => (
  <QuestionSteps {...route.params} />
);

/** Shows one step, and gives the list that its answers go to. */
async function ask(question: PreQuestion, setting: StepSetting = {}): Promise<unknown[]> {
  // Handed to the test while it is still empty and filled by later presses, so it has to stay the
  // same array.
  const answers: unknown[] = [];
  await showScreen(Host, {
    ...setting,
    questions: [question],
    index: 0,
    loading: false,
    // The index stays 0 whatever is answered, so a test can answer the same step several times.
    onAnswer: ({ answer }) => answers.push(answer),
  });
  return answers;
}

async function pressAll(...names: string[]): Promise<void> {
  for (const name of names) await press(name);
}

async function type(label: string, text: string): Promise<void> {
  fireEvent.changeText(screen.getByLabelText(label), text);
  await pass();
}

/**
 * Throws unless exactly one text field is on the screen.
 */
async function pickDate(date: string): Promise<void> {
  fireEvent(screen.UNSAFE_getByType(QVTextField), 'changeText', date);
  await pass();
}

/**
 * A has the id 0, so a step that took a falsy id for no choice would fail below.
 */
const [a, b, c] = ['A', 'B', 'C'].map((answer_en, id) => ({ predefined_answer_id: id, answer_en }));
const options = [a ?? {}, b ?? {}, c ?? {}];
const chips = [
  { term_id: '1', name: 'One' },
  { term_id: '2', name: 'Two' },
];

// The third entry lists the presses, the fourth every answer they lead to. For the ticks, A, C, B,
// then C off and on again gives A, B, C: an entry that is ticked anew goes to the end. For a
// needed choice the first "Continue" gives nothing, and B then replaces A.
test.each<[string, PreQuestion, string[], unknown[]]>([
  [
    'a choice that is needed',
    { type: 'radio', options, is_mandatory: true },
    ['Continue', 'A', 'B', 'Continue'],
    [b],
  ],
  ['a choice that is not', { type: 'radio', options }, ['Continue'], ['']],
  ['ticks in their order', { type: 'checkbox', options }, ['A', 'C', 'B', 'C', 'C', 'Continue'], [[a, b, c]]],
  ['a text that is needed', { type: 'free_text', is_mandatory: true }, ['Continue'], []],
  ['a text too long to arrive whole', { type: 'free_text', answered: ['a'.repeat(161)] }, ['Continue'], []],
  ['a text that is not', { type: 'text' }, ['Continue'], ['']],
  ['a sponsor without pictures', { type: 'sponsor' }, ['Continue'], [{ type: 'sponsor' }]],
  ['no diseases', { type: 'diseases_autocomplete' }, ['Next', 'No diseases'], [{}]],
  [
    'no drugs',
    { type: 'drug_autocomplete', is_mandatory: true },
    ['Next', 'No medication'],
    ['I Dont Take Any Drugs'],
  ],
  [
    'drugs that are not needed',
    { type: 'drug_autocomplete' },
    ['Next'],
    [{ items: [], autoCompleteSelected: [] }],
  ],
  [
    'nobody met',
    { type: 'in_contact_persons', predefined_question_id: 4 },
    ['Next'],
    [[{ recommendation_question_id: 4, answer_text: ' ' }]],
  ],
  ['the preview', { type: 'preview_pre_answers' }, ['Next', 'Add'], [false, true]],
])('%s', async (_, question, presses, expected) => {
  const answers = await ask(question);
  await pressAll(...presses);
  expect(answers).toEqual(expected);
});

// 99 falls below 100 and is held back, while the upper bound 250 is still accepted. 999 passes
// with a range that starts at 0, so such a range doesn't limit. A trailing point is cut off, but a
// second point or a lone one is refused.
test.each<[string, PreQuestion['questionItem'], string[]]>([
  ['١٫٥', undefined, ['1.5']],
  ['12.', undefined, ['12']],
  ['1.2.', undefined, []],
  ['.', undefined, []],
  ['', { range_from: 100, range_to: 250 }, ['']],
  ['99', { range_from: 100, range_to: 250 }, []],
  ['250', { range_from: 100, range_to: 250 }, ['250']],
  ['999', { range_from: 0, range_to: 250 }, ['999']],
  ['102.5', { range_from: 1.6, range_to: 200 }, ['102.5']],
])('the number "%s" in %j', async (typed, questionItem, expected) => {
  const answers = await ask({ type: 'numeric', questionItem });
  await fill('step_number', typed);
  await press('Continue');
  expect(answers).toEqual(expected);
  // Ties the message to the answer: one answer means no error on the screen, no answer means
  // exactly one.
  expect(screen.queryAllByText(t('inputValidationError'))).toHaveLength(1 - expected.length);
});

test('a date is answered on the 12-hour clock, without zeros in its day', async () => {
  // Months count from 0 in Date, so this is 5 March, at 14:07:09.
  jest.setSystemTime(new Date(2026, 2, 5, 14, 7, 9));
  const answers = await ask({ type: 'date' });
  await press('Continue');
  fireEvent(screen.UNSAFE_getByType(DateWheel), 'change', new Date(2026, 1, 3, 12));
  await press('Continue');
  // 14:07:09 turns into 02:07:09. The second date takes its day from the wheel but keeps the time
  // of the clock, not the wheel's 12:00.
  expect(answers).toMatchObject([{ value: '2026-3-5 02:07:09' }, { value: '2026-2-3 02:07:09' }]);
});

// The two kinds order their items differently: diseases put the found term 30 before the ticked
// ones, allergies put it after them. The ticked ones keep the order of the presses, '2' before
// '1'.
test.each([
  ['diseases_autocomplete', 'pre_question_diseases_question_other', 'No diseases', '9', [30, '2', '1']],
  ['allergies_autocomplete', 'other_allergies', 'No allergies', '22', ['2', '1', 30]],
] as const)('%s answers what was ticked and found', async (kind, add, none, predefined_answer_id, items) => {
  // Another term of the same name.
  network.answer('GET terms/search', [{ id: 30, name_en: 'One' }]);
  const answers = await ask({ type: kind, extraRelations: chips });
  // With two entries ticked the button for "none" is locked, so pressing it must not add an
  // answer.
  await pressAll('Two', 'One', none, t(add));
  fireEvent.changeText(screen.UNSAFE_getByType(QVTextField).findByProps({ autoCorrect: false }), 'fou');
  await pass(1000);
  await press('item_0');
  await press('btn_rightButton');
  await pass(1000);
  await press('Next');
  expect(answers).toMatchObject([{ predefined_answer_id, items }]);
});

test('the account is completed only with sound fields, and only once it is saved', async () => {
  // The digit in the first name is the first of three faults; the address without a full domain
  // and the password of five characters are the others.
  await signIn({ first_name: 'Amal2', last_name: 'Zaidan' });
  network.answer('PUT members/7', status(500), {});
  network.answer('GET members/current-info', { member_id: 7, first_name: 'أمل' });
  const answers = await ask({ type: 'basicInfo' });
  await fill('emailAddress', 'amal@home');
  await type('Password', '12345');
  await press('Continue');
  expect(screen.getAllByRole('alert')).toHaveLength(3);

  await type('First name', 'أمل');
  // An empty address is accepted, and the request below then has no e-mail field at all.
  await fill('emailAddress', '');
  await type('Password', '123456');
  await press('Continue');
  // The first PUT meets the 500, so the alert is up and the step hasn't answered yet.
  expect([alertText(), answers]).toEqual([t('errorOccurred'), []]);
  await press(t('OK'));
  await pass(1000);
  await press('Continue');
  expect(network.sent('PUT members/7').at(-1)).toEqual({
    first_name: 'أمل',
    last_name: 'Zaidan',
    password: '123456',
  });
  expect(store.getState().loggedUser).toMatchObject({ first_name: 'أمل' });
  // The password goes to the server but must not stay in the store.
  expect(store.getState().loggedUser).not.toHaveProperty('password');
  expect(answers).toEqual([{}]);
});

// Four words are cut after the second, three after the first, and a single word leaves the last
// name empty.
test.each([
  ['Abd Allah Al Masri', 'Abd Allah', 'Al Masri'],
  ['Omar Al Masri', 'Omar', 'Al Masri'],
  ['Omar', 'Omar', ''],
])('the full name "%s" is cut in two', async (name, first_name, last_name) => {
  await signIn();
  network.answer('PUT members/7', {});
  network.answer('GET members/current-info', { member_id: 7 });
  await ask({ type: 'coronaBasicInfo' });
  await type('Full name', name);
  await press('Next');
  expect(network.sent('PUT members/7')).toEqual([{ first_name, last_name, address: '' }]);
});

test('a contact that is typed and not added is answered last', async () => {
  const answers = await ask({ type: 'in_contact_persons' });
  // The second press on the add button takes Hani into the list. Rana is still in the fields when
  // "Next" is pressed and has to be answered all the same, with the digits as they were typed.
  for (const name of ['Hani', 'Rana']) {
    await press(t('corona_personal_contact_add'));
    await type(t('corona_personal_contact_name'), name);
    await type(t('mobileFillTitle'), '٠٧٩');
  }
  await press('Next');
  expect(answers).toEqual([[{ answer_text: 'Hani ٠٧٩' }, { answer_text: 'Rana ٠٧٩' }]]);
});

test('a marital status is needed of an adult, and not sent for a child', async () => {
  // On this day a birth date of 2010-05-01 makes 16 years, and 2020-01-01 makes 6.
  jest.setSystemTime(new Date(2026, 5, 1));
  await signIn();
  network.answer('PUT phrs/3', {});
  // Differs from the gender in phrInfo on purpose: the requests below carry 'male', the one from
  // the record.
  Constants.gender = 'female';
  await ask({ type: 'patientInfo' }, { phrId: 3, phrInfo: { gender: 'male', date_of_birth: '2010-05-01' } });
  // The first "Continue" sends nothing, because the marital status is still open. After the change
  // to the later birth date the chosen status is left out of the request.
  await pressAll('Continue', 'Married', 'Continue');
  await pickDate('2020-01-01');
  await press('Continue');
  expect(network.sent('PUT phrs/3')).toEqual([
    { gender: 'male', date_of_birth: '2010-05-01', marital_status: 'married' },
    { gender: 'male', date_of_birth: '2020-01-01' },
  ]);
});

test('of the lists in the record only a "no" reads as none', async () => {
  // Three states in one record: a "no" to diseases, a drug on the list, and nothing about
  // allergies, which has to read as not answered.
  const phrInfo = { having_disease: 'no', phrDrugs: [{ drug_name: 'Folina' }] };
  await ask({ type: 'preview_pre_answers' }, { phrInfo });
  for (const text of ['pre_question_preview_pre_answers_empty_diseases', 'Folina', 'notAnswered'])
    expect(screen.getAllByText(t(text))).toHaveLength(1);
});

test('a no to pregnancy goes to the record, and a yes with its date to the consultation', async () => {
  await signIn();
  network.answer('PUT phrs/3', status(201, {}));
  network.answer('POST consultation-predefined-questions', {});
  const yesOrNo = [
    { answer_en: 'Yes', answer: 'y' },
    { answer_en: 'No', answer: 'n' },
  ];
  const question = { type: 'pregnancy', predefined_question_id: 8, options: yesOrNo };
  const answers = await ask(question, { phrId: 3, phrInfo: { name: 'Amal' }, consultationId: 5 });
  // "Yes" without a date sends nothing, which is why two requests are expected below and not
  // three.
  await pressAll('Yes', 'Continue');
  await pickDate('2026-01-02');
  await pressAll('No', 'Continue', t('OK'));
  expect(answers).toEqual([]);
  await pass(1000);
  // The date picked before the change to "No" is still there, so "Yes" can be sent without picking
  // it again.
  await pressAll('Yes', 'Continue');
  expect(network.requests.map(({ data }) => data)).toEqual([
    { pregnant: 0 },
    { answer: '2026-01-02', consultation_id: 5, predefined_question_id: 8 },
  ]);
  expect(answers).toEqual([undefined]);
});

test('insurance companies are read again after a failure, and narrowed without a request', async () => {
  network.answer('GET locations/elastic-search', status(500), [
    { id: 1, name: 'Aman' },
    { id: 2, name: 'Waha' },
  ]);
  const answers = await ask({ type: 'Insurance' }, { phrId: 3 });
  await press(t('OK'));
  await pass(1000);
  await press('Retry');
  await type(t('searchToInsuranceCompany'), 'Wa');
  expect(screen.queryByText('Aman')).toBeNull();
  await press('Waha');
  expect(answers).toEqual([{ answerItem: { insuranceId: 2, insuranceName: 'Waha' }, phrId: 3 }]);
  // The failed read and the retry make two; typing "Wa" filters the companies already loaded and
  // adds no third.
  expect(network.sent('GET locations/elastic-search')).toHaveLength(2);
});
